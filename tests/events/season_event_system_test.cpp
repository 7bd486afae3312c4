/*
 * Tests the season event's rules without its screens: when it begins and ends, its daily quests,
 * packages and mileage, the dice board and the costume exchange. Each test calls Begin, which
 * prepares the tables, the player's record and the event system in that order. Time passes through
 * Sleep, and the results are read from the record or from the notifications that the system
 * lights.
 */
#include "events/season_event_system.h"
#include "data/save/player_data.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "events/dice_board.h"
#include "events/season_exchange.h"
#include "events/season_packages.h"
#include "missions/task_system.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;

class SeasonEvent : public RunningGame {
protected:
    // The tables have to be changed before Play, and the record is set up before the system that
    // works on it. This is no SetUp, so that each test can bring its own change.
    void Begin(const std::function<void(GameSpec&)>& change = [](GameSpec&) {}) {
        ChangeTables(change);
        Play();
        Record().InitializeData();
        fair.InitializeSystem();
    }

    SeasonEvents& Record() { return player->GetSeasonEventData(); }

    SeasonEventData& Spring() { return *Record().spring; }

    bool AreQuestsLit() const { return main->GetNotification(NotificationPath::SeasonEventQuests)->Value(); }

    // The whole time passes in a single frame, then the system is updated by hand. A sleep of 0
    // seconds therefore only runs its checks.
    void Sleep(std::chrono::seconds time) {
        loop.Frame(double(time.count()));
        fair.UpdateSystem();
    }

    SeasonEventSystem& fair = MainController::EventSystem();
};

TEST_F(SeasonEvent, BeginsEmptyAndTakesNothingAfterItsEnd) {
    Begin([](GameSpec& spec) {
        // The event lasts exactly one day and begins after the test's clock, so one sleep of 24
        // hours leads into it and the next one out.
        spec.spec_season_event[0].start_date = "2026/01/06 00:00:00";
        spec.spec_season_event[0].end_date = "2026/01/07 00:00:00";
    });
    // Left over from before the event; the beginning has to wipe it and put the token on tile 1.
    Spring().eventCoin = 9;
    EXPECT_EQ(Record().id, 0);

    Sleep(24h);
    EXPECT_EQ(std::tuple(Record().id, Spring().boardIdx, Spring().eventCoin), std::tuple(1, 1u, 0u));
    Record().AddEventCoin(5);
    // Six of five coins are refused and take nothing, so 3 are left after the 2 below.
    EXPECT_FALSE(Record().UseEventCoin(6));
    EXPECT_TRUE(Record().UseEventCoin(2));

    Sleep(24h);
    EXPECT_EQ(Record().id, 0);
    // The 3 coins are still in the record, but without a running event they cannot be spent.
    EXPECT_FALSE(Record().UseEventCoin(1));
    EXPECT_EQ(Spring().eventCoin, 3u);
}

TEST_F(SeasonEvent, AClockBeforeItsBeginningTakesNothing) {
    Begin();
    Record().AddEventCoin(5);
    // An hour ahead of the present, as if the clock had been set back. The check must not take
    // this for an end or a new beginning and wipe the coins.
    auto begin = std::exchange(Spring().startDate, Timer::Time() + 1h);
    SeasonEventSystem::CheckSeasonEvent();
    // A package cannot be paid out while no event is running, and it says so by throwing.
    EXPECT_THROW(SeasonPackages::Grant(*tables->GetShoptSpecData("season_package_1")), std::runtime_error);

    Spring().startDate = begin;
    SeasonEventSystem::CheckSeasonEvent();
    EXPECT_EQ(Record().GetCoin(), 5u);
}

