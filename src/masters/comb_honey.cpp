#include "comb_honey.h"

#include "data/tables/spec_data_controller.h"
#include "enemies/monsters.h"
#include "master_band.h"
#include "master_bee.h"
#include "stats/cc_type.h"

namespace Orvane {
COMPONENT(CombHoney)

namespace {
void CountDefender(const Lease<Entity>& boss, int change) {
    if (!boss || boss->IsDeath()) return;
    if (auto* queen = boss->Find<MasterBee>()) queen->UpdateInvincible(change);
}
}

void CombHoney::StartSpawn(Entity& boss) {
    _boss = boss;
    enabled.Start([this] { return Breed(); });
}

Routine CombHoney::Breed() {
    constexpr float secondsBetweenDefenders = 5;
    while (!IsDeath()) {
        SpawnDefenderBee();
        co_await Seconds(secondsBetweenDefenders);
        if (!IsDeath()) _skeleton->PlayOver("Spawn");
    }
}

void CombHoney::SpawnDefenderBee() {
    Entity& defender = Utils::CreateMonster("EntityEnemyBeeDefender_1", _defenderHpMax, GetDamage(),
                                            DungeonMasterBoss::ScatterAround(GetPosition()));

    // Only now: a defender that never came could not be killed.
    CountDefender(_boss, +1);
    defender.CallBackDeath([boss = _boss](Entity&) { CountDefender(boss, -1); });

    int percent = SpecDataController::GetOptionValue("MASTER_DEFENDER_BEE_SHIELD_PER");
    HitInfo shield{._shield = Utils::PercentOf(defender.GetMaxHp(), percent), ._shieldCnt = 1};
    defender._ccEntity->PushHitInfo(eCCType::Shield, std::make_shared<HitInfo>(shield));
}
}
