// The chest behind the last step of the event's pass, which points fill a few times a day.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"

namespace Orvane {

class DialogEventPassChest : public Component {
public:
    void Initialize();
    void UpdateChestLeftTime();

protected:
    void OnCreated() override;

private:
    static void OnGetRewardButtonClick();
    void OpenInfoDialog();

    Ref<Node> _stateOff, _stateOn, _stateMax, _shine, _clock, _infoDialogRoot;
    Ref<Gauge> _sliderCurPoint;
    Ref<Text> _textNeedPoint, _textRewardItemCount, _textLeftCount, _textLeftTime, _infoText;
    Ref<Button> _buttonGetReward, _infoButton;
    FIELDS(_stateOff, _stateOn, _stateMax, _shine, _clock, _infoDialogRoot, _sliderCurPoint, _textNeedPoint,
           _textRewardItemCount, _textLeftCount, _textLeftTime, _infoText, _buttonGetReward, _infoButton)
};
}
