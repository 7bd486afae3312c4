#include "ui_icon_notification.h"

#include "engine/game_loop.h"
#include "engine/ui/motions.h"

namespace Orvane {
TRAIT(UIIconNotification)

namespace {
constexpr float shortestDelay = .15f, longestDelay = .4f;  // so that the dots of a screen do not beat as one
constexpr float popSeconds = .3f;
constexpr float pulseScale = 1.2f, swellSeconds = .5f;
constexpr int forEver = -1;
constexpr bool thereAndBack = true;
}

void UIIconNotification::OnEnabled() {
    if (!tween) return;

    Tweens::Get().KillAllOf(Icon());
    Icon().SetScale(0);

    auto pulse = [icon = Ref<Node>(Icon())] {
        ScaleTo(*icon, pulseScale, swellSeconds).Ease(Ease::Linear).Loops(forEver, thereAndBack).Real();
    };
    float delay = GameLoop::Get().random.Range(shortestDelay, longestDelay);
    ScaleTo(Icon(), 1, popSeconds).Ease(Ease::OutBack).Delay(delay).Real().OnComplete(pulse);
}

void UIIconNotification::Rest() {
    if (!tween) return;

    Tweens::Get().KillAllOf(Icon());
    Icon().SetScale(1);
}
}
