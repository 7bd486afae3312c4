// The support desk: questions and answers, and a conversation with those who help. Each request tells them who asks.
#pragma once
#include "core/mono_singleton.h"
#include "outside_services.h"

namespace Orvane {

class ExampleHelpshiftScript : public MonoSingleton<ExampleHelpshiftScript> {
public:
    // Where no desk can be shown, a toast says so.
    void ShowConversation();
    void ShowFAQs();
    void ShowFAQSection(const std::string& id);  // ids are whole numbers of 16 bits
    void ShowSingleFAQ(const std::string& id);

    void RequestUnreadCount();
    void Login();
    void Logout();
    void CustomizedApi();

    static SupportDeskService::Fields GetCifs();  // the custom issue fields, as they are now

protected:
    void OnCreated() override;

private:
    FIELDS()
};
}
