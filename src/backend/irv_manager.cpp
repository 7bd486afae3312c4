/*
 * Keeps the network status up to date by asking the command server's address again and again.
 * KeepVerifying starts when the component is enabled and reports through SetStatus, which logs
 * only changes.
 */
#include "irv_manager.h"

#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "engine/net/http_client.h"
#include "engine/scene/prefab.h"
#include "environment.h"

namespace Orvane {
COMPONENT(IRVManager)

void IRVManager::SetStatus(NetStatus status, const std::string& error) {
    if (status == _status) return;
    _status = status;
    LogInfo("network status: {}", NameOf(status));
    if (status == NetStatus::Error) LogError("network error: {}", error);
}

Routine IRVManager::KeepVerifying() {
    HttpRequest question{.url = EnvironmentData::ProductionEnv().CommandUrl, .timeout = 5};
    if (HttpClient::Get().IsServed(question.Host())) {
        SetStatus(NetStatus::Verified);
        co_return;
    }
    while (true) {
        HttpAnswer answer = co_await HttpClient::Get().Send(question);
        // Any answer counts, even one with an error status, since only reachability is asked.
        SetStatus(answer.state == HttpAnswer::State::Finished ? NetStatus::Verified : NetStatus::Offline);
        co_await RealSeconds(10);
    }
}
}
