// A training dummy: stands still, shows every hit, and never falls from one.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class EntityNPC : public EntityEnemy {
public:
    bool IsDeath() const override { return deadFlag; }
    using Entity::BeHit;
    bool BeHit(HitInfo& sent) override;

    bool deadFlag = false;

private:
    void UpdateMove() override {}

    FIELDS_OF(EntityEnemy, deadFlag)
};
}
