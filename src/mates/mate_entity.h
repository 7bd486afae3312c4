// A mate on the ground: a unit of the hero's side that stands still and shoots at the nearest enemy.
// Whoever places one writes its `_stats` first, as for any unit.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class MateEntity : public Entity {
public:
    void EntityUpdate() override;
    void SetSpine();  // takes the figure of the hero with the greatsword

protected:
    void UpdateTarget() override;
    void UpdateMove() override;
    void Attack() override;

private:
    FIELDS_OF(Entity)
};
}
