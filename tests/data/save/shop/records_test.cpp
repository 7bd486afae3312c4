/*
 * Checks what the shop keeps in the save: VIP points, season pass, time packs, card packs, grow-up
 * package and daily reward. The tests share a fixture with a running game, set the table rows and
 * options that a case depends on, and then call the records directly. Results are read from stored
 * fields and from the list of local mails, so the numbers below can be worked out by hand.
 */
#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct ShopRecords : RunningGame {
    ShopRecords() { Play(); }
};

using namespace std::chrono_literals;

// Points given before stage 5 go into the sum alone and are not turned into levels later. Of the
// next 35, 10 and 20 pay for two levels and 5 are left.
TEST_F(ShopRecords, VipPointsBecomeLevels) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_vip = {{.condition_1 = 10}, {.condition_1 = 20}, {.condition_1 = 30}};
        spec.spec_option.push_back({0, "SEASONPASS_OPEN_STAGE", 5});
    });
    auto& vip = player->GetVipInfo();
    vip.AddPoint(100);
    EXPECT_EQ(vip._obscuredVip, 0);  // too early: counted, but no more
    player->SetStage(5);
    vip.AddPoint(35);
    EXPECT_TRUE(vip._obscuredVip == 2 && vip._obscuredPoint == 5 && vip._accumulatedPoint == 135);
    vip.AddPoint(7);
    EXPECT_TRUE(vip._obscuredPoint == 5 && vip._accumulatedPoint == 142);

    vip._accumulatedPoint = 0;  // a save from before it was counted
    // The sum is rebuilt from the level: 10 + 20 for level 2, without the 5 points left over.
    vip.InitAccumulated();
    EXPECT_EQ(vip._accumulatedPoint, 30);
}

TEST_F(ShopRecords, TheSeasonPassEndsInAChest) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_season_pass.clear();
        for (int condition : {100, 200, 300}) spec.spec_season_pass.push_back({.sorting = 1, .condition = condition});
        for (auto& [key, value] : std::map<std::string, int>{{"SEASONPASS_OPEN_STAGE", 1},
                                                             {"SEASON_PASS_JEWEL_NEED_EXP", 500},
                                                             {"SEASON_PASS_JEWEL_REWARD_AMOUNT", 30},
                                                             {"SEASON_PASS_JEWEL_CHEST_MAX_LEVEL", 3}})
            spec.spec_option.push_back({0, key, value});
    });
    auto& pass = player->GetSeasonPassInfo();
    auto add = [&](int points) {
        pass.AddCnt(points, eSeasonTaskType::Gem, points);
        return std::tuple(pass._obscuredStep, pass._jewelStep, pass._obscuredCnt, pass._jewelChest);
    };
    EXPECT_EQ(pass.GetSeasonPassSpecCnt(), 3);
    // A negative step has to count as 0. Then 250 pays 100 and leaves 150; with 200 more, 350 pays
    // 200 and leaves 150; with 1350 more, 1500 pays 300 and the other 1200 fill two jewel steps of
    // 500 at 30 jewels each, leaving 200.
    pass._obscuredStep = -2;  // of a damaged save
    EXPECT_EQ(add(250), std::tuple(1, 0, 150, 0));
    EXPECT_EQ(add(200), std::tuple(2, 0, 150, 0));
    EXPECT_EQ(add(1350), std::tuple(3, 2, 200, 60));
    EXPECT_EQ(add(400), std::tuple(3, 3, 100, 90));
    EXPECT_EQ(add(400), std::tuple(3, 3, 100, 90));  // full

    size_t mails = Data().localPostList.size();
    pass._obscuredPayed = 1;
    pass.ResetSeason(2);
    EXPECT_EQ(Data().localPostList.back().item_count, 90);
    EXPECT_TRUE(pass._lastSeason == 2 && pass._jewelChest == 0 && pass.Step() == 0);
    // The reset before this one also ended the payment, so this chest goes without a mail.
    pass._jewelChest = 50;
    pass.ResetSeason(3);  // never paid
    EXPECT_EQ(Data().localPostList.size(), mails + 1);

    // The lookup counts from zero and also writes the step: index 7 lies past the three rows,
    // yields the last one and moves the step to 3. It must run before the field is compared.
    EXPECT_TRUE(pass.GetSeasonPassSpecData(1)->condition == 200 && pass._obscuredStep == 0);
    EXPECT_TRUE(pass.GetSeasonPassSpecData(7)->condition == 300 && pass._obscuredStep == 3);
}

