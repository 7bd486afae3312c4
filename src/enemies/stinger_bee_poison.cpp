#include "stinger_bee_poison.h"

#include "battle/emissive.h"
#include "data/tables/spec_data_controller.h"
#include "stats/cc_type.h"

namespace Orvane {
COMPONENT(StingerBeePoison)

namespace {
// Both the stacks of a sting and its damage, in percent of the attack.
int PoisonDuration() { return SpecDataController::GetOptionValue("MASTER_POISON_DURATION"); }
}

int64_t StingerBeePoison::GetDamage() const { return EntityEnemy::GetDamage() * PoisonDuration() / 100; }

void StingerBeePoison::Attack() {
    if (!CanAttack() || !IsContainsEntity(*_target)) return;

    if (Emissive* sting = Shoot(_emissiveName, _emissivePos.Get()))
        sting->SetCCData({eCCType::StingerPoison, PoisonDuration(), std::make_shared<HitInfo>(GetHitInfo())});
}
}
