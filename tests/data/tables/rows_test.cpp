/*
 * Checks what single table rows work out for themselves: rewards read from a word and a number,
 * expedition conditions, box times, shop products, VIP benefits and notices. The tests run inside
 * a game because some of these results depend on other tables, on the hero's stats or on the
 * chosen language.
 */
#include "data/tables/spec_data_controller.h"
#include "data/tables/table_rewards.h"
#include "stats/role_stat_system.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using Rows = RunningGame;

// Puts a reward into one line, so that a table of cases can compare type, index, count and grade
// at once.
std::string Written(const std::optional<RewardData>& reward) {
    if (!reward) return "none";
    return fmt::format("{} {} x{} grade {}", NameOf(reward->itemType), reward->itemIdx, reward->cnt, reward->grade);
}

void FewRows(GameSpec& spec) {
    spec.spec_cage = {{.id = 1201, .grade = 3}};
    spec.spec_skin = {{.id = 1, .set_id = 1, .grad = 4, .stat_3_set_id = 2}, {.id = 2, .set_id = 2}};
    spec.spec_equipment = {{.id = 42, .group = 5, .grade = 2}};
}

TEST_F(Rows, AWordAndANumberAreAReward) {
    ChangeTables(FewRows);
    // The number changes its meaning with the word. It is a count for vipPoint and for a cage,
    // whose id is part of the word, but an id for a costume. For equipment, 3000 stands for grade
    // 3 while 42 is a row, whose group 5 becomes the index.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"vipPoint", 50, "VipPoint 0 x50 grade 0"},
        {"mateCage1201", 2, "Cage 1201 x2 grade 3"},
        {"costume", 1, "Skin 1 x0 grade 4"},
        {"equipment", 3000, "Eq 3000 x1 grade 3"},
        {"equipment", 42, "Eq 5 x1 grade 2"},
        {"equipment", 6000, "none"},
        {"costume", 0, "none"},
        {"cage", 1, "none"},
        {"", 1, "none"},
    };
    for (auto [word, number, expected] : cases)
        EXPECT_EQ(Written(Utils::GetRewardData(word, number)), expected) << word;

    EXPECT_EQ(tables->GetSkinSpecData(1)->GetSetSpecList().front()->id, 2);
}

TEST_F(Rows, AnExpeditionNamesItsMatesAndItsReward) {
    ChangeTables(FewRows);
    // Here the id has a field of its own. A cage takes its grade 3 from the cage table and not the
    // 4 of this row, which random_mate does use. Equipment does not take over the count of 7.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"cage", 1201, "Cage 1201 x7 grade 3"},
        {"gem", 9, "Jewel 0 x7 grade 0"},
        {"random_mate", 2, "RandomMate 2 x7 grade 4"},
        {"equipment", 42, "Eq 5 x0 grade 2"},
        {"other", 1, "Gold 0 x0 grade 0"},
    };
    for (auto [word, id, expected] : cases) {
        MateTaskSpecData row{.reward_type = word, .reward_id = id, .reward_grade = 4, .reward_count = 7};
        EXPECT_EQ(Written(row.ParseReward().at(0)), expected);
    }

    MateTaskSpecData row{.fairy_grade_1 = 2, .fairy_region_1 = 5, .fairy_region_2 = 9, .fairy_grade_3 = 1};
    // The grade decides whether a condition exists: region 9 has none and is dropped, while grade
    // 1 without a region stays.
    EXPECT_EQ(row.ParseMate(), (std::vector<MateCondition>{{.region = 5, .grade = 2}, {.region = 0, .grade = 1}}));
}

TEST_F(Rows, TheHerosStatsImproveBoxes) {
    CageSpecData box{.id = 2005, .time = 3600, .reward_count = 3}, fixed{.id = 2002, .reward_count = 3};
    main->GetRoleStatSystem().SetCachedValue({.mate_cage_speed = 25, .mate_cage_add_cnt = 1.9f});
    EXPECT_EQ(box.GetTime(), 2700);
    // The bonus of 1.9 is cut to 1 and applies when the caller asks for it; box 2002 keeps its 3
    // even then.
    EXPECT_TRUE(box.GetRerwardCnt(true) == 4 && box.GetRerwardCnt(false) == 3 && fixed.GetRerwardCnt(true) == 3);

    // A speed of 150 percent would leave no time at all, so a tenth of the 3600 seconds remains.
    main->GetRoleStatSystem().SetCachedValue({.mate_cage_speed = 150});
    EXPECT_EQ(box.GetTime(), 360);
}

TEST_F(Rows, EverySpecialPackageHasItsProduct) {
    for (int number = 1; number <= static_cast<int>(SpecialPackageType::GoogleOnlyMate); ++number) {
        auto type = static_cast<SpecialPackageType>(number);
        if (type != SpecialPackageType::Vip12)
            EXPECT_EQ(ShopSpecData::GetPackageType(ShopSpecData::GetPID(type)), type);
    }
    // The older product id still leads to a package type, but that type is sold under the new id.
    // Vip12 has no product of its own, which is why the loop leaves it out.
    EXPECT_EQ(ShopSpecData::GetPID(ShopSpecData::GetPackageType("special_pack_vip_12")), "special_pack_vip_12_new");
    EXPECT_THROW(ShopSpecData::GetPID(SpecialPackageType::Vip12), std::invalid_argument);

    ShopSpecData pack{.item_1 = "gem", .item_cnt_1 = 5, .item_3 = "gold", .item_cnt_3 = 9};
    // The empty second place is skipped in both lists, so ids and counts still match by index.
    EXPECT_EQ(pack.GetItemIdList(), (std::vector<std::string>{"gem", "gold"}));
    EXPECT_EQ(pack.GetItemCntList(), (std::vector{5, 9}));
}

TEST_F(Rows, AVipLevelShowsItsBenefitsAndRewards) {
    VipSpecData level{.id = 4,
                      .reward_1 = "gem",
                      .reward_3 = "gold",
                      .stat_1 = "attack_damage_per",
                      .stat_value_1 = 0.25f,
                      .stat_2 = "hp",
                      .stat_value_2 = 3};
    EXPECT_TRUE(level.GetUiStatKey(1) == "attack_damage_per_vip" && level.GetUiStatKey(2) == "hp");
    // The fraction 0.25 is shown as 25 percent, but the plain hp value stays 3.
    EXPECT_TRUE(level.GetValue1() == 25 && level.GetValue2() == 3);

    auto rewards = level.GetRewardDatas();
    ASSERT_EQ(rewards.size(), 2u);
    // The index is the level times ten plus the place of the reward, so the empty second place
    // leaves a gap: 41, then 43.
    EXPECT_TRUE(rewards[0].etcIdx == 41 && rewards[1].etcIdx == 43);
}

TEST_F(Rows, ANoticeSpeaksThePlayersLanguage) {
    NoteSpecData note{
        .kr_title = "kr", .en_title = "en", .jp_title = "jp", .kr_desc = "KR", .en_desc = "EN", .jp_desc = "JP"};
    constexpr auto french = static_cast<SystemLanguage>(14);
    for (auto [language, expected] :
         {std::pair(SystemLanguage::Korean, "krKR"), {SystemLanguage::Japanese, "jpJP"}, {french, "enEN"}}) {
        FileStore().SetInt("lang", static_cast<int>(language));
        EXPECT_EQ(note.GetTitle() + note.GetDesc(), expected);
    }
}
}
}
