// The run controller of the gold dungeon: thirty seconds among walking money bags. Every hit counts gold, every kill
// counts more and gives a second back. It ends with its time or above the level's cap, and always as a win.
#pragma once
#include "side_run.h"

namespace Orvane {

class Entity;

class DungeonGold : public SideRun {
public:
    Task<> Init() override;
    void Stop() override;

private:
    void OnFrame() override;
    void GoldSummonEntityEnemyOne();
    void SummonGoldEntityEnemy(Vec2 place);
    void HitGoldEntityEnemy(const Entity& entity);
    void CallBackDeath();
    void EndGame();

    float goldStageTime = 0;  // seconds used
    FIELDS_OF(Dungeon)
};
}
