/*
 * Checks what a player gets for time spent away: stages advanced, gold, ability points and
 * experience, and how the offer of that reward appears, is claimed and is paid. The first two
 * tests call OfflineRewardSystem::Compute directly with a duration. The rest drive a running game:
 * time passes in one long frame, through a changed start date or through the replaced system
 * clock, then the dialog is looked for, left in some way, and the save compared. Amounts are
 * mostly computed before the claim, because a claim moves the stage that Compute starts from.
 */
#include "missions/offline_reward_system.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"

#include <sys/syscall.h>
#include <unistd.h>

#include "abilities/ability_formulas.h"
#include "core/timer.h"
#include "data/tables/dialogues.h"
#include "dungeons/dungeon_entry.h"
#include "effects/orv_sound.h"
#include "missions/image_tutorial.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "stage/orv_game.h"
#include "stage/stage_formulas.h"
#include "stage/stage_music.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "support/running_game.h"
#include "ui/game_ui_controller.h"

// Added to the boot clock below. It only grows, so a later test in the same process sees a
// constant offset, which does not show in the difference of two readings. Atomic, since a clock
// may be read from any thread.
static std::atomic<time_t> secondsSlept = 0;

// In place of the system's own, for the whole program: of all clocks only this one goes on while a machine sleeps.
int clock_gettime(clockid_t clock, timespec* time) noexcept {
    // Asks the kernel directly: a call to clock_gettime by name would come back to this function
    // and recurse without end.
    long result = syscall(SYS_clock_gettime, clock, time);
    if (clock == CLOCK_BOOTTIME) time->tv_sec += secondsSlept;
    return int(result);
}

