#include "sky.h"

#include "island.h"

namespace Orvane {
COMPONENT(Sky)

void Sky::OnDraw(Painter& painter) {
    Rect view = ViewOf(painter);
    view = Rect::Around(view.Centre(), view.Size() + Vec2{1, 1});  // no rounding leaves a line at the window's edge
    Rect hidden = view.Cut(Island::Solid);
    if (hidden.IsEmpty()) return Fill(painter, view);

    Fill(painter, {view.x, view.y, hidden.x - view.x, view.h});
    Fill(painter, {hidden.Right(), view.y, view.Right() - hidden.Right(), view.h});

    // A little wider, so that they lap over the two at the sides.
    hidden = Rect::Around(hidden.Centre(), hidden.Size() + Vec2{.2f, 0});
    Fill(painter, {hidden.x, view.y, hidden.w, hidden.y - view.y});
    Fill(painter, {hidden.x, hidden.Top(), hidden.w, view.Top() - hidden.Top()});
}

void Sky::Fill(Painter& painter, const Rect& part, Cover cover) const {
    if (part.IsEmpty()) return;

    // One band below the lowest height, one between each two, and one above the highest.
    for (size_t band = 0; band <= heights.size(); ++band) {
        size_t below = band == 0 ? 0 : band - 1;
        size_t above = std::min(band, heights.size() - 1);
        float low = band == 0 ? part.y : std::max(part.y, heights[below]);
        float high = band == heights.size() ? part.Top() : std::min(part.Top(), heights[above]);
        if (low >= high) continue;

        auto corner = [&](float x, float y) {
            float share = below == above ? 0 : (y - heights[below]) / (heights[above] - heights[below]);
            return Corner{{x, y}, Lerp(colors.at(below), colors.at(above), share)};
        };
        const Corner corners[]{corner(part.x, low), corner(part.Right(), low), corner(part.Right(), high),
                               corner(part.x, high)};
        constexpr int triangles[]{0, 1, 2, 0, 2, 3};
        painter.DrawBackdrop(corners, triangles, cover);
    }
}
}
