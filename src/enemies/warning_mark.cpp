#include "warning_mark.h"

#include "battle/orv_pool.h"

namespace Orvane {
COMPONENT(WarningMark)

Tween WarningMark::Show(float seconds) {
    auto fill = [this](float share) {
        constexpr Color Red{1, 0, 0, .4f};
        _sprRange->color = Red.WithAlpha(Red.a * Eased(Ease::OutQuad, share));
        _sprRange->GetNode().SetScale(Lerp(_startScale, Vec2{1, 1}, share));
    };
    fill(0);
    GetNode().SetActive(true);
    return MakeTween(seconds, fill).Ease(Ease::Linear).Of(*this).OnComplete([this] { GetNode().SetActive(false); });
}

void WarningMark::CallOff() {
    for (Node* hazard : std::vector(ORVObjectPool::Instance()->GetNode().Children()))
        if (auto* mark = hazard->FindBelow<WarningMark>(); mark && mark->IsActive()) ORVPool::PushToPool(*hazard);
}
}
