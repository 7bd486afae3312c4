#include "dialog_reward.h"

#include "core/main_controller.h"

namespace Orvane {
COMPONENT(DialogReward)

namespace {
constexpr float SecondsBetweenUploads = 10;
}

void DialogReward::Init(eRewardDialogType, const std::string&, const std::string&, const RewardDatas&,
                        std::function<void()> closeCallBack) {
    _closeCallBack = std::move(closeCallBack);
    // TODO: show the titles, and a cell for each reward.
}

void DialogReward::OnClosed() {
    if (auto callBack = std::exchange(_closeCallBack, {})) callBack();
    MainController::Instance()->TryRequestSetUserData(SecondsBetweenUploads, 0);
    DialogModel::OnClosed();
}
}
