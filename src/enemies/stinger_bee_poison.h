// The poison bee: its sting does little, but leaves stacks of poison, each of which does as much again.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class StingerBeePoison : public EntityEnemy {
public:
    int64_t GetDamage() const override;

private:
    void Attack() override;

    FIELDS_OF(EntityEnemy)
};
}
