// The run controller of the relic dungeon: a race for points, which every kill brings. It has no time limit; only a win
// within the time takes the player a floor higher.
#pragma once
#include "side_run.h"

namespace Orvane {

class Entity;

class DungeonRelics : public SideRun {
public:
    static Ref<DungeonRelics> Instance() { return _instance; }

    Task<> Init() override;
    void Stop() override;
    void OnClickExit();  // asks first
    void ExitDungeon();

protected:
    void OnCreated() override { _instance = this; }

private:
    void OnFrame() override;
    void UpdateSummon();
    void SummonMonster();
    void SummonBoss();
    Entity& Raise(const std::string& name, Rank rank, Vec2 place);
    void CallBackDeathEenemy(const Entity& entity);
    void ShowPoints() const;

    static inline Ref<DungeonRelics> _instance;
    int point = 0, maxPoint = 125;
    int monsterExp = 0, bossExp = 0;  // points of a kill
    float time = 0, maxTime = 0;      // seconds
    float updateDuration = 0;         // since the last summoning
    Lease<Entity> bossEntity;
    FIELDS_OF(Dungeon, maxPoint)
};
}
