#include "technique_text.h"

#include "dialog_box.h"
#include "engine/ui/canvas.h"
#include "engine/ui/motions.h"
#include "field/follower_controller.h"
#include "fight.h"
#include "orv_pool.h"

namespace Orvane {
COMPONENT(TechniqueText)

void TechniqueText::Init(const Technique& gimmick) {
    constexpr float Rise = 50, RiseSeconds = 2, FadesAfter = 1.4f, FadeSeconds = .45f;
    Node& caption = GetNode();
    _txtDesc->SetKey("gimmick_" + std::to_string(int(gimmick.Type()) + 1));
    _txtDesc->GetNode().Shift({});
    _lift = 0;
    _cg->alpha = 1;
    caption.SetActive(true);
    PutOver(caption, gimmick.GetNode());
    KeepInView();

    FadeTo(*_cg, 0, FadeSeconds).Delay(FadesAfter);
    MoveYTo(caption, caption.Position().y + Rise, RiseSeconds)
        .Ease(Ease::Linear)  // so that none catches up with an earlier one
        .OnComplete([this] { ORVPool::PushToPool(GetNode()); });
}

// Near the edge of the window the caption moves inwards, until all of it can be read beside the keys there.
void TechniqueText::KeepInView() {
    constexpr float FromEdge = 150;
    float most = std::max(0.f, (Utils::WindowOnCanvas().w - _txtDesc->Wish(Axis::X, 0)) / 2 - FromEdge);

    Vec2 place = GetNode().Position();
    GetNode().SetPosition({std::clamp(place.x, -most, most), place.y});
}

Rect TechniqueText::Area() const {
    Rect line = AreaOnScreen(_txtDesc->GetNode());
    return Rect::Around(line.Centre(), {_txtDesc->Wish(Axis::X, 0), line.h});
}

// What the hero says meanwhile stays readable, and so does each earlier caption: this one stands above them. It does
// not come down again when they go.
void TechniqueText::KeepOffOthers() {
    constexpr float Gap = 12;
    std::vector<Rect> taken;
    if (const DialogBox* words = Fight::Hero() ? Fight::Hero()->Words() : nullptr) {
        const Camera& camera = Fight::Instance()->_mainCamera->camera;
        Rect bubble = Rect::Around(camera.ToCanvas(words->Centre()), words->Size() * camera.Scale());
        taken.push_back({bubble.x, bubble.y, bubble.w, bubble.h + Gap});
    }
    for (const Node* other : GetNode().Parent()->Children()) {
        if (other == &GetNode()) break;
        if (auto* caption = other->IsActive() ? other->Find<TechniqueText>() : nullptr)
            taken.push_back(caption->Area());
    }

    std::ranges::sort(taken, {}, &Rect::y);
    for (const Rect& area : taken) {
        if (!area.Meets(Area())) continue;
        _lift += area.Top() - Area().y;
        _txtDesc->GetNode().Shift({0, _lift});
    }
}
}
