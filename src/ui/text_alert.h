// A toast: a line of text that fades in, stays a moment, and fades out by itself. A new one replaces the old.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "position_modifier_rect_transform.h"

namespace Orvane {

class TextAlert : public Component {
public:
    void ShowAlert(const std::string& text, float intervalTime = 0);  // it stays so many seconds longer
    void HideAlert();
    bool IsShown() const { return GetNode().IsSwitchedOn() && Tweens::Get().IsRunning(Showing()); }
    void KeepClearOfTopDialog();  // also of one that opens while it shows
    void GoWithScreen();          // what answers a click would seem to be about the next one
    void SetPosition(const PositionSet& set);

protected:
    Optional<Group> group;  // with one it fades as a whole, else its text and backgrounds each by itself
    Optional<EffectView> fxShow;
    std::vector<Ref<Image>> alertBgs;
    Ref<Text> alertText;
    FIELDS(group, fxShow, alertBgs, alertText)

private:
    void Fade(float alpha, float seconds, Ease ease);
    TweenId Showing() const { return {"TextAlert_", InstanceId()}; }

    std::optional<double> _answeredAct;  // when the player pressed what it answers, on his clock
};
}
