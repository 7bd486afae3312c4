#include "ui_coupon.h"

#include "backend/commands.h"
#include "backend/network_manager.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/touches.h"
#include "inbox/post_handler.h"
#include "ui/game_ui_controller.h"
#include "ui/server_wait.h"

namespace Orvane {
COMPONENT(UICoupon)

namespace {
constexpr float AnswerSeconds = 8;

// The save remembers it among the gifts that came by a link.
std::string GiftId(const std::string& code) { return "code " + ReqPacketCoupon::Plain(code); }

bool IsRedeemed(const std::string& code) {
    return PlayerDataController::Instance()->GetPlayerData().DeepLinkRewarded(GiftId(code));
}
}

void UICoupon::OnCreated() {
    codeInputField->EnterBy(*buttonConsumeCoupon);
    Hear(codeInputField->onEntered, [this](const std::string&) { OnEventConsumeCoupon(); });
    Hear(codeInputField->onChanged, [this](const std::string&) { _goRefused->SetActive(false); });
}

void UICoupon::UpdateView() {
    GetNode().SetActive(SpecDataController::GetOptionValue("COUPON_UI_VISIBLE_ANDROID") == 1);
}

Task<> UICoupon::OnEventConsumeCoupon() {
    std::string code = Input();
    bool isBlank = ReqPacketCoupon::Plain(code).empty();
    if (isBlank || Requested || !Utils::NetWorkCheck(/*showDialog=*/true)) co_return;

    if (IsRedeemed(code)) co_return ClearInput(/*isRefused=*/true);

    Requested = true;
    auto request = [code](auto callback) { NetRequestCoupon::Request(std::move(callback), code); };
    ServerWait wait(AnswerSeconds, "exit_save_desc2", [panel = Ref<UICoupon>(*this)] { panel->Requested = false; });
    auto answer = co_await AnswerTo<ResPacketCoupon>(request);
    if (!answer) co_return wait.Fail();

    // Also when it is late: the player was told to try again, and may not.
    wait.End();
    OnHandleResponseCoupon(code, *answer);
}

void UICoupon::OnHandleResponseCoupon(const std::string& code, const ResPacketCoupon& answer) {
    ClearInput(/*isRefused=*/answer.Status != "ok");
    // The server answers a player's code as often as it is asked, in case an answer was lost.
    if (answer.Status != "ok" || IsRedeemed(code)) return;
    if (!PostHandler::Reward(answer.ParseRewardData())) return;

    Touches::Get().selected = nullptr;  // the next key is for the reward, not for the field below it
    auto player = PlayerDataController::Instance();
    player->GetPlayerData().AddDeepLinkRewarded(GiftId(code));
    player->SaveIfAllowed();
    // Its own toast is the one that stays.
    GameUIController::ShowAlert("ui_successed_consume_coupon_200");
}

void UICoupon::ClearInput(bool isRefused) {
    codeInputField->SetValue("");
    _goRefused->SetActive(isRefused);
}
}
