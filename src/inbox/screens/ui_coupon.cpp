#include "ui_coupon.h"

#include "backend/commands.h"
#include "backend/network_manager.h"
#include "data/tables/spec_data_controller.h"
#include "inbox/post_handler.h"
#include "ui/game_ui_controller.h"
#include "ui/server_wait.h"

namespace Orvane {
COMPONENT(UICoupon)

namespace {
constexpr float AnswerSeconds = 8;
}

void UICoupon::OnCreated() {
    buttonConsumeCoupon->OnClick([this] { OnEventConsumeCoupon(); });
    Hear(codeInputField->onEntered, [this](const std::string&) { OnEventConsumeCoupon(); });
    Hear(codeInputField->onChanged, [this](const std::string&) { _goRefused->SetActive(false); });
}

void UICoupon::UpdateView() {
    GetNode().SetActive(SpecDataController::GetOptionValue("COUPON_UI_VISIBLE_ANDROID") == 1);
}

Task<> UICoupon::OnEventConsumeCoupon() {
    if (Input().empty() || Requested || !Utils::NetWorkCheck(/*showDialog=*/true)) co_return;

    Requested = true;
    auto request = [code = Input()](auto callback) { NetRequestCoupon::Request(std::move(callback), code); };
    ServerWait wait(AnswerSeconds, "exit_save_desc2", [panel = Ref<UICoupon>(*this)] { panel->Requested = false; });
    auto answer = co_await AnswerTo<ResPacketCoupon>(request);
    if (!answer) co_return wait.Fail();

    // Also when it is late: the server has used the code up.
    wait.End();
    OnHandleResponseCoupon(*answer);
}

void UICoupon::OnHandleResponseCoupon(const ResPacketCoupon& answer) {
    bool isRedeemed = answer.Status == "ok";
    codeInputField->SetValue("");
    _goRefused->SetActive(!isRedeemed);
    if (!isRedeemed) return;

    // Its own toast is the one that stays.
    if (PostHandler::Reward(answer.ParseRewardData())) GameUIController::ShowAlert("ui_successed_consume_coupon_200");
}
}
