/*
 * Connects the game with the support desk service. OnCreated installs the desk and its listener
 * once; the page methods all end in Show, which sends the player's current facts from GetCifs
 * along with the page. Section and question ids pass through ShowById first, which stops those
 * that are not numbers.
 */
#include "example_helpshift_script.h"

#include <charconv>

#include "backend/environment.h"
#include "core/dates.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"
#include "engine/stores/data_folder.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(ExampleHelpshiftScript)

namespace {
using Page = SupportDeskService::Page;

SupportDeskService& Desk() { return OutsideServices::Get().supportDesk; }

struct HSEventsListener final : SupportDeskService::Listener {
    void HandleHelpshiftEvent(const std::string& name, const EventParameters& data) override {
        LogInfo("Support desk: {} {}", name, data.ToJson());
    }

    void AuthenticationFailedForUser(const std::string& reason) override {
        LogInfo("Support desk: authentication failed, {}", reason);
    }
};

void Show(Page page, const std::string& id = "") {
    LogInfo("Support desk: show {}", NameOf(page));
    // The fields are gathered anew for each page, so they show the player's state at that moment.
    if (!Desk().Show(page, id, ExampleHelpshiftScript::GetCifs())) GameUIController::ShowAlert("support_closed");
}

void ShowById(Page page, const std::string& id) {
    // The number only serves as a check; the desk gets the text. "32767" passes, while "40000" is
    // out of range, "12a" leaves a rest and an empty id has no digits, so these are logged and no
    // page opens.
    int16_t number = 0;
    auto [end, error] = std::from_chars(id.data(), id.data() + id.size(), number);
    if (error == std::errc() && end == id.data() + id.size()) return Show(page, id);

    LogInfo("Input string is not a sequence of digits : {:.32}", id);
}
}

void ExampleHelpshiftScript::OnCreated() {
    MonoSingleton::OnCreated();
    // The base class may have ended this object, as happens to a second singleton; only a living
    // one may install the desk.
    if (!IsAlive()) return;

    const Environment& environment = Environment::Get();
    Desk().Install("orvane_platform_" + environment.supportAccount, environment.supportDomain,
                   {{"enableLogging", true}});
    LogInfo("Support desk: installed");
    Desk().SetListener(std::make_unique<HSEventsListener>());
}

void ExampleHelpshiftScript::ShowConversation() { Show(Page::Conversation); }

void ExampleHelpshiftScript::ShowFAQs() { Show(Page::FAQs); }

void ExampleHelpshiftScript::ShowFAQSection(const std::string& id) { ShowById(Page::FAQSection, id); }

void ExampleHelpshiftScript::ShowSingleFAQ(const std::string& id) { ShowById(Page::SingleFAQ, id); }

void ExampleHelpshiftScript::RequestUnreadCount() {
    LogInfo("Support desk: RequestUnreadCount");
    Desk().RequestUnreadCount(/*fromServer=*/true);
}

void ExampleHelpshiftScript::Login() {
    LogInfo("Support desk: Login");
    auto player = PlayerDataController::Instance();
    // Needs the player controller to exist, as GetCifs does: neither checks for null.
    Desk().LogInUser({{"userId", player->UID}, {"userName", player->NickName}});
}

void ExampleHelpshiftScript::Logout() {
    LogInfo("Support desk: Logout");
    Desk().LogOutUser();
}

void ExampleHelpshiftScript::CustomizedApi() { LogInfo("Support desk: CustomizedApi"); }

SupportDeskService::Fields ExampleHelpshiftScript::GetCifs() {
    auto player = PlayerDataController::Instance();
    // The sign-in facts come from the file store, not from the player's data; both go into one
    // text joined by four dashes.
    std::string signIn = fmt::format("platform: {}----platformId: {}", FileStore().GetText("last_auth_platform"),
                                     FileStore().GetText("last_auth_id"));

    // The level is sent one higher than the game counts it: VIP level 0 goes out as "1".
    return {{"tds_vip", std::to_string(player->GetVipLevel() + 1)},
            {"tds_total_payment", fmt::format("{}", player->GetTotalPayment())},
            {"tds_nickname", player->NickName},
            {"tds_uid", player->UID},
            {"tds_deviceid", DeviceId()},
            {"tds_login_platform", signIn},
            {"tds_best_stage", std::to_string(player->GetBestStage())},
            {"tds_reg_date", Utils::ConvertDateTimeToString(player->SignUpDate)}};
}
}
