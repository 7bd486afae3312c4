#include "group.h"
#include "canvas.h"
#include "engine/drawing/painter.h"

namespace Orvane::inline Engine {

TRAIT(Group)

void Group::OnMade() { GetNode().GetBox(); }

bool Group::Opens(Vec2 at) const { return touchable && (!clips || AreaOnScreen(GetNode()).Holds(at)); }

void Group::OnDraw(Painter& painter) {
    if (clips) painter.ClipTo(GetNode().Area());
    if (alpha <= 0) painter.now.alpha = 0;
    _isApart = alpha > 0 && alpha < 1;
    if (_isApart) painter.BeginGroup();
}

void Group::OnDrawAbove(Painter& painter) {
    if (std::exchange(_isApart, false)) painter.EndGroup(alpha);
}
}
