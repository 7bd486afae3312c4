#include "fx_poison_boom_archer.h"

#include "abilities/cast_effects.h"
#include "effects/strike_all.h"
#include "engine/time/game_clock.h"
#include "stats/bonuses.h"

namespace Orvane {
COMPONENT(FXPoisonBoom_Archer)

void FXPoisonBoom_Archer::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float FindingSeconds = .05f;  // until a step has found who stands in it
    Channel(entity, std::move(hitInfo), FindingSeconds);
}

void FXPoisonBoom_Archer::Channel(Entity& entity, HitInfo hitInfo, float firstSeconds) {
    _atkColl->Init(entity);
    After(ChannelSeconds, LightGround);
    enabled.Start([&] { return UpdateAttack(hitInfo, firstSeconds); });
}

Routine FXPoisonBoom_Archer::UpdateAttack(HitInfo hitInfo, float firstSeconds) {
    constexpr float UsualSeconds = .2f;
    float apart = UsualSeconds / (1 + Relic(RelicEffect::ArcherChannelRatePer) * .01f);
    double start = GameClock::Get().Now();

    for (float due = firstSeconds; due < ChannelSeconds; due += apart) {
        if (double left = start + due - GameClock::Get().Now(); left > 0) co_await Seconds(float(left));
        StrikeAll(*_atkColl, hitInfo);
    }
}
}
