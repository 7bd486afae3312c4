// An egg of the griffin master. Broken within seven seconds it leaves a pick-up; otherwise it bursts.
#pragma once
#include "battle/entity_enemy.h"
#include "enemies/warning_mark.h"

namespace Orvane {

class EggCondor : public EntityEnemy {
public:
    void Init();

    void EntityUpdate() override {}
    void Death(bool force) override;

private:
    Routine OnExpire();
    void ApplyDamage();
    void SpawnBuff() const;

    Started _expiry;
    Tween _warning;

    Ref<WarningMark> _range;
    FIELDS_OF(EntityEnemy, _range)
};
}
