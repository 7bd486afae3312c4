// The offline reward: how long the player was away, how far the hero has sleepwalked, and what he has found. The battle
// stands still behind it, so it goes by itself once nobody is there. However it is closed, the reward is paid.
#pragma once
#include "engine/time/time_scale.h"
#include "engine/ui/puppet_view.h"
#include "missions/offline_reward_system.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogOfflineProgress : public DialogModel {
public:
    void SetData(const OfflineReward& rewardInfo);

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void OnFrame() override;
    void OnClickGetBonusReward();
    void Take(OfflineRewardSystem::Claim claim);

    TimeScale::Hold _pause;

    Ref<PuppetView> _sleeper;
    Ref<Text> elapsedTimeText, stageBefore, stageAfter, stageClearSec;
    std::vector<Ref<Node>> _onwards;  // for who has got further
    Ref<Text> goldRewardText, abilityPointRewardText, expText, bonus;
    Ref<Node> maxReached, toastDialog;
    Ref<Button> normalRewardButton, adRewardButton, toastDialogButton, toastDialogCloseButton;
    FIELDS_OF(DialogModel, _sleeper, elapsedTimeText, stageBefore, stageAfter, stageClearSec, _onwards, goldRewardText,
              abilityPointRewardText, expText, bonus, maxReached, toastDialog, normalRewardButton, adRewardButton,
              toastDialogButton, toastDialogCloseButton)
};
}
