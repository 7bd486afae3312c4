// The run controller of the equipment dungeon: a duel with one of the seven kings, against the clock.
#pragma once
#include <optional>

#include "side_run.h"

namespace Orvane {

class Entity;

class DungeonEq : public SideRun {
public:
    static std::string KingOf(int diff);  // his prefab, and his puppet

    Task<> Init() override;
    void Stop() override;

private:
    void OnFrame() override;
    void EqSummonBoss();
    void RaiseBoss();
    void CallBackDeath();

    Lease<Entity> _hiddenBoss;        // while its ring shows
    std::optional<float> _bossTimer;  // seconds used; none until the boss stands
    FIELDS_OF(Dungeon)
};
}
