#include "master_sheep.h"

namespace Orvane {
TRAIT(MasterSheep)

void MasterSheep::InitializeAbilitySequence() {
    float interval = GetInterval("MASTER_SHEEP_ABILITY_INTERVAL");
    AbilityPattern wait(Wait, interval);
    AbilityPattern trick(CloningTrick, interval, {GetAmount("MASTER_SHEEP_SUMMON_COUNT")});
    AbilityPattern traps(TrapBear, interval, {GetAmount("MASTER_SHEEP_TRAP_SUMMON_COUNT")});

    AddPhases("sheep", {{
                           {wait, trick},
                           {wait, trick, wait, traps},
                           {wait, trick, wait, traps},
                       }});
    _entity->_skeleton->Wear("01");
    SetAttackSpeed("MASTER_COW_ATTACK_SPEED");  // he has no options of his own for it
}
}
