/*
 * Sends one projectile from enemy to enemy. Init stores who shoots and the hit, then starts a
 * routine that for each hop picks a random other enemy, aims the arrow anew and waits until it is
 * near that point and a moment longer. It ends after iter hops, or sooner when no target is found.
 */
#include "fx_sss_energy.h"

#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "battle/role_arrow_emissive.h"
#include "core/angles.h"
#include "fx_duration_controll.h"

namespace Orvane {
TRAIT(FXSSSEnergy)

void FXSSSEnergy::Init(Entity& ghostEntity, HitInfo hitInfo, int iter) {
    _ghostEntity = ghostEntity;
    _hitInfo = std::move(hitInfo);
    // Ends a routine left from an earlier use, or two would steer the same orb.
    Stop();
    enabled.Start([=, this] { return PingPongEmissive(iter); });
}

Routine FXSSSEnergy::PingPongEmissive(int iter) {
    constexpr float Near = 3, FliesOnSeconds = .1f;
    Lease<Entity> previous = _ghostEntity;
    Vec2 from = previous->GetCenterPos();
    int hops = 0;
    for (; hops < iter; ++hops) {
        Lease<Entity> current = SearchTarget(previous);
        if (!current) break;

        Vec2 aim = current->GetCenterPos();
        // If the last enemy is gone, the angle is taken from the point where it was aimed at.
        ArrowToRandomTarget(previous ? previous->GetCenterPos() : from, aim);
        while (Distance(GetNode().WorldPosition(), aim) > Near) co_await NextStep{};
        co_await Seconds(FliesOnSeconds);
        previous = current;
        from = aim;
    }

    // Never launched, it would go on with the heading and the hit of its last use.
    if (hops == 0) ORVPool::PushToPool(GetNode());
}

Entity* FXSSSEnergy::SearchTarget(const Lease<Entity>& exceptTarget) const {
    // The last enemy is left out, so a lone enemy gets one hop and then the hops end.
    TargetSearch search{.type = eTargetFindType::Radnom, .exceptEntity = {&exceptTarget, 1}};
    Entity* enemy = ORVEntity::Instance()->GetTarget(*_ghostEntity, search);
    return enemy && !enemy->IsDeath() ? enemy : nullptr;
}

void FXSSSEnergy::ArrowToRandomTarget(Vec2 from, Vec2 to) {
    constexpr float Speed = 20, Swollen = 1.5f, PulseSeconds = .1f;
    Ref orb = Find<RoleArrowEmissive>();
    orb->InitArrow(*_ghostEntity, _hitInfo, Utils::GetZangleFromTwoPosition(from, to),
                   {.fxHitName = "FXFrozenOrb_Hit", .speed = Speed});
    orb->_isSpear = true;

    auto swell = [looks = Ref(Find<FXDurationControll>())](float scale) { looks->SetScale(scale); };
    // Two pulses at once would both set the scale.
    _pulse.Kill();
    _pulse = Animate(Swollen, 1.f, PulseSeconds, swell).Ease(Ease::OutBack).Of(*this);
}
}
