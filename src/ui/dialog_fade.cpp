#include "dialog_fade.h"

#include "engine/ui/motions.h"

namespace Orvane {
TRAIT(DialogFade)

void DialogFade::OnEnabled() {
    constexpr float seconds = .43f;
    if (!_cg) _cg = GetNode().Find<Group>();

    Tweens::Get().KillAllOf(*_cg);
    _cg->alpha = 0;
    FadeTo(*_cg, 1, seconds).Delay(delay).Real();
}
}
