#include "pop_in.h"
#include "backdrop.h"
#include "canvas.h"
#include "motions.h"
#include "touches.h"
#include "user_interface.h"

namespace Orvane::inline Engine {

TRAIT(PopIn)

void PopIn::OnCreated() {
    Hear(Touches::Get().onPress, [this](Vec2 at, Node* hit, bool isMeant) {
        if (IsActive() && closesOutside && isMeant) HearPress(at, hit);
    });
}

void PopIn::OnEnabled() {
    _opener = Touches::Get().selected;
    SkipSecondClick();
    if (Canvas* canvas = CanvasOf(GetNode())) canvas->Raise(GetNode());
    Tweens::Get().Kill({"pop_in_", InstanceId()});
    GetNode().SetScale(0);
    ScaleTo(GetNode(), 1, popSeconds).Ease(Ease::OutBack).Real().Id({"pop_in_", InstanceId()});
    UserInterface::Get().onPopIn.Raise();
}

void PopIn::OnDisabled() {
    if (Canvas* canvas = CanvasOf(GetNode())) canvas->Lower(GetNode());
    SkipSecondClick();
}

// A double click would take back what its first half has done.
void PopIn::SkipSecondClick() {
    if (_opener && _opener == Touches::Get().selected) Touches::Get().TurnOver(*_opener);
}

void PopIn::HearPress(Vec2 at, Node* hit) {
    if (_opener && _opener == Touches::Get().selected) return;
    bool isItsShade = hit && hit->Find<Backdrop>();  // which keeps the press from what lies behind
    if ((hit && hit->IsIn(GetNode()) && !isItsShade) || AreaOnScreen(GetNode()).Holds(at)) return;

    GetNode().SetActive(false);
    onClosed.Raise();
}
}
