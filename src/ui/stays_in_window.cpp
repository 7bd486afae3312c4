// The node that it joins may have its place beside the canvas. In a window that is too narrow for that, it comes back,
// and leaves the window's edge to the side keys.
//
//   <HudButton><StaysInWindow/> … </HudButton>
#include "engine/scene/prefab.h"
#include "engine/ui/canvas.h"
#include "field/follower_controller.h"

namespace Orvane {
namespace {
class StaysInWindow : public Component {
    void OnFrame() override {
        constexpr float SideKeys = 135, OwnRow = 411;  // the right edge of that is free
        const Rect& window = Utils::WindowOnCanvas();
        GetNode().Shift({});
        Rect area = AreaOnScreen(GetNode());
        float left = window.x - area.x, right = area.Right() - window.Right();
        float taken = area.Top() < window.y + OwnRow ? 0 : SideKeys;
        if (left > 0) GetNode().Shift({left + std::min(left, SideKeys), 0});
        if (right > 0) GetNode().Shift({-right - std::min(right, taken), 0});
    }

    FIELDS()
};

TRAIT(StaysInWindow)
}
}
