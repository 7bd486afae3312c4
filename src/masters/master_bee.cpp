#include "master_bee.h"

#include "battle/orv_pool.h"
#include "effects/effect_controller.h"
#include "stats/cc_type.h"

namespace Orvane {
TRAIT(MasterBee)

void MasterBee::InitializeAbilitySequence() {
    float interval = GetInterval("MASTER_BEE_ABILITY_INTERVAL");
    AbilityPattern wait(Wait, interval);
    AbilityPattern bees(SummonNormalBee, interval, {1, GetAmount("MASTER_NORMAL_BEE_SUMMON_COUNT")});
    AbilityPattern archers(SummonArcherBee, interval, {1, GetAmount("MASTER_ARCHER_BEE_SUMMON_COUNT")});
    AbilityPattern stingers(SummonPoisonBee, interval, {1, GetAmount("MASTER_POISON_BEE_SUMMON_COUNT")});
    AbilityPattern combs(SummonCombHoney, interval, {1, GetAmount("MASTER_HONEY_COMB_SUMMON_COUNT")});

    AddPhases("bee", {{
                         {wait, bees},
                         {wait, bees, wait, archers, combs},
                         {wait, bees, wait, archers, stingers, combs},
                     }});
    SetAttackSpeed("MASTER_BEE_ATTACK_SPEED");
    UpdateInvincible(-_entity->_ccEntity->GetCnt(eCCType::Invincible));
}

void MasterBee::UpdateInvincible(int change) {
    FXEntity& status = *_entity->_ccEntity;
    if (change > 0)
        status.PushCnt(eCCType::Invincible, change);
    else
        status.PopCnt(eCCType::Invincible, std::min(-change, status.GetCnt(eCCType::Invincible)));

    if (!_entity->Has(eCCType::Invincible))
        ORVPool::PushToPool(_fxInvincible);
    else if (!_fxInvincible)
        _fxInvincible = EffectController::CreateFx("BossBee_Shield", &GetNode(), *this);
}
}
