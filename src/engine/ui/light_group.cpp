#include "light_group.h"

#include "engine/drawing/painter.h"

namespace Orvane::inline Engine {

TRAIT(LightGroup)

void LightGroup::OnDraw(Painter& painter) {
    if (clips) painter.ClipTo(GetNode().Area());
    painter.now.alpha *= alpha;
}
}
