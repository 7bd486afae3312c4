// The idle screen: covers the game with little more than a clock while it plays by itself, to save power. It comes
// after a minute without input, and goes with a long drag. GameUIController::IsSafeMode tells whether it is on, and
// IsPlayerAway whether anybody is there to answer.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/curtain.h"
#include "engine/ui/group.h"
#include "engine/ui/text.h"

namespace Orvane {

class SafeModeController : public MonoSingleton<SafeModeController> {
public:
    void OnSafeModeControllerTouch(bool safeModeActive);
    bool IsSafeModeController() const { return _goSafeModeControllerCvs->IsSwitchedOn(); }
    void SetDie();               // a stage is lost
    static bool IsPlayerAway();  // without input for a minute, in which the battle may have stood still

protected:
    void OnStarted() override;

private:
    void OnFrame() override;
    void UpdateSafeModeControllerCheck();
    void NoticePlayer();
    void FollowDrag(Vec2 finger);
    void ShowDragged(float share);
    void CountIdleTime();

    Routine KeepTextsFresh();
    void UpdateSafe();
    void UpdateCloverBuffIcon();
    void Write(Text& label, const std::string& text);
    void Show(Node& node, bool isShown);

    float _safeModeTime = 0;  // seconds of the battle's clock without input
    double _lastInput = 0;    // on the player's clock
    float _cloverUpdateTick = 0;
    Vec2 _pointer;                           // where the mouse was last
    std::optional<Vec2> firstTouchPosition;  // of the drag that is under way
    bool _die = false;

    Ref<Node> _goSafeModeControllerCvs, _content;
    Ref<Curtain> _curtain;
    Ref<Group> group;
    Ref<Node> _battery;
    Ref<Text> _txtBattery, _txtStage, _txtTime, _txtDay, _txtStageStage;
    std::vector<Ref<Node>> stageStateAnimations;  // beaten, fighting
    Ref<Node> _goCloverBtn;
    std::vector<Ref<Node>> _goCloverBuffOnList, _goCloverBuffLevelUpIcons;
    FIELDS(_goSafeModeControllerCvs, _content, _curtain, group, _battery, _txtBattery, _txtStage, _txtTime, _txtDay,
           _txtStageStage, stageStateAnimations, _goCloverBtn, _goCloverBuffOnList, _goCloverBuffLevelUpIcons)
};
}
