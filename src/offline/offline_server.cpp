#include "offline_server.h"

#include <fstream>
#include <sstream>

namespace Orvane {
namespace {
ServerContent ReadContent(const std::string& path) {
    std::ostringstream text;
    text << std::ifstream(path).rdbuf();
    ServerContent content;
    JsonProblems problems;
    if (!FromJson(text.str(), content, problems)) throw std::runtime_error(path + " is missing or no JSON");
    if (!problems.empty()) throw std::runtime_error(path + ": " + problems[0] + " does not fit");
    return content;
}
}

OfflineServer::OfflineServer(Options options)
    : _content(ReadContent(options.content)),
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
