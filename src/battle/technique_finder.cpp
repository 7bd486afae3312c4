#include "technique_finder.h"

#include "engine/ui/canvas.h"

namespace Orvane {
COMPONENT(TechniqueFinder)

void TechniqueFinder::PointAt(const Technique& pickUp, int side) {
    constexpr float FromEdge = 30;
    Node& pointer = GetNode();
    _goFx->SetPicture(FindPickUpKind(pickUp.Type()).picture);
    pointer.SetScale({float(side), 1});
    pointer.SetActive(true);

    PutOver(pointer, pickUp.GetNode());
    pointer.SetPosition({float(side) * (Screen::Canvas.w / 2 - FromEdge), pointer.Position().y});
}
}
