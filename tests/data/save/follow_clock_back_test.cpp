/*
 * Restarts a saved game under wrong dates, ahead and behind, and checks that a player whose clock
 * is put right again has lost nothing bought or earned. StartAt is the path of each test: it
 * saves, sets the date, starts the game and, unless told not to, plays for a few seconds. Passes,
 * event, tasks and packages are compared as one text before and after. Other tests buy passes
 * under a wrong date and ask for which periods they hold.
 */
#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "missions/offline_reward_system.h"
#include "missions/task_system.h"
#include "passes/season_pass_rules.h"
#include "shop/special_purchases.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using std::chrono::days;

// The last evening of a month, of a week and of an event.
constexpr DateTime lastEvening{std::chrono::sys_days{std::chrono::year{2027} / 1 / 31} + 20h};

class WrongClock : public PlayedGame {
protected:
    enum class Play { Not, On };
    static constexpr int Done = 1'000'000;  // of a task, whatever it asks for

    void SetUp() override {
        // The date has to be set before the start, and the save can be changed only after it. The
        // mission step is the lowest that allows offline progress, so later starts can offer that
        // reward.
        options.date = lastEvening;
        StartGame();
        Data()._bestStageObscured = 300;
        Save().GetCurrentMission()->step = SpecDataController::GetOptionValue("MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS");
        Save().Option().taskOpened = true;
        PlayFor(2);
    }

    // With Play::Not the game is started but left at once. Whatever the start alone did to the
    // save is still written by the next call, so such a start can do harm as well.
    void StartAt(DateTime date, Play play = Play::On) {
        Save().Save();
        PlayFor(.1);
        options.date = date;
        StartGame();
        if (play == Play::Not) return;

        PlayFor(.5);
        // The dialog does not come at each start, for instance when the clock went back, so it is
        // clicked only if open.
        if (DialogManager::IsOpened(DialogType::DialogOfflineProgress)) Click("normalRewardButton");
        PlayFor(3);
    }

    static PlayerData& Data() { return Save().GetPlayerData(); }

    static SeasonPassInfo& Pass() { return Save().GetSeasonPassInfo(); }

    static BiweeklyEventDataSet& Event() { return Save().GetBiweeklyEventDataSet(); }

    static int64_t Mailed(std::string_view message) {
        int64_t count = 0;
        // Adds up the items, not the mails, so one mail of 14 equals two of 7.
        for (const auto& mail : Data().localPostList)
            if (mail.message == message) count += mail.item_count;
        return count;
    }

    // All that was bought or earned, and that the calendar could end.
    static std::string Belongings() {
        // A single text makes a failed comparison show which of the belongings changed. Tasks
        // enter only as done and not yet collected, because their exact values may move during
        // play.
        const BiweeklyEventDataSet& event = Event();
        const SeasonEvents& fair = Save().GetSeasonEventData();
        auto isDone = [](const PlayerTask& task) { return task.currentValue >= Done && !task.completed; };
        return fmt::format(
            "season pass {}\nevent {}, pass {} {} {}, gifts {}, board {}\nfair {}, {} coins\n"
            "tasks {} {} {}\ngrows until {}",
            ToJson(Pass()), event._id, event._eventPass->_obsucredPayed, event._eventPass->_step,
            ToJson(event._eventPass->_rewardList), ToJson(event._dailyReward), ToJson(event._gameBillBoard), fair.id,
            fair.GetCoin(), isDone(*Data().dailyTasks[0]), isDone(*Data().weeklyTasks[0]),
            isDone(*fair.spring->tasks[0]), Save().GetGamePlayData().growUpPackageStr);
    }
};