TEST_F(SeasonEvent, AQuestPaysOnceADay) {
    Begin();
    SeasonEventTask& kills = *Spring().tasks.at(1);

    for (uint32_t day = 1; day <= 2; ++day) {
        // One short of the 200 that the quest asks for. On the second day this also shows that the
        // count began again at zero.
        fair.OnNormalMonsterKillCountAdded.Raise(199);
        SeasonEventSystem::ProcessReward(kills);
        EXPECT_FALSE(kills.completed);

        fair.OnNormalMonsterKillCountAdded.Raise(1);
        EXPECT_TRUE(AreQuestsLit());
        // Claimed twice, paid once: 3 dice on the first day and 6 in all on the second.
        SeasonEventSystem::ProcessReward(kills);
        SeasonEventSystem::ProcessReward(kills);
        EXPECT_EQ(Record().GetDice(), 3 * day);

        // Finishes another quest and leaves it unclaimed, so its light has to go out with the new
        // day.
        fair.OnBeastKillCountAdded.Raise(30);
        Sleep(24h);
        EXPECT_FALSE(AreQuestsLit()) << "what was not claimed is gone at midnight";
    }
}

TEST_F(SeasonEvent, PackagesTellOfTheFreeOneAndOfAFullGauge) {
    Begin();
    auto isLit = [&] { return main->GetNotification(NotificationPath::SeasonEventPackage)->Value(); };
    // The free package is 60 seconds away. After 59 only the full mileage gauge lights the sign,
    // and claiming it puts the sign out at once; after 61 the package itself lights it.
    player->GetShopProduct().ResetAdEventProductTime(60);
    Sleep(59s);
    EXPECT_FALSE(isLit());
    player->AddEventMileage(SeasonPackages::MileageTarget());
    Sleep(0s);
    EXPECT_TRUE(isLit());
    SeasonPackages::ClaimMileage();
    EXPECT_FALSE(isLit());
    Sleep(2s);
    EXPECT_TRUE(isLit());
}

TEST_F(SeasonEvent, QuestsCountTheClaimsOfTasks) {
    Begin([](GameSpec& spec) {
        spec.spec_season_event_task[0].task_type = "daily_task_complete_count";
        spec.spec_season_event_task[1].task_type = "weekly_task_complete_count";
    });
    TaskSystem& tasks = main->GetTaskSystem();
    tasks.InitializeSystem();

    for (auto task : {player->GetDailyTaskAll()[0], player->GetDailyTaskAll()[1], player->GetWeeklyTaskAll()[0]}) {
        // Far above the targets, so that the claim goes through. Two daily claims and one weekly
        // claim must reach their own quests only.
        task->currentValue = 1'000'000;
        tasks.ProcessReward(*task);
    }
    EXPECT_EQ(Spring().tasks[0]->currentValue, 2);
    EXPECT_EQ(Spring().tasks[1]->currentValue, 1);
}

TEST_F(SeasonEvent, AThrowIsSettledWithItsLapsAndPushes) {
    Begin([](GameSpec& spec) {
        // Tile 2 now pushes back by three. From 15 a throw of 3 leads to 18, which is tile 2 of
        // 16, and the push goes back over the start to 15; the lap's 6 coins stay.
        spec.spec_season_event_board[1] = {.id = 2, .event_id = 1, .reward_type = "BACK", .reward_count = 3};
    });

    struct Case {
        uint32_t from;
        int dice1, dice2;
        uint32_t to, coins, dice;
    };

    for (Case one : {Case{15, 1, 1, 1, 6, 1},      // the start pays as a lap, not as a tile
                     Case{10, 2, 4, 16, 0, 0},     // the last tile is no lap yet
                     Case{15, 1, 2, 15, 6, 0},     // pushed back over the start
                     Case{4, 1, 1, 9, 0, 1},       // a push after a double
                     Case{16, 1, 3, 4, 16, 0}}) {  // lap and tile
        SCOPED_TRACE(fmt::format("{} + {} + {}", one.from, one.dice1, one.dice2));
        // Clears the coins and dice of the case before; the start tile is set after that so that
        // it stands.
        Spring().Reset();
        Spring().boardIdx = one.from;

        DiceBoard::Settle(one.dice1, one.dice2);
        EXPECT_EQ(std::tuple(Spring().boardIdx, Spring().eventCoin, Spring().eventDice),
                  std::tuple(one.to, one.coins, one.dice));
    }
}

