// The stone of the gem dungeon: a unit on the hero's side that only stands there, and cracks as it is hit. Its health
// is shown in the bar at the top of the battle.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class Stone : public Entity {
public:
    void ResetEntity() override;
    void RefreshHealthPointBar() override;
    using Entity::BeHit;
    bool BeHit(HitInfo& hit) override;
    void Death(bool force) override;
    void RemoveObject();

private:
    void RefreshStone();

    FIELDS_OF(Entity)
};
}
