#include "trail_view.h"

namespace Orvane::inline Engine {

COMPONENT(TrailView)

void TrailView::OnEnabled() {
    View::OnEnabled();
    Clear();
}

void TrailView::OnLateFrame() {
    Advance(Delta());
    MoveTo(PlaceOnCanvas());
}

void TrailView::OnDraw(Painter& painter) {
    if (IsEmpty()) return;
    auto kept = painter.Keep();
    painter.now.place = painter.now.place * FromPointsOfCanvas();
    Draw(painter);
}
}
