// The offline back end: everything that the game talks to over HTTP, in one object: the game server, the command
// server, the tables and the country service. It answers the very bytes of the wire.
//
//   OfflineServer server({.file = folder + "/server.db"});
//   http.Serve("offline", [&](const HttpRequest& request) { return server.Answer(request); });
//
// One thread at a time asks it. Games that name the same file share their server.
#pragma once
#include "command_server.h"
#include "game_server.h"

namespace Orvane {

class OfflineServer {
public:
    struct Options {
        std::string file;
        Surroundings surroundings = Surroundings::OfThisGame();
        std::string bundles = MADE_FOLDER "/bundles";
        std::string content = SOURCE_FOLDER "/content/server.json";
    };
    explicit OfflineServer(Options options);
    HttpAnswer Answer(const HttpRequest& request);
    bool WasDamaged() const { return _accounts.wasDamaged; }  // its file was set aside

private:
    ServerContent _content;
    Accounts _accounts;
    GameServer _game;
    CommandServer _commands;
};
}
