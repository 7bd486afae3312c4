// The balance of the endless stages: how many monsters come, how long a boss waits, and what the hero earns.
#pragma once
#include <cstdint>

#include "battle/wall.h"
#include "rewards/reward_data.h"

namespace Orvane {
struct GrowUpEffect;
}

namespace Orvane::Utils {

constexpr int WAVE_BOSS_INTERVAL = 5;
constexpr int BOSS_GOLD_FACTOR = 10;                   // a boss is worth so many monsters
constexpr Vec2 MAP_SIZE = Wall::Corner;                // half of the battlefield
constexpr int BGM_LIST_IDX[] = {0, 2, 0, 3, 4, 0, 1};  // the piece of music of each land

int GetWaveMonsterCnt(uint64_t stage);
float GetBossMaxTime();         // seconds
Vec2 EndPosCheck(Vec2 endPos);  // the nearest place on the battlefield

uint64_t GetWaveGold(uint64_t stage);                                   // for one monster
uint64_t GetWaveGoldWith(const GrowUpEffect& package, uint64_t stage);  // which has ended
uint64_t GetRebirthStone(uint64_t stageCount);
float GetOfflineStageSec();  // for one stage while nobody plays; at least 1
int GetElitePoint();         // mastery points, spent or not
int GetHeroExp(int exp);     // what so much is worth to the hero: more with the package, nothing at the highest level

// The gems of a new level and its mastery point, for the dialog. The first pays the gems.
std::vector<RewardData> GetLevelUpReward(int64_t level);
std::vector<RewardData> PaidLevelUpReward(int64_t level);
}