TEST_F(ShopRecords, WhatWaitsOnABoughtPassComesByMailOnce) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_season_pass.clear();
        for (auto [word, free, payed] : {std::tuple("gem", 10, 20),
                                         {"mateCage1299", 1, 2},
                                         {"equipment", 4000, 5000},
                                         {"gem", 100, 200},
                                         {"gem", 1000, 2000}})
            spec.spec_season_pass.push_back({.sorting = 1,
                                             .condition = 100,
                                             .free_reward = word,
                                             .free_reward_cnt = free,
                                             .payed_reward = word,
                                             .payed_reward_cnt = payed});
    });
    auto& pass = player->GetSeasonPassInfo();
    auto endWith = [&](int isBought) {
        Data().localPostList.clear();
        pass = {
            ._freeRewarded = {0}, ._obscuredStep = 3, ._obscuredPayed = isBought, ._lastSeason = 1, ._jewelChest = 5};
        for (int season : {2, 1, 2}) pass.ResetSeason(season);  // by a clock that ran ahead, too

        std::vector<std::tuple<std::string, int, int>> mails;
        for (const auto& mail : Data().localPostList)
            mails.emplace_back(mail.item_type, mail.item_idx, mail.item_count);
        return mails;
    };
    // Step 3 reaches rows 0 to 3, and the free reward of row 0 was already taken. Gems are summed
    // in one mail: 100 free, 20 + 200 paid and 5 from the chest. Equipment keeps one mail for each
    // number, with its thousands as the count.
    EXPECT_EQ(endWith(/*isBought=*/1),
              (std::vector<std::tuple<std::string, int, int>>{
                  {"gem", 0, 325}, {"mateCage1299", 1299, 3}, {"equipment", 4000, 4}, {"equipment", 5000, 5}}));
    EXPECT_TRUE(endWith(/*isBought=*/0).empty());
}

TEST_F(ShopRecords, TimePacksChangeTogether) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_shop = {{.id = 90, .live = 1, .product_type = "timePack", .item_1 = "costume"},
                          {.id = 91, .live = 1, .product_type = "timePack", .item_1 = "costume"},
                          {.id = 92, .live = 1, .product_type = "timePack", .item_1 = "gem"},
                          {.id = 93, .live = 0, .product_type = "timePack", .item_1 = "gem"}};
        spec.spec_option.push_back({0, "SHOP_PACK_TIMER", 60});
    });
    auto& shop = player->GetShopProduct();
    EXPECT_EQ(shop._randPackId1, tables->GetOptionValue("SHOP_FIRST_PACK1"));
    for (int round = 0; round < 20; ++round) {
        shop.ResetPackTime();
        // 92 is the one live pack without a costume, so it must fill exactly one of the two
        // places.
        EXPECT_TRUE((shop._randPackId1 == 92) != (shop._randPackId2 == 92));  // never two costumes
    }
    // The new 60 seconds run from 09:00:00, not from the old end, which would give 09:00:59.
    shop._randPackEndTime = "2026/01/05 08:59:59";
    EXPECT_EQ(shop.GetRandPackEndTime(true), Utils::ConvertStringToDateTime("2026/01/05 09:01:00"));
}

TEST_F(ShopRecords, CardPacksMailEveryDayUntilTheyEnd) {
    ChangeTables([](GameSpec& spec) { spec.spec_shop = {{.id = 66, .item_cnt_1 = 40}}; });
    auto& record = player->GetGamePlayData();
    auto mails = [&] {
        return std::ranges::count(Data().localPostList, "card_daily_pack_reward_2", &ResPacketGetPostData::message);
    };
    auto start = [&](int daysAgo) {  // bought then, and not opened since
        Data().localPostList.clear();
        DateTime bought = Timer::Time() - std::chrono::days(daysAgo);
        record.SetCardDailyPackStart(1, bought, bought + std::chrono::days(29));
        EXPECT_EQ(mails(), 1);
        EXPECT_EQ(record.GetRemainedDays(1), 29);
        record.UpdateCardDailyPack();
        return mails();
    };
    // One mail comes with the purchase and one for each day since, so 3 days make 4. After 100
    // days it stops at 1 + 29.
    EXPECT_EQ(start(0), 1);
    EXPECT_EQ(start(3), 4);
    EXPECT_EQ(start(100), 30);
    EXPECT_FALSE(record.CardDailyPackageInUse(1));
}

TEST_F(ShopRecords, TheGrowUpPackageEndsByItself) {
    SetOptions({{"GROW_UP_PACK_GOLD_INCREASE_NORMAL", 50}, {"GROW_UP_PACK_EXP_INCREASE_NORMAL", 100}});
    auto& record = player->GetGamePlayData();
    record.SetGrowUpPackageTime(Timer::Time() + 2s);
    EXPECT_TRUE(Data().GoldFigure == 1.5f && Data().ExpFigure == 2);
    record.AddGrowUpPackageTime(2);
    // The end has moved from 2 to 4 seconds, so a check at 3 must leave the bonus on. At 12 it is
    // gone without another check.
    loop.Advance(3);
    record.CheckGrowUpPackageTime();
    EXPECT_EQ(Data().GoldFigure, 1.5f);
    loop.Advance(9);
    EXPECT_TRUE(Data().GoldFigure == 1 && record.growUpPackageStr.empty());
}

TEST_F(ShopRecords, TheDailyRewardKnowsItsStreak) {
    auto& reward = Data().dailyReward;
    // Dates are compared in full: the third has yesterday's day number and the fourth today's day
    // and month, yet both start the streak again. The reward step goes on regardless.
    for (auto [last, streak] :
         {std::pair("", 1), {"2026/01/04 23:59:59", 2}, {"2025/12/04 09:00:00", 1}, {"2025/01/05 09:00:00", 1}}) {
        reward._rewardEndTime = last;
        ASSERT_TRUE(reward.IsReward()) << last;
        reward.UpdateLastReceivedTime();
        EXPECT_FALSE(reward.IsReward());
        EXPECT_EQ(reward._successionDays, streak) << last;
    }
    EXPECT_EQ(reward._rewardStep, 4);
}
}
}
