#include "spotlight.h"
#include "canvas.h"
#include "engine/drawing/painter.h"
#include "group.h"
#include "scroll_area.h"

namespace Orvane::inline Engine {

COMPONENT(Spotlight)

namespace {
bool Clips(const Node& node) {
    const Group* group = node.Find<Group>();
    return node.Find<ScrollArea>() || (group && group->clips);
}

// Where it lies on its own canvas, and cut off as it is there.
void DrawAgain(Painter& painter, const Canvas& canvas, Node& branch) {
    auto kept = painter.Keep();
    for (const Node* node = &branch; !node->isRaised && node->Parent(); node = node->Parent())
        if (Clips(*node->Parent())) painter.now.clip = painter.now.clip.Cut(AreaOnScreen(*node->Parent()));

    painter.now.place = canvas.View() * branch.Parent()->WorldPlace();
    branch.DrawTree(painter);
}
}

void Spotlight::OnDraw(Painter& painter) {
    Node* focus = Touches::Get().focus.Get();
    if (!focus || !focus->IsActive() || GetNode().IsIn(*focus)) return;
    Canvas* canvas = CanvasOf(*focus);
    if (!canvas || !canvas->isDrawn) return;

    DrawAgain(painter, *canvas, *focus);
    for (auto& raised : canvas->Raised())
        if (raised && raised->IsActive() && raised->Parent()->IsIn(*focus)) DrawAgain(painter, *canvas, *raised);
}
}
