// The rebirth dialog: how far this run has come, the stones that it is worth, and where the next one begins.
#pragma once
#include "engine/ui/countdown.h"
#include "engine/ui/puppet_view.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogRebirth : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void UpdateView();
    void OnClickRebirth();
    static void OnClickInfo();
    Routine CloseAfterFocus();

    Ref<PuppetView> _sleeper;
    Ref<Text> stageReached, rewardText, txtStartStage, _txtRebirthLevel;
    Ref<Node> alertRect, goTimeWait;  // it is too early in the run; too soon after the last rebirth
    Ref<Countdown> txtTime;
    Ref<Button> _rebirth, _info;
    FIELDS_OF(DialogModel, _sleeper, stageReached, rewardText, txtStartStage, _txtRebirthLevel, alertRect, goTimeWait,
              txtTime, _rebirth, _info)
};
}
