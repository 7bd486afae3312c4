// A honey comb of the bee master: it stands still and breeds a defender every five seconds, for as long as it lives.
// Each defender makes her invincible until it dies.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class CombHoney : public EntityEnemy {
public:
    void SetHpMaxDefender(int64_t value) { _defenderHpMax = value; }
    void StartSpawn(Entity& boss);

    void EntityUpdate() override {}

private:
    Routine Breed();
    void SpawnDefenderBee();

    Lease<Entity> _boss;
    int64_t _defenderHpMax = 0;
    FIELDS_OF(EntityEnemy)
};
}
