#include "technique_text.h"

#include "dialog_box.h"
#include "engine/ui/canvas.h"
#include "engine/ui/motions.h"
#include "field/follower_controller.h"
#include "orv_pool.h"
#include "stage/orv_game.h"

namespace Orvane {
COMPONENT(TechniqueText)

void TechniqueText::Init(const Technique& gimmick) {
    constexpr float Rise = 50, RiseSeconds = 2, FadesAfter = 1.4f, FadeSeconds = .45f;
    Node& caption = GetNode();
    _txtDesc->SetKey("gimmick_" + std::to_string(int(gimmick.Type()) + 1));
    _cg->alpha = 1;
    caption.SetActive(true);
    PutOver(caption, gimmick.GetNode());
    KeepInView();

    FadeTo(*_cg, 0, FadeSeconds).Delay(FadesAfter);
    MoveYTo(caption, caption.Position().y + Rise, RiseSeconds).OnComplete([this] { ORVPool::PushToPool(GetNode()); });
}

// Near the edge of the window the caption moves inwards, until all of it can be read.
void TechniqueText::KeepInView() {
    constexpr float FromEdge = 20;
    float most = std::max(0.f, (Utils::WindowOnCanvas().w - _txtDesc->Wish(Axis::X, 0)) / 2 - FromEdge);

    Vec2 place = GetNode().Position();
    GetNode().SetPosition({std::clamp(place.x, -most, most), place.y});
}

// What the hero says meanwhile stays readable: the caption stands above his bubble.
void TechniqueText::KeepOffWords() {
    constexpr float Gap = 12;
    Node& line = _txtDesc->GetNode();
    line.Shift({});
    const DialogBox* words = ORVGame::Hero() ? ORVGame::Hero()->Words() : nullptr;
    if (!words) return;

    const Camera& camera = ORVGame::Instance()->_mainCamera->camera;
    Rect bubble = Rect::Around(camera.ToCanvas(words->Centre()), words->Size() * camera.Scale());
    Rect caption = AreaOnScreen(line);
    caption = Rect::Around(caption.Centre(), {_txtDesc->Wish(Axis::X, 0), caption.h});
    if (bubble.Meets(caption)) line.Shift({0, bubble.Top() + Gap - caption.y});
}
}
