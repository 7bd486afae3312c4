// The node that it joins may have its place beside the canvas. In a window that is too narrow for that, it comes back
// to the window's edge.
//
//   <HudButton><StaysInWindow/> … </HudButton>
#include "engine/scene/prefab.h"
#include "engine/ui/canvas.h"
#include "field/follower_controller.h"

namespace Orvane {
namespace {
class StaysInWindow : public Component {
    void OnFrame() override {
        const Rect& window = Utils::WindowOnCanvas();
        GetNode().Shift({});
        Rect area = AreaOnScreen(GetNode());
        GetNode().Shift({std::clamp(0.f, window.x - area.x, window.Right() - area.Right()), 0});
    }

    FIELDS()
};

TRAIT(StaysInWindow)
}
}
