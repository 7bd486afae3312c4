#include "trap_bear.h"

#include "effects/orv_sound.h"
#include "stats/cc_type.h"

namespace Orvane {
COMPONENT(TrapBear)

void TrapBear::OnSpawn(int64_t trapDamage) {
    damage = trapDamage;
    GetNode().sorting = SortingAt(GetNode().Position() + Vec2{0, 1});  // behind the leg that it holds
    ORVSound::PlaySingleSound("yinxiao_laoban_shanyang_xianjing_fang");
    animator->Play("Spawn", /*loop=*/false);
    enabled.Start([this] { return Arm(); });
}

// It may fall at the hero's feet: he sees it open before it can shut.
Routine TrapBear::Arm() {
    constexpr float openingSeconds = .8f;
    _atkColl->GetNode().SetActive(false);
    co_await Seconds(openingSeconds);

    _atkColl->OnTriggerEnter = [this](Entity& unit) { OnActivated(unit); };
    _atkColl->Init(eTeamType::EntityEnemy);
}

void TrapBear::OnActivated(Entity& unit) {
    constexpr int stunStacks = 2;
    if (!unit.IsHero() || unit.IsDeath()) return;

    ORVSound::PlaySingleSound("yinxiao_laoban_shanyang_xianjing_jijide");
    animator->Play("Activated", /*loop=*/false);
    unit.BeHit({._damage = damage, ._ccData = {{eCCType::Stun, stunStacks}}});
}
}
