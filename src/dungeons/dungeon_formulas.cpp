#include "dungeon_formulas.h"

#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"
#include "stats/bonuses.h"

namespace Orvane {
using enum RelicEffect;

float Utils::GetMasterBossMaxTime() { return float(SpecDataController::GetOptionValue("MASTER_BOSS_TIMER")); }

int Utils::GetDungeonFreeCnt(SideDungeon dungeon) {
    static constexpr const char* options[] = {"GOLD_DUNGEON_FREE_ENTER_COUNT", "JEWEL_DUNGEON_FREE_ENTER_COUNT",
                                              "EQUIPMENT_DUNGEON_FREE_ENTER_COUNT", "SCROLL_DUNGEON_FREE_ENTER_COUNT"};
    return size_t(dungeon) < std::size(options) ? SpecDataController::GetOptionValue(options[size_t(dungeon)]) : 0;
}

int Utils::GetDungeonGoldReward(int diff) { return 30'000 * (diff + 1); }

uint64_t Utils::GetDungeonGold(uint64_t addGold) {
    float figure = PlayerDataController::Instance()->GetPlayerData().GoldFigure;
    return ToWhole<uint64_t>(float(addGold) * (1 + .01f * Relic(GoldDungeonGoldPer)) * figure);
}

int Utils::GetStoneDungeonReward(int diff) {
    static constexpr int gems[GEM_DUNGEON_SIZE] = {30, 40, 50, 60, 70, 80, 90, 100, 110, 120, 130, 135, 140, 145, 150};
    int plain = diff >= 0 && diff < GEM_DUNGEON_SIZE ? gems[diff] : 0;
    return plain + ToWhole<int>(Relic(JewelDungeonGems));
}

uint64_t Utils::GetEnhanceScroll(uint64_t diff) {
    return ToWhole<uint64_t>(float(5 * diff + 5) * (1 + .01f * Relic(RelicDungeonStonePer))) +
           ToWhole<uint64_t>(Relic(RelicDungeonStone));
}
}
