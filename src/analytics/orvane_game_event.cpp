#include "orvane_game_event.h"

#include "backend/environment.h"
#include "engine/base/enum_names.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"

namespace Orvane {
COMPONENT(OrvaneGameEvent)

void OrvaneGameEvent::Initialize(const std::string& token, const std::string& uid) {
    auto client = Instance();
    client->token = token;
    client->uid = uid;
    client->_isOpen = true;
    client->Post({"user_engagement", "\"\"", {}});
    for (const Message& message : std::exchange(client->_waiting, {})) client->Post(message);
}

void OrvaneGameEvent::Event(const EventParameters& eventParam, const std::string& eventName, Callback callback) {
    Send({eventName, EventParameters{{"history", eventParam.ToJson()}}.ToJson(), std::move(callback)});
}

void OrvaneGameEvent::ReportProgress(int step, double playTime, const std::string& userData, Callback callback) {
    EventParameters data = {{"step", step}, {"play_time", playTime}, {"history", userData}};
    Send({"progress", data.ToJson(), std::move(callback)});
}

void OrvaneGameEvent::ReportAdImpression(AdType type) {
    Send({"ad_impression", EventParameters{{"type", NameOf(type)}}.ToJson(), {}});
}

void OrvaneGameEvent::ReportInAppPurchase(const std::string& order_id, const std::string& product_id,
                                          const std::string& currency_code, const std::string& currency_price,
                                          const std::string& receipt) {
    EventParameters data = {{"order_id", order_id},
                            {"product_id", product_id},
                            {"currency_code", currency_code},
                            {"currency_price", currency_price},
                            {"receipt", receipt}};
    Send({"inapp_purchase", data.ToJson(), {}});
}

void OrvaneGameEvent::LogAction(const std::string& actionName, const std::string& actionParam) {
    Send({actionName, ToJson(actionParam), {}});
}

void OrvaneGameEvent::Send(Message message) {
    auto client = Instance();
    if (!client) return;
    if (client->_isOpen)
        client->Post(message);
    else
        client->_waiting.push_back(std::move(message));
}

void OrvaneGameEvent::Post(const Message& message) const {
    EventParameters record = {{"token", token},
                              {"device_id", DeviceId()},
                              {"custom_user_id", uid},
                              {"event_name", message.name},
                              {"event_params", message.parameters}};
    GameNetwork::Post(Environment::Get().eventUrl, record.ToJson(), message.callback);
}
}
