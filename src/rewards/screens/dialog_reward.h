// The reward dialog: shows what has been paid. GameUIController::ShowReward opens it, for one reward after the other.
#pragma once
#include "rewards/reward_data.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogReward : public DialogModel {
public:
    void Init(eRewardDialogType type, const std::string& title, const std::string& subTitle,
              const RewardDatas& rewardList, std::function<void()> closeCallBack);

protected:
    void OnClosed() override;

private:
    std::function<void()> _closeCallBack;
    FIELDS_OF(DialogModel)
};
}
