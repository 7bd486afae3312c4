/*
 * Shows who fills a place of an expedition, and sways its arrow while the player chooses for it.
 */
#include "mate_task_place.h"

namespace Orvane {
COMPONENT(MateTaskPlace)

void MateTaskPlace::Show(MateCondition condition, std::shared_ptr<Mate> mate) {
    _reset->GetNode().SetActive(mate != nullptr);
    _cell->SetConditionData(condition, std::move(mate));
}

void MateTaskPlace::SetChoosing(bool choosing) {
    constexpr float dip = -14.3f, dipSeconds = .5f;
    _cell->SetSelected(choosing);
    _arrow->SetActive(choosing);

    // The old sway ends first, so that choosing the same place twice does not leave two of them
    // moving the arrow.
    _bounce.Kill();
    if (!choosing) return;

    _bounce = Animate(0.f, dip, dipSeconds, [this](float y) { _arrow->Shift({0, y}); });
    _bounce.Ease(Ease::Linear).Loops(-1, /*thereAndBack=*/true).Real().Of(*this);
}
}
