// Sends the commands: encrypted, several at a time, without ever holding up a frame, and calls back on the main thread.
// What is sent while the game starts is remembered until it is answered, so that the error panel can send it again.
#pragma once
#include <deque>

#include "core/mono_singleton.h"
#include "engine/net/http_client.h"
#include "web_command.h"

namespace Orvane {

// What the back end knows of the game around it. Start-up fills it in.
struct GameSide {
    struct Player {
        std::string uid;
        int64_t level = 1;
        int vipLevel = 0, vipPoint = 0, playTime = 0;  // seconds
    };
    std::function<Player()> player = [] { return Player(); };
    std::function<std::string()> saveText = [] { return std::string(); };  // JSON; empty: saving is off
    // Whether the server's save is this device's own, or no newer than what it has seen. The text may be left out.
    std::function<bool(const std::string& text, int timestamp)> knowsSave = [](const std::string&, int) {
        return true;
    };
    std::function<void(const std::string& text)> onNotSent = [](const std::string&) {};  // what saveText has given
    std::function<void(double timestamp)> onUploaded = [](double) {};

    std::function<bool()> isInitialized = [] { return false; };
    std::function<void(std::string message)> showNetworkError = [](std::string) {};
    std::function<void()> hideNetworkError = [] {};
    std::function<void()> showOffline = [] {};  // the notice that the servers are out of reach

    std::string appVersion;
    std::string country;       // of this machine's address, two letters; empty until it is known
    int beginnerRankView = 0;  // 0: rankings are switched off
};

class NetworkManager : public MonoSingleton<NetworkManager> {
public:
    bool IsStopNetwork = false;  // while an account changes hands, no command goes out
    std::string Token;
    void SetToken(std::string token) { Token = std::move(token); }
    GameSide game;

    using Command = std::shared_ptr<WebCommandBase>;
    void StartNetwork(Command cmd);
    bool TryRetry();  // sends the oldest command again that start-up still waits for; false: there is none

    // What every request says about this program and its player.
    template <class Request> Request Stamped(Request req) const {
        Stamp(req);
        return req;
    }

private:
    void Stamp(ReqPacketBase& req) const;
    void PushWebCommand(Command cmd);
    Task<> WaitForRequest(Command cmd);
    void StopNetwork(Command failed, const std::string& message);

    std::deque<Command> _cmdListQueue;
    FIELDS()
};

namespace Utils {
// Whether the servers can be reached. With a dialog the player is told when they cannot.
bool NetWorkCheck(bool showDialog);
}
}
