#include "egg_condor.h"

#include "battle/fight.h"
#include "battle/orv_pool.h"
#include "battle/technique.h"
#include "core/chance.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"

namespace Orvane {
COMPONENT(EggCondor)

void EggCondor::Init() {
    ORVSound::PlaySingleSound("yinxiao_laoban_tuying_dan_shibai");
    _expiry = enabled.Start([this] { return OnExpire(); });
}

Routine EggCondor::OnExpire() {
    constexpr float broodSeconds = 7, swellSeconds = .2f;
    _warning = _range->Show(broodSeconds + swellSeconds);
    co_await Seconds(broodSeconds);

    _skeleton->Play("Fail", /*loop=*/false);
    co_await Seconds(swellSeconds);

    EffectController::CreateFx("FXCondorEgg_Burst").SetWorldPosition(GetPosition());
    Utils::StartNewEarthQuakeRepeat(.7f, /*delay=*/0, .6f, .06f);
    ApplyDamage();
    if (IsDeath()) co_return;  // of its own blow, thrown back

    _hp = 0;
    _hpBar->GetNode().SetActive(false);
    EntityEnemy::Death(/*force=*/false);
    SetSkeletonColor(White.WithAlpha(0));
}

void EggCondor::ApplyDamage() {
    constexpr float reach = 4;
    Entity& hero = *Fight::Hero();
    if (Distance(hero.GetPosition(), GetPosition()) <= reach) hero.BeHit(GetHitInfo());
}

void EggCondor::Death(bool force) {
    if (_expiry) _expiry->Stop();
    _warning.Kill();
    _range->GetNode().SetActive(false);
    EntityEnemy::Death(force);
    if (force) return;  // the run is over

    ORVSound::PlaySingleSound("yinxiao_laoban_tuying_dan_chenggong");
    SpawnBuff();
}

void EggCondor::SpawnBuff() const {
    using enum TechniqueType;
    static constexpr TechniqueType buffs[] = {Atk, CriPer, AbilityDmg, AtkSpd};
    constexpr float delay = 1.11f;
    if (auto* pickUp = ORVObjectPool::Instance()->PopComponentFromPool<Technique>("Technique"))
        pickUp->Init(Utils::RandomPick(buffs), delay, GetPosition());
}
}
