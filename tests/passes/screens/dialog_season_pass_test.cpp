/*
 * Plays the season pass through its screen and through SeasonPassRules, often with progress,
 * payment and season number written straight into the saved SeasonPassInfo. Some tests claim steps
 * and buy the paid row; others cross the end of a month, which one long frame brings near. Rewards
 * must be paid once, and a new season must wipe old progress but keep what was earned or bought in
 * it.
 */
#include "passes/screens/dialog_season_pass.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/timer.h"
#include "data/save/shop/season_points.h"
#include "passes/screens/claimable_reward.h"
#include "passes/season_pass_rules.h"
#include "shop/product_buy.h"
#include "support/loyal_player.h"

namespace Orvane {
namespace {
using enum ClaimState;

class SeasonPassScreen : public LoyalPlayer {
protected:
    static SeasonPassInfo& Pass() { return Save().GetSeasonPassInfo(); }

    static ClaimableReward& Cell(int step, PassRow row) {
        Node& line = *Find<CellList>("DialogSeasonPass/_steps").CellOf(step);
        return *line.FindChild(row == PassRow::Free ? "_freeCell" : "_paidCell")->Find<ClaimableReward>();
    }

    static bool IsDotLit() {
        return MainController::Instance()->GetNotification(NotificationPath::SeasonPass)->Value();
    }
};

TEST_F(SeasonPassScreen, PaysAReachedStepOnceAndLightsItsDotForTheNext) {
    EXPECT_TRUE(IsDotLit());
    Open(DialogType::DialogSeasonPass);

    Click(Cell(1, PassRow::Free).GetNode());
    EXPECT_TRUE(Pass()._freeRewarded.empty());

    Click(Cell(0, PassRow::Free).GetNode());
    CloseReward();
    Click(Cell(0, PassRow::Free).GetNode());
    EXPECT_EQ(Pass()._freeRewarded, std::vector{0});
    EXPECT_EQ(Cell(0, PassRow::Free).State(), Claimed);
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogReward));

    Click("DialogSeasonPass/_close");
    EXPECT_FALSE(IsDotLit());
    Utils::AddSeasonPoint(eSeasonTaskType::Return, 3);
    EXPECT_TRUE(IsDotLit());
}

TEST_F(SeasonPassScreen, OpensItsPaidRowWhenTheStoreHasSoldIt) {
    Open(DialogType::DialogSeasonPass);
    Click(Cell(2, PassRow::Paid).GetNode());
    PlayFor(.5);

    Click("DialogSeasonPassBuy/_goButton");
    PlayFor(1);
    Click("StoreSheet/_no");
    PlayFor(1);
    EXPECT_EQ(Cell(0, PassRow::Paid).State(), NotBought);

    Click("DialogSeasonPassBuy/_goButton");
    PlayFor(1);
    Click("StoreSheet/_yes");
    PlayFor(1);
    EXPECT_FALSE(IsShown("DialogSeasonPassBuy/_goButton"));
    EXPECT_FALSE(IsShown("DialogSeasonPass/_goPurchase"));
    EXPECT_EQ(Cell(2, PassRow::Paid).State(), Claimable);
}

TEST_F(SeasonPassScreen, LeadsTheBuyerToTheFirstRewardThatHasOpened) {
    Pass()._obscuredStep = 12;
    for (int step = 0; step <= 12; ++step) Pass()._freeRewarded.push_back(step);
    Open(DialogType::DialogSeasonPass);
    // With the free steps claimed the list opens further down. If it stood at 0 already, the last
    // check would prove nothing.
    ASSERT_GT(Find<CellList>("DialogSeasonPass/_steps").FirstVisible(), 0);

    Utils::ProductBuy("season_pass");
    EXPECT_EQ(Find<CellList>("DialogSeasonPass/_steps").FirstVisible(), 0);
}

