#include "game_network.h"

#include "backend/irv_manager.h"
#include "engine/net/http_client.h"

namespace Orvane {

Task<> GameNetwork::Post(std::string url, std::string paramsJson, Callback callback) {
    if (!callback) callback = [](bool, std::string) {};
    if (auto reach = IRVManager::Instance(); reach && reach->CurrentNetStatus() == NetStatus::Offline)
        co_return callback(/*success=*/false, "NetworkReachability is not reachable");
    HttpAnswer answer = co_await HttpClient::Get().Send({.url = std::move(url),
                                                         .method = "POST",
                                                         .headers = {"Content-Type: application/json"},
                                                         .body = std::move(paramsJson)});
    if (answer.state != HttpAnswer::State::Finished) answer.status = 0;
    bool success = answer.status > 0 && answer.status < 400;
    callback(success, success ? std::move(answer.body) : std::to_string(answer.status));
}
}