TEST_F(WrongClock, TakesNothingThatIsBoughtOrEarned) {
    Pass()._obscuredPayed = 1;
    Pass()._obscuredStep = 7;
    Pass()._freeRewarded = {0, 3};
    Pass()._jewelChest = 60;
    Event()._eventPass->ConvertToPayedUser();
    Event()._eventPass->_step = 9;
    Event()._eventPass->SetRewardToCellList(/*isFree=*/true, 2);
    Event()._obscuredCurrency = 7;
    Save().GetSeasonEventData().AddEventCoin(5);
    Data().dailyTasks[0]->currentValue = Data().weeklyTasks[0]->currentValue = Done;
    Save().GetSeasonEventData().spring->tasks[0]->currentValue = Done;
    Save().GetGamePlayData().SetGrowUpPackageTime(lastEvening + days(20));
    Save().GetGamePlayData().SetCardDailyPackStart(0, lastEvening, lastEvening + days(29));
    // What is already due is mailed before the snapshot. Otherwise the first restart would send
    // it, and both the text and the counts of mail would differ for no fault of the clock.
    Pass().MailWhatWaits();
    Event()._eventPass->MailWhatWaits();
    std::string before = Belongings();
    int64_t ofSeason = Mailed("season_pass_end_reward"), ofEvent = Mailed("biweekly_pass_end_reward");
    int currency = Event()._obscuredCurrency;

    // From 31 January, 20:00, this leads to 28 February, 23:59:57. StartAt plays for 3.5 seconds,
    // so the month ends during play, not before the start.
    constexpr auto overTheNextEnd = days(28) + 4h - 3s;  // of a month, a week and an event, too
    // 8 hours ahead is already the next day, week and month, while 8 hours back is still the same
    // day. The starts that are not played alternate with played ones in both directions.
    const std::pair<std::chrono::seconds, Play> starts[] = {
        {overTheNextEnd, Play::On}, {8h, Play::Not},          {8h, Play::On},  {days(31), Play::On},
        {days(3'650), Play::Not},   {days(7'300), Play::On},  {-8h, Play::On}, {days(-31), Play::Not},
        {days(-90), Play::On},      {days(-3'650), Play::On},
    };
    DateTime now = lastEvening;
    for (auto [wrong, play] : starts) {
        SCOPED_TRACE(fmt::format("{} hours", wrong / 1h));
        StartAt(now + wrong, play);
        // The true time moves on by just a minute each round, so after all ten it is 20:10 of the
        // same evening and nothing may have run out.
        StartAt(now += 1min);
        EXPECT_EQ(Belongings(), before);
        // A reset time taken from a wrong date years ahead would leave the player waiting that
        // long.
        EXPECT_LE(Save().GetMateTaskDataSet().TimeToReset(), days(1)) << "new expeditions come tomorrow";
    }
    EXPECT_EQ(Mailed("season_pass_end_reward"), ofSeason);
    EXPECT_EQ(Mailed("biweekly_pass_end_reward"), ofEvent);
    // The event's currency is paid out by mail, but only once in all these rounds: 7 of it bring
    // 14, however many starts pass the event's end.
    EXPECT_EQ(Mailed("biweekly_end_reward"), 2 * currency);
}

TEST_F(WrongClock, TakesNoPassFromWhoEarnsNothingWhileAway) {
    // This step is too low for offline progress, so the restart takes the path without that
    // reward.
    Save().GetCurrentMission()->step = 1;
    Pass()._obscuredPayed = 1;
    Pass().MailWhatWaits();
    std::string before = ToJson(Pass());

    StartAt(lastEvening + days(28));
    // In February the January pass does not count as bought, yet it must come back unchanged when
    // the date does.
    EXPECT_FALSE(SeasonPassRules::IsBought()) << "that month's";
    StartAt(lastEvening + 1min);
    EXPECT_EQ(ToJson(Pass()), before);
}

TEST_F(WrongClock, ASeasonPassBoughtBeforeTheFirstSeasonHoldsInThePlayersFirst) {
    StartAt(lastEvening - days(500));
    Pass() = {};  // as of a player who begins then
    Utils::BuySeasonPass();

    StartAt(lastEvening);
    EXPECT_TRUE(SeasonPassRules::IsBought());
    // Not only the purchase moves to the new season: so do the points gained before it.
    EXPECT_GT(Pass()._obscuredStep, 5) << "its points count, too";
}

TEST_F(WrongClock, WhatIsBoughtYearsAheadHoldsNowOrNext) {
    auto buyPasses = [] {
        Pass()._obscuredPayed = 1;
        Event()._eventPass->ConvertToPayedUser();
    };
    auto areBought = [] { return std::pair(SeasonPassRules::IsBought(), Event()._eventPass->IsPayedUser()); };

    // Two purchases are made ten years ahead. The first is moved to the current month and event,
    // the second, as the current ones are paid by then, to the next.
    StartAt(lastEvening + days(3'650));
    buyPasses();
    StartAt(lastEvening + 1min);
    EXPECT_EQ(areBought(), std::pair(true, true));

    StartAt(lastEvening + days(3'650));
    buyPasses();
    StartAt(lastEvening + 2min);
    EXPECT_EQ(areBought(), std::pair(true, true));
    // 1 February, in the next month and event, where the second purchase holds. By day 40, on 12
    // March, both are used up.
    StartAt(lastEvening + days(1));
    EXPECT_EQ(areBought(), std::pair(true, true)) << "these were bought, too";
    StartAt(lastEvening + days(40));
    EXPECT_EQ(areBought(), std::pair(false, false));
}
}
}
