// The money bag of the gold dungeon: it never attacks, and wanders from point to point while it is hit.
#pragma once
#include "battle/entity_enemy.h"

namespace Orvane {

class GoldEntityEnemy : public EntityEnemy {
public:
    void ResetEntity() override;
    using Entity::UpdateTargetLook;
    void UpdateTargetLook() override { UpdateTargetLook(_randomPos); }

    // Heard until it is next switched off.
    void WhenHit(std::function<void(Entity&)> handler) { HearWhileEnabled(CallBackBeHit, std::move(handler)); }

private:
    void UpdateMove() override;
    void UpdateRandomMove();
    void DrawGoal();

    Vec2 _randomPos;
    float _randomMoveTime = 0, _randomMoveTimeMax = 0;  // seconds on the way there, and how many it gives it
    FIELDS_OF(EntityEnemy)
};
}
