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
        constexpr float SideKeys = 135;
        const Rect& window = Utils::WindowOnCanvas();
        GetNode().Shift({});
        Rect area = AreaOnScreen(GetNode());
        if (area.x < window.x) GetNode().Shift({window.x + SideKeys - area.x, 0});
        if (area.Right() > window.Right()) GetNode().Shift({window.Right() - SideKeys - area.Right(), 0});
    }

    FIELDS()
};

TRAIT(StaysInWindow)
}
}
