/*
 * Sends out one orb for each listed enemy; only the length of the list counts, as the orbs start
 * at the hero and find their own targets.
 */
#include "mate_element_energy.h"

#include "fx_sss_energy.h"
#include "stats/cc_type.h"

namespace Orvane {

void MateElementEnergy::UseAbility(const ORVEntity::Team& enemyList) {
    constexpr float OrbSeconds = 10;
    for (size_t orbs = 0; orbs < enemyList.size(); ++orbs) {
        HitInfo hit = GetGhostHitInfo(_spec.value_1);
        hit._ccData.push_back({eCCType::Stun, _spec.value_2});

        Node& made = CreateFx("FXSSSEnergy_Emissive", Hero().GetCenterPos(), OrbSeconds);
        if (auto* orb = made.Find<FXSSSEnergy>()) orb->Init(Hero(), std::move(hit), _spec.value_3);
    }
}
}
