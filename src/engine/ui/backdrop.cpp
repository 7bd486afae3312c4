#include "backdrop.h"

#include "engine/drawing/painter.h"

namespace Orvane::inline Engine {

COMPONENT(Backdrop)

void Backdrop::OnDraw(Painter& painter) {
    if (painter.now.place.IsFlat()) return;  // scaled away, and not hit either

    auto kept = painter.Keep();
    painter.now.place = {};
    const Rect& all = painter.Target().Visible();
    if (!picture.empty()) return DrawIn(painter, all);
    if (color.a <= 0 || fill <= 0) return;

    const Corner corners[]{{{all.x, all.y}, color},
                           {{all.Right(), all.y}, color},
                           {{all.Right(), all.Top()}, color},
                           {{all.x, all.Top()}, color}};
    constexpr int triangles[]{0, 1, 2, 0, 2, 3};
    painter.DrawBackdrop(corners, triangles, color.a * painter.now.alpha < 1 ? Cover::Blended : Cover::Opaque);
}
}
