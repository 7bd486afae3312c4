// One step of a level-up or ticket package: its reward, what it needs, and the piece of the bar that leads to it.
#pragma once
#include "engine/ui/button.h"
#include "shop/step_package.h"

namespace Orvane {

class PartReward;
class UINotification;

class PartLevelPack : public Component {
public:
    void Init(StepPackage package, int id);
    bool IsCurrent() const;  // the player is on the way to it, or has passed it as the last

protected:
    void OnCreated() override;

private:
    void OnReward();
    void ShowWay();
    void StampMark();

    StepPackage _package;
    int _id = 0;  // of the step
    Subscription _rewardClosing;

    Ref<Button> _button;
    Ref<PartReward> _reward;
    Ref<UINotification> _noti;
    Ref<Node> _goLock, _goReceived, _goClaimable, _goLevelOnBg, currentMarker;
    Ref<Text> _txtLevel, currentMarkerText;
    Ref<Image> _segment;
    FIELDS(_button, _reward, _noti, _goLock, _goReceived, _goClaimable, _goLevelOnBg, currentMarker, _txtLevel,
           currentMarkerText, _segment)
};
}
