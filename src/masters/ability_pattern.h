// A pattern, one step of a master's script: an ability, its numbers, and the time until the next step.
#pragma once
#include <vector>

namespace Orvane {

// Behind each, what its parameters are. Of a pair in brackets only the second counts.
enum class eEntityEnemyAbility {
    Wait,
    CloningTrick,         // clones
    SummonHalfClone,      // goats
    RecoverableBarrier,   // none
    Rush,                 // seconds of wind-up
    SummonStone,          // seconds of wind-up, stones
    SummonColumn,         // seconds of wind-up
    SummonNormalBee,      // (delay, bees of each of two kinds)
    SummonArcherBee,      // (delay, bees)
    SummonPoisonBee,      // (delay, bees)
    SummonCombHoney,      // (delay, combs)
    SummonEggs,           // (delay, eggs)
    SummonFieldMagnetic,  // seconds in which it closes
    WindStorm,            // seconds
    TrapBear,             // traps
};

class AbilityPattern {
public:
    AbilityPattern(eEntityEnemyAbility type, float duration, std::vector<float> params = {})
        : AbilityPattern(type, duration, duration, std::move(params)) {}
    AbilityPattern(eEntityEnemyAbility type, float durationMin, float durationMax, std::vector<float> params);

    eEntityEnemyAbility AbilityType() const { return _enemyAbilityType; }
    const std::vector<float>& AbilityParams() const { return _abilityParams; }
    float GetDuration() const;  // seconds, drawn anew each time

private:
    eEntityEnemyAbility _enemyAbilityType;
    float _durationMin, _durationMax;
    std::vector<float> _abilityParams;
};
}