namespace Orvane {
namespace {
using namespace std::chrono_literals;

using OfflineProgress = RunningGame;

// At 10 s a stage, 3 h make 1,080 clears, so stage 101 becomes 1,181 with 1,080 / 5 = 216 bosses.
// With the best stage at 150 the advance stops there after ten bosses, 105 to 150, and the time
// left adds no ability points. Nine hours and ten years both count as eight: 2,880 clears, stage
// 2,981, 576 bosses.
TEST_F(OfflineProgress, AdvancesToTheBestStageAndFarmsThereForEightHoursAtMost) {
    SetOptions({{"OFFLINE_STAGE_CLEAR_SEC", 10}});
    Play();
    Data()._stageObscured = 101;

    const struct {
        std::chrono::hours away;
        uint64_t best, after, bosses;
    } cases[] = {
        {3h, 2'000, 1'181, 216}, {3h, 150, 150, 10}, {9h, 5'000, 2'981, 576}, {24h * 3'650, 5'000, 2'981, 576}};

    for (auto [away, best, after, bosses] : cases) {
        Data()._bestStageObscured = best;
        OfflineReward reward = OfflineRewardSystem::Compute(away);
        EXPECT_EQ(reward.stageAfter, after);
        EXPECT_EQ(reward.abilityPoint, bosses * Utils::GetAbilityPoint());
        EXPECT_EQ(reward.isMaxReached, away > 8h);
        EXPECT_EQ(reward.elapsedTime, std::min(away, 8h));
    }

    // With the best stage equal to the current one there is no advance, only farming. 39 s hold
    // three full clears and the last 9 s bring nothing. The monster counts run on through 102 and
    // 103, while the gold for each monster stays that of stage 101.
    Data()._bestStageObscured = 101;
    uint64_t monsters = Utils::GetWaveMonsterCnt(101) + Utils::GetWaveMonsterCnt(102) + Utils::GetWaveMonsterCnt(103);
    EXPECT_EQ(OfflineRewardSystem::Compute(39s).gold, monsters * Utils::GetWaveGold(101));
}

// The factor applies to the whole sum and the product is cut to an integer, as in the expected
// plain * 3 / 2. At the highest level the reward holds no experience at all.
TEST_F(OfflineProgress, BringsExperienceAsTheHeroCanUseIt) {
    Play();
    int plain = OfflineRewardSystem::Compute(10min).exp;
    Data().ExpFigure = 1.5f;
    EXPECT_EQ(OfflineRewardSystem::Compute(10min).exp, plain * 3 / 2);
    player->SetLevel(tables->GetOptionValue("MAX_ROLE_LEVEL"));
    EXPECT_EQ(OfflineRewardSystem::Compute(10min).exp, 0);
}

class ComingBack : public PlayedGame {
protected:
    void SetUp() override {
        StartFight();
        // Near enough that ten minutes away reach it: a claim is later expected to end on exactly
        // stage 8.
        Save().GetPlayerData()._bestStageObscured = 8;
        Save().SetLevel(40);
        // Exactly the lowest step at which progress away counts; the last test takes one off to
        // fall below it.
        Save().GetCurrentMission()->step = SpecDataController::GetOptionValue("MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS");
    }

    static uint64_t Gold() { return Save().GetCurrency(CurrencyType::GOLD); }

    static bool IsOffered() { return DialogManager::IsOpened(DialogType::DialogOfflineProgress); }

    // The whole absence is a single frame of that length, not many short ones, which is what the
    // game sees when a machine wakes. The half second after it lets the offer open before a test
    // looks for it.
    static void Sleep(std::chrono::seconds time) {
        GameLoop::Get().Frame(double(time.count()));
        PlayFor(.5);
    }

    // For ten minutes. It would end by itself at its first line if the mouse did not tremble.
    static void LeaveLesson() {
        for (int part = 0; part < 12; ++part) {
            PlayFor(50);
            Touches::Get().pointer.x += 1;
        }
    }
};

// A reminder for reaching the best stage and one for 300 s before it. At 600 s both fit, at 600
// and 300; at 200 s the earlier one would lie in the past; at 50 s neither is set. The map is held
// by reference, so the falling counts also prove that an update removes reminders from the round
// before.
TEST_F(ComingBack, IsPromptedByRemindersUnlessTheBestStageIsNear) {
    const auto& reminders = program->services.Scheduled();
    const std::pair<float, size_t> cases[] = {{600, 2}, {200, 1}, {50, 0}};  // seconds to the best stage, reminders

    for (auto [seconds, count] : cases) {
        float stageSeconds = Utils::GetOfflineStageSec();
        // Seconds become whole stages, rounded down, so the real time can fall short by up to one
        // stage. Hence the tolerance of stageSeconds below.
        Save().GetPlayerData()._bestStageObscured = Save().GetStage() + uint64_t(seconds / stageSeconds);
        MainController::Instance()->GetOfflineRewardSystem().UpdateSystem(/*force=*/true);

        ASSERT_EQ(reminders.size(), count) << seconds;
        if (count > 0) EXPECT_NEAR(reminders.at(LocalNotification::BestStageReached).inSeconds, seconds, stageSeconds);
        if (count > 1)
            EXPECT_NEAR(reminders.at(LocalNotification::BestStageNear).inSeconds, seconds - 300, stageSeconds);
    }
}

TEST_F(ComingBack, AfterASleepOfTheMachineTheBattleWaitsForTheClaim) {
    Sleep(100s);
    EXPECT_FALSE(IsOffered());
    PlayFor(1);

    Sleep(10min);
    ASSERT_TRUE(IsOffered());
    EXPECT_TRUE(GameClock::Get().scale.IsPaused());

    // Must be read before the click: afterwards the stage is 8 and Compute would start from there.
    uint64_t gold = Gold() + OfflineRewardSystem::Compute(10min).gold;
    Click("normalRewardButton");
    EXPECT_EQ(Gold(), gold);
    EXPECT_EQ(Save().GetStage(), 8u);
    EXPECT_FALSE(GameClock::Get().scale.IsPaused());
}

// Else a flight could never end, or a king whom nobody has met would count as beaten.
TEST_F(ComingBack, IsOfferedOnceARunIsOnAndLeadsIntoItsOwnStage) {
    using enum eStageType;
    constexpr uint64_t best = 10;  // a king's
    auto game = ORVGame::Instance();
    auto enterWave = [&] { game->EnterStage(Wave); };

    // One situation in which the machine falls asleep: begin brings it about, seconds is how long
    // it then runs on, and offeredIn is the kind of stage in which the offer has to appear.
    struct Moment {
        const char* name;
        std::function<void()> begin;
        double seconds = 0;
        eStageType offeredIn = eStageType::Wave;
    };

    const Moment moments[] = {
        {"a run", [] {}},
        {"a clear",
         [&] {
             game->StopDungeon();
             game->StageClear({});
         },
         1},
        {"a defeat", [&] { game->OnFailStage(Wave, FailReason::TimeOut); }, 1},
        {"a rebirth between two stages",
         [&] {
             enterWave();
             game->Rebirth();
         }},
        {"a rebirth in the air", [&] { game->Rebirth(); }, 5},
        {"a rush between two stages",
         [&] {
             enterWave();
             game->Rush();
         }},
        {"a rush in the air", [&] { game->Rush(); }, 4},
        {"a dungeon's key between two stages",
         [&] {
             enterWave();
             DungeonEntry::StartDungeon(SideDungeon::Gold, 0, eDungeonEnterType::Normal);
         },
         0, Gold},
    };

    for (const Moment& moment : moments) {
        SCOPED_TRACE(moment.name);
        // The claim of the round before left the stage at the best one, so every round starts
        // again from 1. The rush count is refilled too, for the two rounds that use one.
        Save().GetPlayerData()._stageObscured = 1;
        Save().GetPlayerData()._bestStageObscured = best;
        Save().GetPlayerData().rushCnt = 1;
        moment.begin();
        PlayFor(moment.seconds);

        Sleep(1h);
        // The offer may be held back until a flight or a change of stage is over, so up to 20 s
        // are allowed for it.
        ASSERT_TRUE(PlayUntil(IsOffered, 20));
        PlayFor(.5);
        EXPECT_EQ(ORVGame::StageType(), moment.offeredIn);
        EXPECT_TRUE(TextAt("elapsedTimeText").starts_with("01:00:0"));
        // Read before the claim, which sets the stage to the best one. A dungeon, or a battle
        // already on stage 10, simply goes on; otherwise the claim leads into another stage and
        // play has not yet begun right after the click.
        bool goesOn = moment.offeredIn != Wave || Save().GetStage() == best;
        Click("normalRewardButton");
        EXPECT_EQ(Save().GetStage(), best);
        EXPECT_EQ(ORVGame::IsPlaying(), goesOn);

        DialogManager::Instance()->CloseAll();
        // The dungeon would go on by itself, and the wait below is for a wave.
        if (ORVGame::StageType() == Gold) enterWave();
        ASSERT_TRUE(PlayUntil([] { return ORVGame::StageType() == Wave && ORVGame::IsPlaying(); }, 20));
        // Arriving at the king's stage must not raise the best stage to 11.
        EXPECT_EQ(Save().GetBestStage(), best);
        EXPECT_FALSE(IsOffered());
    }
}

// Three layers lie on each other: the lesson, a shop reward and the offer. The lesson's text stays
// hidden while either of the other two is open, comes back when both are gone, and can then be
// finished as usual.
TEST_F(ComingBack, ALessonThatWasLeftOpenGoesOnAfterTheClaimAndTheRewardBelow) {
    TutorialController::StartDialogue(Dialogue::Map);
    ASSERT_TRUE(PlayUntil(ImageTutorial::Current));
    GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {});
    Sleep(10min);
    EXPECT_FALSE(IsShown("dialogueMain"));

    Click("normalRewardButton");
    PlayFor(.5);
    EXPECT_FALSE(IsShown("dialogueMain"));

    Press(Key::Escape);
    PlayFor(.5);
    EXPECT_TRUE(IsShown("dialogueMain"));
    Click("buttonWorldmap");
    EXPECT_TRUE(PlayUntil([] { return !TutorialController::IsHoldingOn(); }, 5));
}

TEST_F(ComingBack, WhoLeavesDuringALessonHasBeenAway) {
    // Moves the pointer at every poll, so that the wait for the lesson to appear does not itself
    // count as time away.
    auto isTaught = [] {
        Touches::Get().pointer.x += 1;  // he waits for it
        return bool(ImageTutorial::Current());
    };
    TutorialController::StartDialogue(Dialogue::Map);
    ASSERT_TRUE(PlayUntil(isTaught, 60));
    // 40 s without input during a lesson are too few for an offer; the ten minutes of LeaveLesson
    // further down are enough.
    PlayFor(40);
    Click("buttonWorldmap");
    PlayFor(.5);
    EXPECT_FALSE(IsOffered());

    Press(Key::Escape);
    TutorialController::StartDialogue(Dialogue::Map);
    ASSERT_TRUE(PlayUntil(isTaught, 60));
    LeaveLesson();
    Click("buttonWorldmap");
    PlayFor(.5);
    EXPECT_TRUE(IsOffered());
}

// The touch that ends the absence also reaches the lesson. Five seconds later the offer must still
// stand, and after the claim the lesson has to point at its tab as if nothing had come between.
TEST_F(ComingBack, TheTouchThatBringsTheOfferDoesNotTakeItAway) {
    const std::pair<int, std::function<void()>> touches[] = {
        {Dialogue::Relics, [] { ClickAt({}); }},  // goes on to a line that points at a tab
        {Dialogue::AbilityStones, [] { Click(ImageTutorial::Current()->Key()); }}};
    for (const auto& [step, touch] : touches) {
        SCOPED_TRACE(step);
        TutorialController::StartDialogue(step);
        ASSERT_TRUE(PlayUntil(UIElementTutorial::IsTalking));
        LeaveLesson();
        touch();
        PlayFor(5);
        EXPECT_TRUE(IsOffered());

        Click("normalRewardButton");
        ASSERT_TRUE(PlayUntil(ImageTutorial::Current, 5));
        EXPECT_EQ(ImageTutorial::Current()->tutorialEventKey, "tab_role");
        // Ends the lesson that is still pointing, so that the next round can start its own.
        TutorialController::Instance()->CloseFocus();
    }
}

// The package covers the whole hour asleep but is set to have ended before the claim. The sum paid
// must be the one on display, not one worked out anew at the click.
TEST_F(ComingBack, BringsTheExperienceThatItShowsThoughThePackageHasEndedMeanwhile) {
    GamePlayData& record = Save().GetGamePlayData();
    record.SetGrowUpPackageTime(Timer::Time() + 2h);
    PlayFor(1);
    int64_t before = Save().GetExp();
    Sleep(1h);
    ASSERT_TRUE(IsOffered());
    PlayFor(2);
    std::string shown = TextAt("expText");
    record.SetGrowUpPackageTime(Timer::Time() - 1h);
    Click("normalRewardButton");
    EXPECT_EQ(Utils::GetThousandCommaText(Save().GetExp() - before), shown);
}

TEST_F(ComingBack, APackageThatEndsMeanwhileCountsForTheTimeThatItRan) {
    // The current stage equals the best one, so no payment moves it and the rounds can be compared
    // with each other.
    Save().GetPlayerData()._stageObscured = Save().GetPlayerData()._bestStageObscured = 200;
    auto awayWithPackageFor = [](std::chrono::minutes time) {
        Save().GetGamePlayData().SetGrowUpPackageTime(Timer::Time() + time);
        PlayFor(1);
        Sleep(10h);
        OfflineReward reward =
            MainController::Instance()->GetOfflineRewardSystem().Pay(OfflineRewardSystem::Claim::Plain);
        DialogManager::Instance()->CloseAll();
        return std::pair(double(reward.gold), double(reward.exp));
    };
    // The two extremes: a package that ended before the sleep, and one that outlasts all ten
    // hours.
    auto [gold, exp] = awayWithPackageFor(-10min);
    auto [mostGold, mostExp] = awayWithPackageFor(11h);
    EXPECT_GT(mostGold, 2 * gold);
    EXPECT_GT(mostExp, 1.4 * exp);

    // The eight hours that count are the first of the ten. A package of 4 h therefore covers 4 / 8
    // = .5; were the last eight counted, it would cover 2 / 8. Nine hours cover everything, and
    // two minutes are 2 / 480, about .004, within the tolerance of zero.
    for (auto [time, share] : {std::pair(2min, 0.), {4h, .5}, {9h, 1.}}) {
        auto [someGold, someExp] = awayWithPackageFor(time);
        EXPECT_NEAR((someGold - gold) / (mostGold - gold), share, .01);
        EXPECT_NEAR((someExp - exp) / (mostExp - exp), share, .01);
    }
}

TEST_F(ComingBack, TheBackKeyPaysTooSoThatPlayIsNotCountedAsTimeAway) {
    Sleep(10min);
    EXPECT_FALSE(IsShown("adRewardButton")) << "it would refuse him";
    uint64_t gold = Gold();
    Press(Key::Escape);
    EXPECT_GT(Gold(), gold);

    // Too short for an offer by itself, so one here would mean that the time before the claim was
    // still being counted.
    Sleep(100s);
    EXPECT_FALSE(IsOffered());
}

// Movement of the pointer starts the minute anew: after 58 + 58 s the offer still stands, and it
// closes within the next 3 s. It then pays the plain sum once, and the idle mode that was on
// before the sleep returns.
TEST_F(ComingBack, IsOfferedForAMinuteAndPaidIfNobodyIsThere) {
    ASSERT_TRUE(PlayUntil(GameUIController::IsSafeMode, 70));
    Sleep(1h);
    ASSERT_TRUE(PlayUntil(IsOffered, 20));
    PlayFor(58);
    Touches::Get().pointer.x += 1;
    PlayFor(58);
    ASSERT_TRUE(IsOffered());

    uint64_t gold = Gold() + OfflineRewardSystem::Compute(1h).gold;
    EXPECT_TRUE(PlayUntil([] { return !IsOffered(); }, 3));
    EXPECT_EQ(Gold(), gold);
    EXPECT_TRUE(PlayUntil(GameUIController::IsSafeMode, 70));
}

TEST_F(ComingBack, PaysTheDoubledGoldOnceUnlessThePlainKeyIsPressed) {
    // Far enough for the key that doubles the gold, which the offer does not show at the fixture's
    // stage 8.
    Save().GetPlayerData()._bestStageObscured = SpecDataController::GetOptionValue("SEASONPASS_OPEN_STAGE");
    MainController::Instance()->GetRoleStatSystem().UpdateSystem();
    PlayFor(1);

    // A way to leave the offer and how many times the plain gold it pays. Two is the default; the
    // plain key is the one exception.
    struct Way {
        const char* name;
        std::function<void()> leave;
        int times = 2;
    };

    const Way ways[] = {{"the key", [] { Click("adRewardButton"); }},
                        {"the plain key", [] { Click("normalRewardButton"); }, 1},
                        {"the back key", [] { Press(Key::Escape); }},
                        {"all dialogs are closed", [] { DialogManager::Instance()->CloseAll(); }},
                        {"the game is left", MainController::QuitGame}};
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
        Sleep(10min);
        ASSERT_TRUE(IsOffered());
        uint64_t gold = Gold() + way.times * OfflineRewardSystem::Compute(10min).gold;
        way.leave();
        // Checked with no play in between, so the payment has to be made by the time the way out
        // returns.
        EXPECT_EQ(Gold(), gold);
        EXPECT_FALSE(IsOffered());
    }
}

TEST_F(ComingBack, AClockSetBackPaysNothingAndOneYearsAheadEightHours) {
    // Saves under the current date, then starts the game anew under another one. The saved time
    // and the new date together make up the time away, so the save must come before the date is
    // changed.
    auto startAt = [this](DateTime date) {
        Save().Save();
        PlayFor(.1);
        options.date = date;
        StartGame();
        PlayFor(2);
    };
    // A copy, because startAt overwrites options.date.
    DateTime today = *options.date;

    startAt(today - std::chrono::days(400));
    EXPECT_FALSE(IsOffered());

    startAt(today + std::chrono::days(4'000));
    ASSERT_TRUE(IsOffered());
    EXPECT_EQ(TextAt("elapsedTimeText"), "08:00:00");
    Click("normalRewardButton");

    // The last save was made 4,000 days ahead, so today is once more a clock set back. It must
    // neither pay nor keep the battle from starting.
    startAt(today);
    EXPECT_FALSE(IsOffered());
    EXPECT_TRUE(PlayUntil(ORVGame::IsPlaying));
}

TEST_F(ComingBack, ARewardThatWasNotTakenWaitsForTheNextStart) {
    Sleep(1h);
    Save().Save();
    PlayFor(.1);

    options.resumesClock = true;
    StartGame();
    ASSERT_TRUE(IsOffered());
    // Seconds are left open, as saving and starting may add a few to the hour.
    EXPECT_TRUE(TextAt("elapsedTimeText").starts_with("01:00:"));
    EXPECT_TRUE(ORVSound::ins->bgmList[MusicTrack::Land].IsPlaying());
    PlayFor(.5);
    Click("normalRewardButton");
    EXPECT_TRUE(PlayUntil(ORVGame::IsPlaying));
}

// One level is gained while a dialog is open and is saved untold. The experience is then put one
// point below the next level, so the claim after the restart brings at least one more. Both must
// be told together: for two levels that is start 40, 200 jewels and 2 points.
TEST_F(ComingBack, ItsLevelsAreToldWithThoseThatWaitedAsTheGameWasClosed) {
    PlayerData& data = Save().GetPlayerData();
    Open(DialogType::DialogReinforce);
    ORVGame::Instance()->AddExp(int(data.GetNeedExp()));
    data.exp = data.GetNeedExp() - 1;
    Save().Save();
    PlayFor(.1);

    *options.date += 1h;
    StartGame();
    ASSERT_TRUE(IsOffered());
    PlayFor(.5);
    Click("normalRewardButton");
    ASSERT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogReward); }));
    auto game = ORVGame::Instance();
    int levels = int(Save().GetLevel()) - 40;
    EXPECT_GE(levels, 2);
    EXPECT_EQ(std::tuple(game->_levelUpStartLv, game->_levelUpJewel, game->_levelUpPoint),
              std::tuple(40, 100 * levels, levels));
}

class ComingBackInAWindow : public ComingBack {
protected:
    void SetUp() override {
        // Before the base SetUp, which already starts the game.
        UseScreen();
        ComingBack::SetUp();
    }
};

// Uses the application's real loop instead of single frames, so the time away can come only from
// the clock. The boot clock jumps by 7 h at the end of the second frame, and the frames up to the
// tenth leave room to notice it and open the offer. Seven hours stay under the limit of eight, so
// the text shows them in full.
TEST_F(ComingBackInAWindow, ANightWithTheLidClosedCounts) {
    int frames = 0;
    auto frameEnd = GameLoop::Get().onFrameEnd.Subscribe([&] {
        if (++frames == 2) secondsSlept += 7 * 3600;
        if (frames == 10) program->application.Quit();
    });
    program->application.Run();

    ASSERT_TRUE(IsOffered());
    EXPECT_TRUE(TextAt("elapsedTimeText").starts_with("07:00:0"));
}

TEST_F(ComingBack, BringsNothingBeforeItsMission) {
    // The fixture stands exactly on the lowest step that counts, so this is the nearest one that
    // does not.
    --Save().GetCurrentMission()->step;
    Sleep(1h);
    EXPECT_FALSE(IsOffered());
}
}
}
