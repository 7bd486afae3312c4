#include "backdrop.h"

namespace Orvane::inline Engine {

COMPONENT(Backdrop)

void Backdrop::OnDraw(Painter& painter) {
    if (painter.now.place.IsFlat()) return;  // scaled away, and not hit either

    auto kept = painter.Keep();
    painter.now.place = {};
    DrawIn(painter, painter.Target().Visible());
}
}
