#include "fx_poison_ball.h"

#include "archer/fx_poison_boom_archer.h"
#include "battle/orv_pool.h"
#include "cast_effects.h"
#include "engine/ui/motions.h"
#include "rogue/fx_poison_boom.h"

namespace Orvane {
COMPONENT(FXPoisonBall)

void FXPoisonBall::InitRogue(Entity& entity, HitInfo hitInfo, Vec2 startPos, Vec2 endPos) {
    auto burst = [=, owner = Ref(entity)] {
        if (auto* smell = PutDown(endPos, "Orvane_Rogue_Ability_3_Boom").Find<FXPoisonBoom>())
            smell->Init(*owner, hitInfo);
    };
    enabled.Start([&] { return Fly(startPos, endPos, burst); });
}

void FXPoisonBall::InitArcher(Entity& entity, HitInfo hitInfo, Vec2 startPos, Vec2 endPos) {
    auto burst = [=, owner = Ref(entity)] {
        if (auto* hornets = ShowAt(endPos, "Orvane_Archer_Ability_4_1").Find<FXPoisonBoom_Archer>())
            hornets->Init(*owner, hitInfo);
    };
    enabled.Start([&] { return Fly(startPos, endPos, burst); });
}

Routine FXPoisonBall::Fly(Vec2 startPos, Vec2 endPos, std::function<void()> onLanding) {
    constexpr float Height = 3, FlightSeconds = .5f, LyingSeconds = .2f;
    Node& ball = GetNode();
    ball.SetWorldPosition(startPos);
    ball.SetRotation(endPos.x < startPos.x ? -360 : 360);
    RotateTo(ball, 0, FlightSeconds);
    co_await JumpTo(ball, endPos, Height, FlightSeconds).Ease(Ease::Linear);

    onLanding();
    co_await ScaleTo(ball, 0.f, LyingSeconds);
    ORVPool::PushToPool(ball);
}
}
