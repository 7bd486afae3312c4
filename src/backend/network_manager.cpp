#include "network_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "engine/time/game_clock.h"
#include "irv_manager.h"

namespace Orvane {
COMPONENT(NetworkManager)

void NetworkManager::Stamp(ReqPacketBase& req) const {
    req.RequestTimestamp = std::chrono::floor<std::chrono::seconds>(GameClock::Get().Date()).time_since_epoch().count();
    req.AppVersion = game.appVersion;
    req.UserID = game.player().uid;
}

void NetworkManager::StartNetwork(Command cmd) {
    if (!IsStopNetwork) return PushWebCommand(std::move(cmd));

    LogError("NetworkManager : IsStopNetwork( True )");
    cmd->GiveUp();
}

void NetworkManager::PushWebCommand(Command cmd) {
    if (!game.isInitialized() && !std::ranges::count(_cmdListQueue, cmd)) {
        _cmdListQueue.push_back(cmd);
        LogInfo("<color=cyan>[Add] CmdQueue : {}, Count : {}</color>", cmd->SubUrl, _cmdListQueue.size());
    }
    if (IRVManager::Instance()->IsNetworkErrorOrOffline())
        StopNetwork(cmd, "Network Offline");
    else
        WaitForRequest(std::move(cmd));
}

bool NetworkManager::TryRetry() {
    game.hideNetworkError();
    if (_cmdListQueue.empty()) {
        LogInfo("<color=white>Retry CmdQueue : _cmdListQueue count is Zero</color>");
        return false;
    }
    Command oldest = _cmdListQueue.front();
    PushWebCommand(oldest);
    LogInfo("<color=green>[Peek] Retry CmdQueue : {}, Count : {}</color>", oldest->SubUrl, _cmdListQueue.size());
    return true;
}

Task<> NetworkManager::WaitForRequest(Command cmd) {
    HttpRequest request{.url = cmd->URL, .headers = {"Content-Type: application/json"}};
    if (!cmd->bearerToken.empty()) request.headers.push_back("Authorization: Bearer " + cmd->bearerToken);
    if (cmd->ProtocolType == ENUM_ProtocolType::POST) request.method = "POST";

    auto unpacked = std::make_shared<WebCommandBase::Answer>();
    HttpClient::OtherThread other;
    other.pack = [cmd](HttpRequest& one) {
        if (one.method == "POST") one.body = cmd->Pack();
    };
    other.read = [cmd, unpacked](HttpAnswer& one) {
        if (one.state == HttpAnswer::State::Finished) *unpacked = cmd->UnPack(one.body, one.status);
    };
    HttpAnswer answer = co_await HttpClient::Get().Send(std::move(request), std::move(other));
    switch (answer.state) {
        case HttpAnswer::State::Finished:
            break;
        case HttpAnswer::State::Error:
            LogError("Http Error({}): {}", cmd->URL, answer.error);
            co_return StopNetwork(cmd, answer.error);
        case HttpAnswer::State::Aborted:
        case HttpAnswer::State::TimedOut:
            LogError("<color=red>---Http Timeout({})---</color>", cmd->URL);
            co_return StopNetwork(cmd, "Timeout");
    }
    if (auto queued = std::ranges::find(_cmdListQueue, cmd); queued != _cmdListQueue.end()) {
        _cmdListQueue.erase(queued);
        LogInfo("<color=yellow>[Remove] CmdQueue : {}, Count : {}</color>", cmd->SubUrl, _cmdListQueue.size());
        TryRetry();
    }
    // A command that was sent again may be answered twice; who asked hears it once.
    if (!std::exchange(cmd->isCompleted, true)) cmd->Complete(*unpacked);
}

// While the game starts, the command waits for the panel's button. Later nobody sends it again.
void NetworkManager::StopNetwork(Command failed, const std::string& message) {
    if (!game.isInitialized()) return game.showNetworkError(message);

    std::erase(_cmdListQueue, failed);
    if (!std::exchange(failed->isCompleted, true)) failed->GiveUp();
}

bool Utils::NetWorkCheck(bool showDialog) {
    if (!IRVManager::Instance()->IsNetworkErrorOrOffline()) return true;
    if (showDialog) NetworkManager::Instance()->game.showOffline();
    return false;
}
}
