// The balance of the side dungeons: their levels, clocks, free entries and rewards. `diff` is a level, from 0.
#pragma once
#include <cstdint>

namespace Orvane {

enum class SideDungeon;

namespace Utils {
constexpr int GOLD_DUNGEON_SIZE = 15, GEM_DUNGEON_SIZE = 15, EQ_DUNGEON_SIZE = 30;
constexpr int EQ_DUNGEON_DICE_START = 15;  // the first level that also pays dice

// The power that is recommended for each level: of the gold, the jewel and the equipment dungeon.
constexpr uint64_t DUNGEON_1_ROLE_FORCE[GOLD_DUNGEON_SIZE] = {10'000,    20'000,    50'000,    120'000,   450'000,
                                                              700'000,   1'000'000, 1'500'000, 2'500'000, 3'150'000,
                                                              3'950'000, 4'600'000, 5'400'000, 6'375'000, 7'500'000};
constexpr uint64_t DUNGEON_2_ROLE_FORCE[GEM_DUNGEON_SIZE] = {20'000,    45'000,    120'000,   250'000,   495'000,
                                                             800'000,   1'200'000, 1'650'000, 2'750'000, 3'500'000,
                                                             4'300'000, 5'000'000, 5'950'000, 7'000'000, 8'000'000};
constexpr uint64_t DUNGEON_3_ROLE_FORCE[EQ_DUNGEON_SIZE] = {
    22'000,      49'500,      132'000,     275'000,     544'500,     880'000,     1'320'000,   1'815'000,
    3'025'000,   3'850'000,   4'730'000,   5'500'000,   6'545'000,   7'700'000,   8'500'000,   13'000'000,
    18'000'000,  25'000'000,  35'500'000,  50'000'000,  81'000'000,  125'000'000, 185'000'000, 265'500'000,
    340'500'000, 400'000'000, 480'000'000, 530'000'000, 610'000'000, 700'000'000};

float GetMasterBossMaxTime();  // seconds
constexpr float GetEquipmentDungeonBossMaxTime() { return 60; }
int GetDungeonFreeCnt(SideDungeon dungeon);  // entries a day

int GetDungeonGoldReward(int diff);         // the most that a run can collect
uint64_t GetDungeonGold(uint64_t addGold);  // what is paid for the gold that was collected
int GetStoneDungeonReward(int diff);        // gems
uint64_t GetEnhanceScroll(uint64_t diff);
}
}
