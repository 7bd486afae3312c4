/*
 * Checks the records kept for side dungeons: the rolled floors of the enhance dungeon, the waiting
 * time for entries, the master dungeon's level for each weapon class and the cleared difficulties.
 * Each test writes to the data of a freshly played game and reads the result through the player or
 * Utils. Where a number depends on tables, the test replaces the rows first.
 */
#include "data/save/dungeons/dungeon_time.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct DungeonRecords : RunningGame {
    DungeonRecords() { Play(); }
};

TEST_F(DungeonRecords, FloorsAreRolledOnce) {
    auto& floors = player->GetEnhanceDungeonDataSet();
    // Asking for index 2 also creates floors 0 and 1, hence three floors. Asking again returns the
    // same object, so a roll is kept until ResetData.
    auto third = floors.GetEnhanceDungeonData(2);
    EXPECT_TRUE(third->idx == 2 && floors.dungeonDatas[1]->idx == 1);
    EXPECT_EQ(floors.GetEnhanceDungeonData(2), third);
    EXPECT_EQ(floors.dungeonDatas.size(), 3u);
    std::set<int> weapons, buffs;
    // The rolls are random, so the sets gather what was seen. After 300 rolls a value that can
    // come up is practically certain to have done so, and one outside the range would show as an
    // extra member.
    for (int roll = 0; roll < 300; ++roll) {
        third->ResetData();
        EXPECT_NE(third->weapon1, third->weapon2);
        EXPECT_EQ((std::set{third->buff1, third->buff2, third->buff3}).size(), 3u);
        weapons.insert({third->weapon1, third->weapon2});
        buffs.insert({third->buff1, third->buff2, third->buff3});
    }
    EXPECT_EQ(weapons, (std::set{1, 2, 3, 4}));
    EXPECT_EQ(buffs, (std::set{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
}

TEST_F(DungeonRecords, RelicsAndMasteryBringEntriesSooner) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_relics = {{.id = 1, .stats_1 = 86, .n_value_1 = 10, .grade = 1}};
        spec.spec_elite = {{.id = 108, .value = 5}};
        for (auto* key : {"GOLD_DUNGEON_TOKEN_INTERVAL_SEC", "JEWEL_DUNGEON_TOKEN_INTERVAL_SEC"})
            spec.spec_option.push_back({0, key, 3600});
    });
    player->GetRelicsDataSet().CreateRandomRelic();
    player->GetEliteDataSet().GetEliteData(108)->lv = 1;
    // The values count as minutes: 3600 - 10 * 60 for the relic - 5 * 60 for the mastery = 2700.
    // The relic's stat is for gold only, so jewels get 3600 - 300 = 3300.
    EXPECT_EQ(Utils::GetDungeonTime("GOLD_DUNGEON_TOKEN_INTERVAL_SEC"), 2700);
    EXPECT_EQ(Utils::GetDungeonTime("JEWEL_DUNGEON_TOKEN_INTERVAL_SEC"), 3300);
}

TEST_F(DungeonRecords, TheBestRecordOfAClassCounts) {
    auto& master = player->GetDungeonMasterDataSet();
    for (int cleared : {3, 5})
        master._masterDungeons.push_back(std::make_shared<DungeonMasterData>(DungeonMasterData{cleared, 2}));
    // Init keeps both records of class 2 and adds the two that are missing, which makes four. The
    // higher of the duplicates, 5, is the one that is read.
    Data().Init();
    EXPECT_EQ(master._masterDungeons.size(), 4u);
    EXPECT_EQ(master.GetDungeonDataByWeaponClass(2)->clearedLevel, 5);
    // From 5, twenty clears would reach 25, but the level stops at 15. A class without a record
    // throws instead of getting one.
    for (int clear = 0; clear < 20; ++clear) master.DungeonClearLevelUp(2);
    EXPECT_EQ(master.GetDungeonDataByWeaponClass(2)->clearedLevel, 15);
    EXPECT_THROW(master.DungeonClearLevelUp(7), std::out_of_range);

    player->SetClearDiff(SideDungeon::Gold, 4);
    player->SetClearDiff(SideDungeon::Scroll, 9);
    EXPECT_TRUE(player->IsNewDiff(SideDungeon::Gold) && !player->IsNewDiff(SideDungeon::Scroll));
}
}
}
