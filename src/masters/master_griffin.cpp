#include "master_griffin.h"

#include "master_arena.h"

namespace Orvane {
TRAIT(MasterGriffin)

void MasterGriffin::InitializeAbilitySequence() {
    constexpr float eggsAFlight = 4;
    float interval = GetInterval("MASTER_CONDOR_ABILITY_INTERVAL");
    AbilityPattern wait(Wait, interval);
    AbilityPattern eggs(SummonEggs, interval / 3, {1, eggsAFlight});
    AbilityPattern storm(WindStorm, interval, {GetAmount("MASTER_CONDOR_WIND_STORM_DURATION")});
    AbilityPattern field(SummonFieldMagnetic, interval, {GetAmount("MASTER_CONDOR_MAGNETIC_FIELD_DURATION")});

    AddPhases("griffin", {{
                             {wait, eggs, storm, wait},
                             {wait, eggs, storm, wait, field, wait},
                             {wait, eggs, storm, wait, field, wait},
                         }});
    MasterArena::SpawnTornado();
    SetAttackSpeed("MASTER_CONDOR_ATTACK_SPEED");
}
}
