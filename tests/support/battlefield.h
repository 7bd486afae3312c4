// The fixture for units and what they strike with: a player, and an empty field with its pools. No stage runs on it.
// An error in the log fails the test.
#pragma once
#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "running_game.h"

namespace Orvane {

class Battlefield : public RunningGame {
protected:
    explicit Battlefield(const std::string& field = "EmptyField");
    ~Battlefield() override;

    // Any unit's prefab, or the plain "Monster", "Boss" and "Hero". It is listed and has been seen by the triggers.
    Entity& Spawn(const std::string& prefab, Vec2 place = {}, Stat stats = {.hp = 1000});
    static HitInfo Hit(int64_t damage, Entity* attacker = nullptr) { return {._entity = attacker, ._damage = damage}; }
    static int CountOut(const std::string& prefab) { return Pools::Get().CountOut(prefab); }

    size_t expectedErrors = 0;
};
}