TEST_F(SeasonPassScreen, GivesAllThatItsOfferPromisesAlsoToWhoHasTakenSomeBefore) {
    constexpr int reached = 20;
    Pass()._obscuredStep = reached;
    for (int step = 0; step <= reached; ++step) SeasonPassRules::Claim(step, PassRow::Free);
    RewardDatas promised = SeasonPassRules::Summary();
    ASSERT_EQ(promised[0].itemType, eItemType::Eq);
    ASSERT_EQ(promised[2].itemType, eItemType::Jewel);

    // Counted after the free claims above, so that what comes now has to equal the summary made
    // after them.
    uint64_t before = Gems();
    Pass()._obscuredPayed = 1;
    Pass()._obscuredStep = Pass().GetSeasonPassSpecCnt();
    // Paid steps are claimed twice and the first free ones a second time; a repeat that paid would
    // make the sum too large.
    for (int step = 0; step < Pass().GetSeasonPassSpecCnt(); ++step)
        for (PassRow row : {PassRow::Free, PassRow::Paid, PassRow::Paid}) SeasonPassRules::Claim(step, row);

    EXPECT_EQ(Gems() - before, promised[2].cnt);
}

TEST_F(SeasonPassScreen, BeginsTheNewMonthWhileItIsShown) {
    constexpr int enoughForAll = 100'000;
    Pass()._obscuredPayed = 1;
    Pass().AddCnt(enoughForAll, eSeasonTaskType::Rush, 1);
    // One frame carries the clock to 30 seconds before the season ends; the later PlayFor(31)
    // crosses the end with the screen open.
    GameLoop::Get().Frame(Timer::GetRemained(Utils::SeasonEndTime()) - 30);
    PlayFor(1);
    DialogManager::Instance()->CloseAll();

    Open(DialogType::DialogSeasonPass);
    EXPECT_EQ(TextAt("DialogSeasonPass/_txtMyCnt"), "Max");
    EXPECT_EQ(TextAt("jewelChestAmountText"), "600");

    PlayFor(31);
    EXPECT_EQ(TextAt("_txtSeasonCnt"), "Season 2");
    EXPECT_EQ(TextAt("jewelChestAmountText"), "0");
    EXPECT_EQ(Cell(1, PassRow::Free).State(), NotReached);
    EXPECT_EQ(Cell(0, PassRow::Paid).State(), NotBought);
    EXPECT_FALSE(IsShown("seasonPassPointUI"));
}

TEST_F(SeasonPassScreen, KeepsWhatIsEarnedInANewMonthBeforeItIsLookedAt) {
    Pass()._obscuredStep = 10;
    GameLoop::Get().Frame(Timer::GetRemained(Utils::SeasonEndTime()) - 2);
    PlayFor(5);

    Utils::AddSeasonPoint(eSeasonTaskType::Dungeon);
    Open(DialogType::DialogSeasonPass);
    EXPECT_EQ(Pass()._obscuredStep, 0);
    // The ten points were earned after the month changed but before the screen was opened, so the
    // old step of 10 is gone while the points must stay.
    EXPECT_EQ(Pass()._obscuredCnt, 10);
}

TEST_F(SeasonPassScreen, IsBoughtForTheMonthInWhichItIsDelivered) {
    GameLoop::Get().Frame(Timer::GetRemained(Utils::SeasonEndTime()) + 2);
    // Leaves the save in the season before, so the purchase arrives before the change of month has
    // been noticed. Opening the screen must not take it for last month's.
    Pass()._lastSeason = Utils::NowSeason() - 1;

    Utils::ProductBuy("special_pack_season_pass");
    Open(DialogType::DialogSeasonPass);
    EXPECT_TRUE(SeasonPassRules::IsBought());
}

TEST_F(SeasonPassScreen, StaysBoughtWhenTheClockIsPutBackOverAMonthsEnd) {
    // The saved season lies ahead of the clock, by 1 as after a small step back and by 30 as after
    // a clock years wrong. Both stay bought, but 30 is brought down to one ahead at most, so that
    // a later season can begin.
    for (int monthsBack : {1, 30}) {
        Pass()._obscuredPayed = 1;
        Pass()._lastSeason = Utils::NowSeason() + monthsBack;
        SeasonPassRules::SeasonEndCheck();
        EXPECT_TRUE(SeasonPassRules::IsBought());
        EXPECT_LE(Pass()._lastSeason, Utils::NowSeason() + 1) << "a clock that was years ahead holds up no season";
    }
}
}
}
