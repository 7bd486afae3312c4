#include "fx_next_boss.h"

#include "core/event_manager.h"
#include "effects/bezier_move.h"
#include "engine/base/log.h"

namespace Orvane {
COMPONENT(FXNextBoss)

namespace {
constexpr float shineSeconds = .62f;  // before the stars set out
constexpr float flightSeconds = .6f;
}

void FXNextBoss::OnCreated() {
    if (auto events = OrvaneGameEventManager::Instance())
        _bossJump = events->RegisterEventHandler(UIEvent::BossJump, [this] { OnEventFX(); });
}

void FXNextBoss::OnEventFX() {
    if (!_fxTweenEndTarget || _fxTweenStartTargets.size() < _fxStars.size())
        return LogError("tween target is not allocated");

    _fxShine->Play();
    _fxGlow->Play();

    for (size_t star = 0; star < _fxStars.size(); ++star) {
        _fxStars[star]->Stop();
        After(shineSeconds + starDelays.at(star), [this, star] { Launch(star); }).Real().Of(*this);
    }
}

void FXNextBoss::Launch(size_t star) {
    Node& node = _fxStars[star]->GetNode();
    Tweens::Get().KillAllOf(node);
    node.SetPosition(_fxTweenStartTargets[star]->Position());
    _fxStars[star]->Play();

    auto path = BezierMove::GetPath(node.Position(), _fxTweenEndTarget->Position());
    MoveAlong(node, std::move(path), flightSeconds).Ease(Ease::OutCirc).Real();
}
}
