// One skill of a boss, as its prefab gives it, and that skill's cooldown.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

enum class eBossAbility { Summon, Straight, Circle, Thorn, Nova, Thorn3, FireWall };  // Straight and Circle never cast

class AbilityDataBoss : public Component {
public:
    eBossAbility _bossAbilityType = eBossAbility::Summon;
    float _range = 0;                            // world units within which the target must be for spikes
    float _startCoolTime = 0, _coolTimeMax = 0;  // seconds to the first cast, and between two
    int _summonCnt = 0;
    float _value1 = 0, _value2 = 0;  // Thorn3: how many pairs, and the world units from one to the next
    FIELDS(_bossAbilityType, _range, _startCoolTime, _coolTimeMax, _summonCnt, _value1, _value2)

    float _coolTime = 0;  // below 0 while it waits for a target
};
}
