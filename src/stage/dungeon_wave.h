// The run controller of the endless stages. A wave is a number of monsters that rise in groups around the hero, or one
// boss that must fall before its clock runs out.
#pragma once
#include <optional>

#include "dungeons/dungeon.h"
#include "engine/time/tween.h"
#include "rewards/reward_data.h"

namespace Orvane {

class Entity;

class DungeonWave : public Dungeon {
public:
    static Ref<DungeonWave> Instance() { return _instance; }
    static bool
    IsBossWave();  // the current stage: a boss stage, or the end of a piece of the map that is not passed yet

    // Pays and shows what the king at the end of a piece of the world map gives. The caller has seen that it is due.
    static void ClaimBossWaveReward(int id, int wave, std::vector<RewardData> rewardDatas);

    Task<> Init() override;
    void Stop() override;
    bool IsBossComing() const { return play && isBoss && !_bossTimer; }
    bool IsTalkComing() const;                                  // as that boss lands
    bool IsBossFighting() const { return play && _bossTimer; }  // against the clock
    void AddBossTimer(float timer);                             // so many seconds more
    static void CountKingAsMet();                               // once he has spoken

    // The wave chooses for itself. Only a developer names a prefab or a number.
    void SummonMonster(const std::string& forcedName = "", std::optional<int> forcedCount = {});  // one group
    void SummonBoss(const std::string& forcedName = "");

    bool isBoss = false;
    int killCount = 0;
    int summonCnt = 0;     // monsters so far
    int maxSummonCnt = 0;  // kills that clear the wave

protected:
    void OnCreated() override { _instance = this; }

private:
    void OnFrame() override;
    void TechniqueCreate();
    void UpdateBossTimer();
    void UpdateSummon();

    void RaiseMonster(Vec2 position, const std::string& forcedName);
    void RaiseBoss(const std::string& kingName, float waited = 0);

    void CallBackDeathEenemy(Entity& entity);
    void ShowKillsLeft() const;
    void ClearWave();

    static inline Ref<DungeonWave> _instance;
    std::optional<float> summonTime;  // seconds since the last group; none once the boss is summoned
    float summonCoolTime = 0;         // seconds from it to the next
    std::optional<float> _bossTimer;  // seconds used of the boss's time; none until it stands on the field
    float _elapsed = 0;               // seconds since then, whatever time was added
    std::vector<Tween> _risings;      // of what is summoned and not there yet
    Lease<Entity> _hiddenBoss;
    FIELDS_OF(Dungeon)
};
}
