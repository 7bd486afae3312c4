#include "offline_server.h"

#include "engine/base/files.h"

namespace Orvane {

OfflineServer::OfflineServer(Options options)
    : _content(ReadJsonFile<ServerContent>(options.content)),
      _accounts(options.file, std::move(options.surroundings)),
      _game(_accounts, _content.optionData),
      _commands(_accounts, _content, std::move(options.bundles)) {}

HttpAnswer OfflineServer::Answer(const HttpRequest& request) {
    std::string path = request.Path();
    if (path.starts_with("/command/") || path.starts_with("/cdn/")) return _commands.Answer(request);
    if (path.starts_with("/country/")) return {.body = R"({"status":"success","country":"","countryCode":"US"})"};
    if (path.starts_with("/events/")) return {};  // nobody counts them here
    return _game.Answer(request);
}
}
