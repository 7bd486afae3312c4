#include "button_common_animation.h"

#include "engine/ui/button.h"
#include "engine/ui/motions.h"

namespace Orvane {
TRAIT(ButtonCommonAnimation)

namespace {
constexpr float squashSeconds = .1f;
}

void ButtonCommonAnimation::OnCreated() {
    Ref<Button> button = Find<Button>();
    button->shrink = 1;
    if (_eBtnSound != eButtonSound::None) button->sound = NameOf(_eBtnSound);
    if (muteSFX) button->sound.clear();

    Hear(button->onPress, [this] { Squash(); });
    Hear(button->onRelease, [this] { Stretch(); });
}

void ButtonCommonAnimation::Squash() {
    if (IsLocked) return;

    pressed = true;
    if (!Tweens::Get().IsMoving(Root())) multiplier = Root().Scale().x;  // the player may have enlarged it
    tween.Kill();
    Vec2 squashed{sameSizeTween ? 1 + amount : 1 - amount, 1 + amount};
    tween = ScaleTo(Root(), squashed * multiplier, squashSeconds).Real();
}

void ButtonCommonAnimation::Stretch() {
    if (!std::exchange(pressed, false)) return;

    tween.Kill();
    Sequence release;
    if (!sameSizeTween) release.Append(ScaleTo(Root(), Vec2{1 + amount, 1 - amount} * multiplier, squashSeconds));
    tween = release.Append(ScaleTo(Root(), multiplier, duration)).Real();
}
}