TEST_F(SeasonEvent, TheVipTilePaysOnce) {
    Begin();
    Data()._bestStageObscured = 400;
    Spring().boardIdx = 6;

    // From 6 the throw leads to tile 9, which pays 10 VIP points. Settle pays them in full, and
    // ShowReward must not add them again.
    DiceThrow thrown = DiceBoard::Settle(1, 2);
    EXPECT_EQ(player->GetVipInfo()._obscuredPoint, 10);
    EXPECT_EQ(player->GetAccumulatedVipPoint(), 10) << "the game may be closed over its show";
    DiceBoard::ShowReward(thrown);
    EXPECT_EQ(player->GetVipInfo()._obscuredPoint, 10);
    EXPECT_EQ(player->GetAccumulatedVipPoint(), 10);
}

TEST_F(SeasonEvent, WhatAThrowHasPaidStaysThatWhenTheLastVipLevelComesBeforeItIsShown) {
    Begin();
    Data()._bestStageObscured = 400;
    VipInfo& vip = player->GetVipInfo();
    int last = SpecDataController::Instance()->GetVipSpecDataLength() - 1;
    // One level below the last and one point short of it, so the 10 points of the throw reach the
    // last level with 9 to spare.
    vip._obscuredVip = last - 1;
    vip._obscuredPoint = SpecDataController::Instance()->GetVipSpecData(last)->condition_1 - 1;
    Spring().boardIdx = 6;

    DiceThrow thrown = DiceBoard::Settle(1, 2);
    // Makes it 10 points on the level and 11 gained in all. The reward must still be shown as the
    // VIP points that were paid, although the level is now the highest.
    vip.AddPoint(1);
    ASSERT_TRUE(vip.IsVipMaxLevel());
    DiceBoard::ShowReward(thrown);
    EXPECT_EQ(thrown.reward.itemType, eItemType::VipPoint);
    EXPECT_EQ(std::pair(vip._obscuredPoint, vip._accumulatedPoint), std::pair(10, 11));
}

TEST_F(SeasonEvent, ACostumeIsSoldOnceAndOnlyForItsFullPrice) {
    using namespace SeasonExchange;
    Begin();
    const Offer& offer = *GetExchangeSkinList(/*weaponType=*/2, /*section=*/3).at(0);

    // One coin short of the price; the purchase must fail even where costumes can be bought.
    Spring().eventCoin = offer.price - 1;
    EXPECT_FALSE(BuySkin(offer, BoughtAt::Detail));

    // Enough for two, so the refusals below cannot come from a lack of coins: the first is due to
    // the place of purchase, the last to the costume being owned already.
    Spring().eventCoin = 2 * offer.price;
    EXPECT_FALSE(BuySkin(offer, BoughtAt::Row)) << "the wardrobe is not open yet";
    EXPECT_TRUE(BuySkin(offer, BoughtAt::Detail));
    EXPECT_FALSE(BuySkin(offer, BoughtAt::Detail));
    EXPECT_TRUE(player->GetSkinDataSet().IsHaveSkin(offer.reward_id));
    EXPECT_EQ(Spring().eventCoin, offer.price);
}

TEST_F(SeasonEvent, MileageBeyondTheGaugeStays) {
    Begin();
    // One claim takes 1,000 and pays 20 dice. The 250 left over are kept but do not fill the
    // gauge, so the second claim does nothing.
    player->AddEventMileage(1'250);

    SeasonPackages::ClaimMileage();
    SeasonPackages::ClaimMileage();
    EXPECT_EQ(Record().GetMileage(), 250);
    EXPECT_EQ(Record().GetDice(), 20u);
    EXPECT_EQ(Spring().accGetMileageRewardCount, 1);
}
}
}
