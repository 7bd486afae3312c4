#include "pop_in.h"
#include "canvas.h"
#include "motions.h"
#include "touches.h"

namespace Orvane::inline Engine {

TRAIT(PopIn)

void PopIn::OnEnabled() {
    _isFresh = true;
    Tweens::Get().Kill({"pop_in_", InstanceId()});
    GetNode().SetScale(0);
    ScaleTo(GetNode(), 1, popSeconds).Ease(Ease::OutBack).Real().Id({"pop_in_", InstanceId()});
}
void PopIn::OnFrame() {
    auto& touches = Touches::Get();
    if (std::exchange(_isFresh, false) || !closesOutside || !touches.BeganThisFrame()) return;
    auto at = touches.First();
    if (!at || AreaOnScreen(GetNode()).Holds(*at)) return;
    GetNode().SetActive(false);
    onClosed.Raise();
}
}
