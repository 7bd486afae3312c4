// In a window that is wider than the canvas, the node that it joins hangs on the window's edge and leaves the middle
// to the fight. Its parent is as wide as the canvas.
//
//   <Column anchor="top right"><WindowEdge/> … </Column>
#include "engine/scene/prefab.h"
#include "engine/ui/graphics.h"

namespace Orvane {
namespace {
class WindowEdge : public Component {
    void OnEnabled() override { Follow(); }

    void OnFrame() override { Follow(); }

    void Follow() {
        constexpr float middle = .5f;
        if (!Graphics::Get().HasScreen()) return;

        float canvases = Graphics::Get().GetScreen().Visible().w / Screen::Canvas.w;
        if (std::exchange(_canvases, canvases) == canvases) return;

        GetNode().EditPlacement([&](Placement& place) {
            place.anchorMin.x = place.anchorMax.x = middle + (place.pivot.x - middle) * canvases;
        });
    }

    float _canvases = 1;  // that fit side by side into the window
    FIELDS()
};

TRAIT(WindowEdge)
}
}
