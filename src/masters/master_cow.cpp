#include "master_cow.h"

namespace Orvane {
TRAIT(MasterCow)

void MasterCow::InitializeAbilitySequence() {
    constexpr float windUp = 1;
    float interval = GetInterval("MASTER_COW_ABILITY_INTERVAL");
    AbilityPattern wait(Wait, interval);
    AbilityPattern rush(Rush, interval, {windUp});
    AbilityPattern stomp(SummonStone, interval, {windUp, GetAmount("MASTER_COW_STONE_SUMMON_COUNT")});
    AbilityPattern leap(SummonColumn, interval, {windUp});

    AddPhases("cow", {{
                         {wait, rush, wait, stomp},
                         {wait, rush, wait, stomp, wait, leap},
                         {wait, rush, wait, stomp, wait, leap},
                     }});
    SetAttackSpeed("MASTER_COW_ATTACK_SPEED");
}
}
