/*
 * Each frame UpdateMove lets UpdateRandomMove replace a goal whose time is up, then walks towards
 * the current one. Goals last 3 to 5 seconds and may lie beyond the upper and lower edge of the
 * field, so the edge check is part of normal wandering.
 */
#include "gold_entity_enemy.h"

#include "engine/game_loop.h"

namespace Orvane {
COMPONENT(GoldEntityEnemy)

void GoldEntityEnemy::ResetEntity() {
    EntityEnemy::ResetEntity();
    DrawGoal();
}

void GoldEntityEnemy::DrawGoal() {
    constexpr float shortest = 3, longest = 5, reach = 10;
    Random& random = GameLoop::Get().random;
    _randomMoveTimeMax = random.Range(shortest, longest);
    _randomPos = {random.Range(-reach, reach), random.Range(-reach, reach)};
}

void GoldEntityEnemy::UpdateRandomMove() {
    _randomMoveTime += GameClock::Get().Delta();
    if (_randomMoveTime < _randomMoveTimeMax) return;

    _randomMoveTime = 0;
    DrawGoal();
}

void GoldEntityEnemy::UpdateMove() {
    constexpr float nearEnough = 1, top = 5, bottom = -7.5f, inside = .01f;
    SetAnimation(eState::Move);
    UpdateRandomMove();
    MoveTowards(_randomPos, GameClock::Get().Delta() * GetMoveSpeed());

    Vec2 place = GetPosition();
    bool isAtEdge = place.y >= top || place.y <= bottom;
    // A full timer makes the next frame draw a new goal.
    if (isAtEdge || Distance(place, _randomPos) < nearEnough) _randomMoveTime = _randomMoveTimeMax;
    // Placed .01 inside, at 4.99 or -7.49, as exactly on the edge would count as being at it
    // again.
    if (isAtEdge) GetNode().SetPosition({place.x, std::clamp(place.y, bottom + inside, top - inside)});
    RefreshOrder();
}
}
