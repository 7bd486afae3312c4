// The hero's abilities: whether one may be used, what it does, and how long it cools down.
#pragma once
#include "ability_type.h"
#include "core/extend_behaviour.h"

namespace Orvane {

class AbilityEntity : public ExtendBehaviour {
public:
    static constexpr float WholeCoolTime = -1;

    void ResetCoolTime(eAbilityType type, float cool);  // takes so many seconds off
    void AllAbilityCoolTimeReset();

private:
    FIELDS()
};
}
