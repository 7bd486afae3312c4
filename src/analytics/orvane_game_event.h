// The client of our own event service: one small message for each event, sent and forgotten. What is said before
// start-up has opened it waits, and follows in order.
#pragma once
#include "core/mono_singleton.h"
#include "event_parameters.h"
#include "game_network.h"

namespace Orvane {

enum class AdType { rewarded, interstitial };

class OrvaneGameEvent : public MonoSingleton<OrvaneGameEvent> {
public:
    using Callback = GameNetwork::Callback;

    static void Initialize(const std::string& token, const std::string& uid);
    static void Event(const EventParameters& eventParam, const std::string& eventName, Callback callback = {});
    static void ReportProgress(int step, double playTime, const std::string& userData, Callback callback = {});
    static void ReportAdImpression(AdType type);
    static void ReportInAppPurchase(const std::string& order_id, const std::string& product_id,
                                    const std::string& currency_code, const std::string& currency_price,
                                    const std::string& receipt);
    static void LogAction(const std::string& actionName, const std::string& actionParam);

private:
    struct Message {
        std::string name;
        JsonText parameters;
        Callback callback;
    };
    static void Send(Message message);
    void Post(const Message& message) const;

    bool _isOpen = false;
    std::string token, uid;
    std::vector<Message> _waiting;
    FIELDS()
};
}
