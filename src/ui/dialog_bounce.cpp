#include "dialog_bounce.h"

#include "engine/ui/motions.h"

namespace Orvane {
TRAIT(DialogBounce)

void DialogBounce::Bounce() {
    Tweens::Get().KillAllOf(GetNode());
    GetNode().SetScale(0);
    ScaleTo(GetNode(), 1, seconds).Ease(Ease::OutBack).Real();
}
}
