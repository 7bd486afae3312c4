#include "ability_pattern.h"

#include "engine/game_loop.h"

namespace Orvane {

AbilityPattern::AbilityPattern(eEntityEnemyAbility type, float durationMin, float durationMax,
                               std::vector<float> params)
    : _enemyAbilityType(type),
      _durationMin(durationMin),
      _durationMax(durationMax),
      _abilityParams(std::move(params)) {}

float AbilityPattern::GetDuration() const {
    return _durationMin == _durationMax ? _durationMin : GameLoop::Get().random.Range(_durationMin, _durationMax);
}
}
