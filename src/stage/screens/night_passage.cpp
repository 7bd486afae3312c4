#include "night_passage.h"

#include "engine/time/game_clock.h"
#include "engine/ui/image.h"

namespace Orvane {
COMPONENT(NightPassage)

void NightPassage::OnDisabled() { _group->alpha = 0; }

void NightPassage::OnLateFrame() {
    // It shows only in the fade's darker half, or its clouds would lie over the field. It also comes when day ends.
    constexpr float shortestDusk = .25f;
    auto* night = GetNode().FindAbove<Image>();
    float darkness = night ? night->color.a : 0;
    _group->alpha =
        std::min(std::max(0.f, darkness * 2 - 1), _group->alpha + GameClock::Get().RealDelta() / shortestDusk);

    for (const Ref<Node>& thing : _drifting) {
        Vec2 at = thing->Position();
        at.x -= speed * thing->Scale().x * GameClock::Get().Delta();
        if (at.x < -width / 2) at.x += width;
        thing->SetPosition(at);
    }
}
}
