/*
 * Checks the game tables on their own, without a running game: what a document must contain, and
 * what each lookup returns for a key that is present, missing or past the end. Load completes a
 * partial document and passes it through the three steps of loading, which are the rows, the texts
 * and then the indexes. The cases after it mostly compare row ids, since the lookups hand out
 * pointers to rows or ranges of such pointers.
 */
#include "data/tables/game_tables.h"
#include "data/tables/spec_data_controller.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "support/allocations.h"

namespace Orvane {
namespace {
// Tables with only the rows that a test is about; the others get one row each, because a document needs them all.
void Load(GameTables& tables, GameSpec spec) {
    // The spec is a copy, so a caller can load the same one again after a change. Texts are left
    // empty here because they travel on their own, and they must be moved out before the rest of
    // the spec is moved away.
    FieldAccess::Walk<GameSpec>(spec, [](std::string_view name, auto& table) {
        if (table.empty() && name != "spec_localizing") table.emplace_back();
    });
    auto texts = std::move(spec.spec_localizing);
    // A failure here leaves Load but not the test that called it.
    ASSERT_TRUE(tables.SetSpecData(std::move(spec)));
    tables.SetLanguageData(std::move(texts));
    tables.BuildIndexes();
}

template <class Row> std::vector<int> Ids(GameTables::Rows<Row> rows) {
    std::vector<int> ids;
    for (auto row : rows) ids.push_back(row->id);
    return ids;
}

using IdList = std::vector<int>;

TEST(GameTables, AnIncompleteDocumentIsRefused) {
    KeptLog log;
    GameTables tables;
    Load(tables, {.spec_vip = {{.id = 7}}});
    GameSpec withoutSmithy = tables.Spec();
    withoutSmithy.spec_smithy.clear();
    // One empty table is enough to refuse the whole document, and the tables loaded before stay in
    // use. VIP rows are found by position, so level 1 is the row with id 7.
    ASSERT_FALSE(tables.SetSpecData(withoutSmithy));
    ASSERT_TRUE(log.Has("Spec data is invalid!"));
    ASSERT_EQ(tables.GetVipSpecData(1)->id, 7);
}

TEST(GameTables, OptionsHaveDefaultsAndTheLastRowWins) {
    KeptLog log;
    GameTables tables;
    ASSERT_EQ(tables.GetOptionValue("PET_QUEST_DAILY_RESET_MAX"), 3);
    // An option with neither row nor default reads as 0 and is reported once, however often it is
    // asked for.
    ASSERT_EQ(tables.GetOptionValue("WORLD_MAP_SIZE"), 0);
    ASSERT_EQ(tables.GetOptionValue("WORLD_MAP_SIZE"), 0);
    ASSERT_EQ(log.Lines(LogLevel::Error).size(), 1u);
    Load(tables, {.spec_option = {{1, "PET_QUEST_DAILY_RESET_MAX", 1}, {2, "PET_QUEST_DAILY_RESET_MAX", -5}}});
    // The default 3 yields to a row even when its value is negative, while options without a row
    // keep their defaults.
    ASSERT_EQ(tables.GetOptionValue("PET_QUEST_DAILY_RESET_MAX"), -5);
    ASSERT_EQ(tables.GetOptionValue("MASTER_HONEY_COMB_HP_PER"), 50);
}

TEST(GameTables, ALookUpAllocatesNothing) {
    GameTables tables;
    Load(tables, {.spec_equipment = {{.id = 7}}});
    long before = CountAllocations();
    // The results are stored first and checked after the second count, so that the checks cannot
    // add allocations of their own. The skin lookup with zeros finds the default row that Load put
    // into the empty table.
    const void* found[] = {tables.GetEquipmentSpecData(7), tables.GetMonsterCardOptions("").data(),
                           tables.GetSkinSpecDatas(0, 0).data(), tables.GetVipSpecData(1)};
    int option = tables.GetOptionValue("MASTER_HONEY_COMB_HP_PER");
    EXPECT_EQ(CountAllocations(), before);
    for (auto row : found) EXPECT_TRUE(row);
    EXPECT_EQ(option, 50);
}

TEST(GameTables, TextsComeInTheChosenLanguage) {
    GameTables tables;
    Load(tables, {.spec_localizing = {{.key = "title", .en = "First", .kr = "K"},
                                      {.key = "title", .en = "Second"},
                                      {.key = "empty", .de = "D"}}});
    using enum SystemLanguage;
    const SystemLanguage french{14};

    struct Case {
        const char* key;
        SystemLanguage language;
        const char* text;
    };

    // The first row of a key wins, and language 14 gets the English text. A missing German text
    // comes back empty although there is an English one, but a missing English text or an unknown
    // key gives the key itself.
    for (auto [key, language, text] : {Case{"title", English, "First"},
                                       {"title", french, "First"},
                                       {"title", Korean, "K"},
                                       {"title", German, ""},
                                       {"empty", English, "empty"},
                                       {"empty", German, "D"},
                                       {"nothing", German, "nothing"}})
        ASSERT_EQ(tables.GetText(key, language), text) << key << " " << int(language);
}

TEST(GameTables, RowsAreGroupedInTheOrderOfTheTable) {
    GameTables tables;
    Load(tables, {.spec_equipment = {{.id = 1, .group = 7, .grade = 3, .eq_type = 2, .eq_class = 1},
                                     {.id = 2, .group = 3, .grade = 3, .eq_type = 2},
                                     {.id = 3, .group = 7, .grade = 4, .eq_type = 2}}});
    ASSERT_EQ(Ids(tables.EquipmentSpecDataDictionary(7)), (IdList{1, 3}));
    // A class of -1 matches every class, so row 2 with class 0 counts too. Row 3 drops out by its
    // grade.
    ASSERT_EQ(Ids(tables.GetEquipmentSpecDatas(2, 3, -1)), (IdList{1, 2}));
    ASSERT_EQ(Ids(tables.GetEquipmentSpecDatas(2, 3, 1)), (IdList{1}));
    ASSERT_TRUE(tables.EquipmentSpecDataDictionary(5).empty());
    ASSERT_EQ(tables.GetEquipmentSpecData(4), nullptr);
}

TEST(GameTables, BeyondTheTable) {
    KeptLog log;
    GameTables tables;
    Load(tables, {.spec_relics = {{.id = 1}},
                  .spec_wave_reward = {{.id = 1, .wave = 10}, {.id = 2, .wave = 20}, {.id = 3, .wave = 30}},
                  .spec_wave = {{1, 1, 5, 5}},
                  .spec_season_pass = {{.id = 1, .sorting = 1}, {.id = 2, .sorting = 4}},
                  .spec_vip = {{.id = 1}, {.id = 2}}});
    // A wave gets the first row that is not below it, so 15 gets 20, and past the end the last row
    // stays. The lookup for the previous row differs there: it returns null both before the first
    // row and past the last.
    ASSERT_EQ(tables.GetWaveReward(15)->wave, 20);
    ASSERT_EQ(tables.GetWaveReward(20)->wave, 20);
    ASSERT_EQ(tables.GetWaveReward(31)->wave, 30);
    ASSERT_EQ(tables.GetWaveRewardPrev(15)->wave, 10);
    ASSERT_EQ(tables.GetWaveRewardPrev(5), nullptr);
    ASSERT_EQ(tables.GetWaveRewardPrev(31), nullptr);
    ASSERT_EQ(tables.GetWaveSpecData(1).hp, 5);
    // Wave 101 has no row and follows a formula instead: 350 * 101 + 950 = 36300.
    ASSERT_EQ(tables.GetWaveSpecData(101).hp, 350 * 101 + 950);
    ASSERT_EQ(tables.GetVipSpecData(9)->id, 2);
    ASSERT_EQ(tables.GetVipSpecData(0), nullptr);
    // Season 6 lies past the highest sorting and takes the rows of sorting 4. Season 2 falls in
    // the gap between 1 and 4 and gets nothing.
    ASSERT_EQ(Ids(tables.GetSeasonPassSpecDatas(6)), (IdList{2}));
    ASSERT_TRUE(tables.GetSeasonPassSpecDatas(2).empty());
    ASSERT_EQ(tables.GetRelicSpecData(0), nullptr);
    ASSERT_TRUE(log.Has("relic id : 0"));
}

TEST(GameTables, MonsterCardsHaveOneRowForEachForm) {
    KeptLog log;
    GameTables tables;
    GameSpec spec{.spec_monster_card = {{.id = 1, .monster_type = 12, .grade = 3, .star = 1},
                                        {.id = 2, .monster_type = 12, .grade = 3, .star = 2}}};
    Load(tables, spec);
    // The key joins type, grade and star, so a key without the star finds nothing and is logged.
    ASSERT_EQ(tables.GetMonsterCardSpecData("12_3_2")->id, 2);
    ASSERT_EQ(tables.GetMonsterCardSpecData("12_3"), nullptr);
    ASSERT_TRUE(log.Has("spec not exist : 12_3"));
    ASSERT_EQ(Ids(tables.MonsterCardSpecDataDictionary(3)), (IdList{1}));
    // Now both rows have the key 12_3_1, and loading has to throw rather than drop one of them.
    spec.spec_monster_card[1].star = 1;
    ASSERT_THROW(Load(tables, spec), std::runtime_error);
}

TEST(GameTables, CloverCountsSlotsFromZero) {
    GameTables tables;
    Load(tables, {.spec_clover = {{1, 1, 1, 0, "hp", 1},
                                  {2, 1, 2, 100, "hp", 2},
                                  {3, 5, 1, 0, "game_speed", 1.5f},
                                  {4, 5, 2, 50, "game_speed", 1.5f},
                                  {5, 5, 3, 90, "game_speed", 2}}});
    // At 99 points the next row is the one that needs 100, and the current row is still the first.
    // At 100 there is no further row, hence null.
    ASSERT_EQ(tables.GetCloverNeedExp(CloverSlot::Attack, 99)->id, 2);
    ASSERT_EQ(tables.GetCloverNeedExp(CloverSlot::Attack, 100), nullptr);
    ASSERT_EQ(tables.GetExpToCloverSpecData(CloverSlot::Attack, 99)->id, 1);
    ASSERT_EQ(tables.GetCloverSpecData(CloverSlot::GameSpeed, 3)->id, 5);
    // The call returns true when the list has changed. Levels 1 and 2 share the speed 1.5, which
    // is listed once, and level 3 is not reached.
    ASSERT_FALSE(tables.LoadGameSpeedList(0));
    ASSERT_TRUE(tables.LoadGameSpeedList(2));
    ASSERT_FALSE(tables.LoadGameSpeedList(2));
    ASSERT_EQ(tables.GameSpeedList(), std::vector<float>{1.5f});
}

TEST(GameTables, OffersAreThoseOnSaleAndNotYetSeen) {
    GameTables tables;
    Load(tables, {.spec_shop = {{.id = 33, .live = 1, .product_type = "timePack"},
                                {.id = 2, .live = 0, .product_type = "timePack"},
                                {.id = 3, .live = 1, .product_type = "timePack"},
                                {.id = 4, .live = 1, .product_type = "timePack"},
                                {.id = 5, .live = 1, .product_type = "gem", .item_1 = "stage"}}});
    auto offers = [&](bool isMatePackTurn) {
        return tables.GetShopTimeProductSpecData("timePack", 4, 0, 0, 0, isMatePackTurn).size();
    };
    // Row 2 is not on sale and row 4 was already seen, which leaves 33 and 3. One of these two
    // waits for the turn of the mate pack.
    ASSERT_EQ(offers(false), 1u);
    ASSERT_EQ(offers(true), 2u);
    ASSERT_EQ(tables.gemSpecialPackageList.size(), 1u);
}
}
}
