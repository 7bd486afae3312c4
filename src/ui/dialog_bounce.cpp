#include "dialog_bounce.h"

#include "flourishes.h"

namespace Orvane {
TRAIT(DialogBounce)

void DialogBounce::Bounce() {
    Tweens::Get().KillAllOf(GetNode());
    SpringFrom(GetNode(), 0, seconds);
}
}
