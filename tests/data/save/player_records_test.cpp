/*
 * Checks the records a running game keeps for its player: unsaved changes, the opening of the
 * shop, event currency, days played and cleared dungeons. Tests set dates, options or stored
 * values directly, then call a method, often more than once, to see that a step is not taken twice
 * or too early.
 */
#include "core/dates.h"
#include "core/event_manager.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct PlayerRecords : RunningGame {
    PlayerRecords() { Play(); }
};

TEST_F(PlayerRecords, WhatHasChangedIsSavedByItself) {
    loop.Advance(9);
    EXPECT_FALSE(player->LocalDataExist());
    player->AddGold(5);
    loop.Advance(0.1);
    EXPECT_TRUE(player->LocalDataExist());

    player->SetGold(7);  // nobody asked to save that, but nobody may lose it either
    // Pausing writes what is still unsaved, so Load finds 7 and not the 5 written before.
    loop.SetPaused(true);
    player->Load(PlayerDataController::eDataPath::BOTH);
    EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), 7u);

    main->StopSave = true;
    player->SetGold(9);
    player->AppendSave();
    // The loop is already paused, so it must resume first for the next pause to take effect. With
    // StopSave set, neither the request, the pause nor 20 more seconds may write the 9.
    loop.SetPaused(false);
    loop.SetPaused(true);
    loop.Advance(20);
    player->Load(PlayerDataController::eDataPath::BOTH);
    EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), 7u);
}

TEST_F(PlayerRecords, TheShopOpensOnce) {
    SetOptions({{"MIN_STAGE_SHOP_OPEN", 11}});
    int opened = 0, introduced = 0;
    auto shop = player->OnShopOpened.Subscribe([&] { ++opened; });
    auto trigger = OrvaneGameEventManager::Instance()->RegisterEventHandler(
        TriggerEvent::UnlockShop, [&](const OrvaneGameEventManager::EventData&) { ++introduced; });
    for (uint64_t stage : {11, 12, 13}) {
        player->SetStage(stage);
        player->ShopOpenCheck();
        // Stage 11 is not enough; the shop opens past it. The comparison yields 0 or 1, so a
        // second opening at 13 would fail as well.
        EXPECT_EQ(opened, stage > 11) << stage;
    }
    EXPECT_EQ(introduced, 1);
    EXPECT_TRUE(main->GetNotification("MainMenu")->Value());
}

TEST_F(PlayerRecords, EventsGiveAndTakeOnlyWhileTheyRun) {
    SetOptions({{"BIWEEKLY_EVENT_END_REWARD_GEM_PER_CURRENCY", 5}});
    auto& event = *Data().seasonEvent.spring;
    event.endDate = Timer::Time() - std::chrono::seconds(1);
    player->AddEventMileage(25);
    // Even a price of 0 is refused once the event is over. The 15 left further down show that the
    // first 25 was not added.
    EXPECT_FALSE(player->UseEventMileage(0));
    event.startDate = event.endDate;
    event.endDate = Timer::Time() + std::chrono::hours(1);
    player->AddEventMileage(25);
    EXPECT_FALSE(player->UseEventMileage(26));
    EXPECT_TRUE(player->UseEventMileage(10));
    EXPECT_EQ(event.eventMileage, 15);

    player->GetBiweeklyEventDataSet()._obscuredCurrency = 12;
    for (int i = 0; i < 2; ++i) player->ClaimBiweeklyEndPost();
    EXPECT_EQ(Data().localPostList.size(), 2u);
    // 12 at 5 gems each make 60. The second claim adds no mail; the other one in the list is the
    // gift of a new player.
    EXPECT_EQ(Data().localPostList.back().item_count, 60);
}

TEST_F(PlayerRecords, DaysInARowAreCounted) {
    auto& profile = Data().profile;
    profile.RefreshDayCount();
    EXPECT_EQ(profile.dayCount, 0);
    // Calendar days count, not hours: the last second of yesterday makes a day, while a gap of a
    // month adds one day but starts the row again at 1.
    for (auto [last, days, inARow] :
         {std::tuple("2026/01/05 00:00:00", 0, 0), {"2026/01/04 23:59:59", 1, 1}, {"2025/12/05 09:00:00", 2, 1}}) {
        profile.lastDay = last;
        profile.RefreshDayCount();
        EXPECT_TRUE(profile.dayCount == days && profile.royalDayCount == inARow) << last;
    }
}

TEST_F(PlayerRecords, DungeonsRememberWhatWasCleared) {
    FileStore().SetInt("DungeonClearDiff1", 5);  // of a game that had no list
    Data().gamePlayData.dungeonInfos.clear();
    auto& record = player->GetGamePlayData();
    record.SetClearDiff(SideDungeon::Jewel, 3);
    EXPECT_TRUE(record.GetDungeonInfo(SideDungeon::Jewel).clearDiff == 3 &&
                !record.GetDungeonInfo(SideDungeon::Jewel).isNew);
    record.SetClearDiff(SideDungeon::Jewel, 4);
    record.SetClearDiff(SideDungeon::Scroll, 9);
    // The first clear of a dungeon is not marked new, even at 9; the step from 3 to 4 is.
    EXPECT_TRUE(record.GetDungeonInfo(SideDungeon::Jewel).isNew && !record.GetDungeonInfo(SideDungeon::Scroll).isNew);
    EXPECT_EQ(record.GetDungeonInfo(SideDungeon::Jewel).lastEnteredDiff, 5);
}
}
}
