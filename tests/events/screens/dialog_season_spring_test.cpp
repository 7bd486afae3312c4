/*
 * Plays the spring season's dialog by clicks: the dice board, the quests, the packages and the
 * costume exchange. A click settles its result in the saved season data at once, while the screen
 * catches up in its own time, so the tests compare the two at chosen moments, and also after the
 * show is cut short or the game restarted. The fixture's Show opens a page, Written reads its
 * texts and Spring() gives the data behind them.
 */
#include "events/screens/dialog_season_spring.h"
#include "data/save/player_data.h"

#include "core/languages.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_entry.h"
#include "engine/stores/data_folder.h"
#include "events/screens/view_event_game.h"
#include "events/season_event_system.h"
#include "growth/screens/dialog_role.h"
#include "mates/collection/purification.h"
#include "missions/task_system.h"
#include "offline/store.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "support/screen_faults.h"
#include "support/veteran.h"
#include "ui/dialog_manager.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {
class SeasonDialog : public PlayedGame {
protected:
    void SetUp() override {
        StartGame();
        // Set in the running game only. A test that needs a start at this stage saves and starts
        // the game again.
        Save().GetPlayerData()._bestStageObscured = 400;
    }

    static SeasonEventData& Spring() { return *Save().GetSeasonEventData().spring; }

    static void Show(eEventMenuType page) {
        Open(DialogType::DialogSeasonSpring);
        // The pages count from 1 and the tabs from 0.
        Click(fmt::format("DialogSeasonSpring/tabGroup/_tabs[{}]", int(page) - 1));
        PlayFor(.1);
    }

    static bool ShowsReward() { return DialogManager::IsOpened(DialogType::DialogReward); }

    static void CloseReward() {
        // A missing reward is recorded as a failure, but the assertion leaves only this helper and
        // the test goes on.
        ASSERT_TRUE(ShowsReward());
        DialogManager::Instance()->Close(DialogType::DialogReward);
    }

    static std::string Written(const std::string& name) { return TextAt("DialogSeasonSpring/" + name); }

    // Not a milestone, whose claim is not counted.
    static void ClaimTask(eTaskGroup group) {
        // Ordinary tasks are filled far beyond their targets and milestones are held at 0, so that
        // the first claim button belongs to an ordinary task.
        for (const auto& task : *Save().GetPlayerTaskGroup(group))
            task->currentValue = TaskSystem::Spec(*task)->task_type.ends_with("task_complete_count") ? 0 : 1'000'000;

        // The dialog is opened anew after the values have changed, so that its list is built from
        // them.
        DialogManager::Instance()->CloseAll();
        Open(DialogType::DialogTask);
        Click(fmt::format("DialogTask/_tabs[{}]", int(group) - 1));
        PlayFor(.5);
        Click("DialogTask/buttonClaim[0]");
    }

    static ViewEventGame& Board() { return Find<ViewEventGame>("DialogSeasonSpring/listEventView"); }
};

TEST_F(SeasonDialog, TheTokenWalksToWhereTheThrowWasSettled) {
    Spring().boardIdx = 15;
    Show(eEventMenuType::GAME);
    Click("DialogSeasonSpring/_throwButton");
    EXPECT_FALSE(Board().IsGameProcess()) << "he has no die";

    // From 15, twelve steps lead to 27, which is tile 11 on a board of 16, and a push of three
    // back leads to 8. The lap pays 6 coins and the double one die.
    Board().ProcessGameStart(6, 6);  // over the start, and pushed back from 11 to 8
    PlayFor(1);
    // The throw is settled by now, but the screen must not tell: the coins still read 0, and no
    // second throw can be started during the show.
    EXPECT_EQ(Written("textUserEventCoin"), "0");
    EXPECT_NE(WhyUnreachable(Find("DialogSeasonSpring/_throwButton")), "");

    // The counter changes when the flying die arrives, before the reward dialog comes up. The
    // burst has to sit on the middle of the die icon.
    ASSERT_TRUE(PlayUntil([] { return Written("textUserDice") == "1"; }, 5));
    EXPECT_FALSE(ShowsReward()) << "the flying die tells the counter";
    EXPECT_LT(Distance(PlaceOnScreen(Find("FXRoot/burst")), AreaOnScreen(Find("trDiceIcon")).Centre()), 1);

    ASSERT_TRUE(PlayUntil(ShowsReward, 10));
    // Only now do token and coins show the settled state.
    EXPECT_EQ(Find<PlayerEventBoard>("DialogSeasonSpring/player").Item().Data().id, 8);
    EXPECT_EQ(Written("textUserEventCoin"), "6");
}

TEST_F(SeasonDialog, AThrowThatIsCutShortPaysOnce) {
    // One die for each throw: the first show is cut by Escape, the second by a restart.
    Spring().eventDice = 2;
    Show(eEventMenuType::GAME);
    Click("DialogSeasonSpring/_throwButton");
    // The faces are not fixed here, so the state right after the click serves as the measure, and
    // not set numbers.
    auto stock = [] { return std::tuple(Spring().boardIdx, Spring().eventDice, Spring().eventCoin); };
    auto settled = stock();

    // Closing the dialog during the show brings the reward at once. Reopened, it must not go on
    // with the old throw, even after six seconds.
    Press(Key::Escape);
    CloseReward();
    Show(eEventMenuType::GAME);
    PlayFor(6);
    EXPECT_FALSE(ShowsReward());
    EXPECT_EQ(stock(), settled);

    Click("DialogSeasonSpring/_throwButton");
    settled = stock();
    PlayFor(.2);
    // The test makes no save before this, so position, dice and coins survive only if the throw
    // itself has stored them.
    StartGame();
    EXPECT_EQ(stock(), settled);
    EXPECT_EQ(Spring().accUseDiceCount, 2);
}

TEST_F(SeasonDialog, StaysTrueOverMidnightAndClosesAtTheEnd) {
    // Five more than the quest asks for; the row must stop at 30/30.
    MainController::EventSystem().OnBeastKillCountAdded.Raise(35);
    Show(eEventMenuType::QUEST);
    EXPECT_EQ(Written("textProgress[0]"), "30/30");
    Click("DialogSeasonSpring/goClaimButton");
    CloseReward();
    EXPECT_EQ(Written("textUserDice"), "4");
    // The finished quest is read in row 0 before the claim and in row 2 after it.
    EXPECT_EQ(Written("textProgress[2]"), "30/30");

    // Makes the stored day look like yesterday's, so the next check takes it for a new day without
    // the clock having to reach midnight. The open page must then show the quest at zero again.
    --Save().GetSeasonEventData().dayFromBase;
    PlayFor(1.5);
    EXPECT_EQ(Written("textProgress[2]"), "0/30");

    // The end is put at the present moment; the next frames must close the dialog and clear the
    // running event's id.
    Spring().endDate = Timer::Time();
    PlayFor(.1);
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogSeasonSpring));
    EXPECT_EQ(Save().GetSeasonEventData().id, 0);
}

// For each type of quest, its button must lead to the right place, and the deed done there must
// raise the quest's count. All cases run in one game on one quest, whose table row is rewritten
// each time.
TEST_F(SeasonDialog, AQuestLeadsToWhereItsDeedIsCounted) {
    using enum DialogType;
    constexpr double longestFight = 180;  // seconds

    // Nothing to do: the hero fights by himself while PlayUntil lets the time run.
    auto fight = [] {};
    auto train = [] { Click("DialogReinforce/_levelUp[0]"); };
    auto draw = [] {
        Click("DialogShop/selectGroup/_tabs[0]");
        PlayFor(.5);
        Click("_eqDaily/_btnBuy");
    };
    auto openBox = [] {
        auto box = Save().AddMateBox(MateBoxItem::TutorialId, "test");
        Purification::Start(box);
        box->ImmediatePurify();
        Purification::ProcessReward(box);
    };
    auto beReborn = [] {
        // The tutorial has opened over the dialog and would take the click.
        DialogManager::Instance()->Close(DialogRebirthTutorial);
        Click("DialogRebirth/_rebirth");
    };
    auto enterDungeon = [] { DungeonEntry::StartDungeon(SideDungeon::Gold, /*level=*/0, eDungeonEnterType::Normal); };

    struct Case {
        const char* taskType;
        // Empty when no dialog is expected and the season's own has to close, as for fights on the
        // stage. DialogSeasonSpring means that the button leaves the player where he is.
        std::optional<DialogType> leadsTo;
        // A plain function pointer, so a deed cannot capture anything from the test.
        void (*deed)();
    };

    const Case cases[] = {{"enemy_kill_count", {}, fight},
                          {"boss_kill_count", {}, fight},
                          {"stage_clear_count", DialogSeasonSpring, fight},
                          {"reinforce_count", DialogReinforce, train},
                          {"equipment_acquisition_count", DialogShop, draw},
                          {"purification_count", DialogMate, openBox},
                          {"daily_task_complete_count", DialogTask, [] { ClaimTask(eTaskGroup::Daily); }},
                          {"weekly_task_complete_count", DialogSeasonSpring, [] { ClaimTask(eTaskGroup::Weekly); }},
                          {"rush_count", {}, [] { Click("rushButtonRoot"); }},
                          {"returning_count", DialogRebirth, beReborn},
                          {"dungeon_enter_count", DialogDungeon, enterDungeon}};

    BecomeVeteran();
    StartGame();
    // With a single quest there is only one title and one button to find.
    Spring().tasks.resize(1);
    SeasonEventTask& quest = *Spring().tasks.front();
    // Writing to the table row itself turns the same quest into another type without a restart.
    auto& row = const_cast<SeasonEventTaskSpecData&>(*SeasonEventSystem::Spec(quest));
    // Out of reach, so the quest is not completed by a deed and keeps the button that leads on.
    row.target = 1'000'000;

    for (const Case& one : cases) {
        SCOPED_TRACE(one.taskType);
        // The case before may have sent the hero into a rush, a rebirth or a dungeon; the next one
        // starts only when a stage is being played and the rush is free.
        ASSERT_TRUE(PlayUntil([] { return ORVGame::IsPlaying() && !ORVGame::RushLocked(); }));
        while (DialogManager::Instance()->LastOpened()) DialogManager::Instance()->CloseAll();
        SafeModeController::Instance()->OnSafeModeControllerTouch(/*safeModeActive=*/false);
        row.task_type = one.taskType;
        quest.currentValue = 0;

        Show(eEventMenuType::QUEST);
        // A title that still holds "_count" would be the bare task type, with no text found for
        // it.
        EXPECT_EQ(Written("textTitle").find("_count"), std::string::npos);
        Click("DialogSeasonSpring/goNavigateButton");
        PlayFor(.6);
        EXPECT_EQ(DialogManager::IsOpened(DialogSeasonSpring), one.leadsTo == DialogSeasonSpring);
        if (one.leadsTo) ASSERT_TRUE(DialogManager::IsOpened(*one.leadsTo));

        one.deed();
        // One counted deed is enough. The long limit is there for the fights, which take their own
        // time.
        EXPECT_TRUE(PlayUntil([&] { return quest.currentValue > 0; }, longestFight));
    }
}

TEST_F(SeasonDialog, EachPackageDeliversOnceAlsoWhenTheStoreReportsItAgain) {
    // Dice, coins, mileage and VIP points, in this order in every comparison below.
    auto goods = [] {
        return std::tuple(int(Spring().eventDice), int(Spring().eventCoin), Spring().eventMileage,
                          Save().GetAccumulatedVipPoint());
    };
    auto buy = [](int cell) {
        Click(fmt::format("DialogSeasonSpring/listEventPackageData[{}]/{}", cell, cell == 0 ? "_take" : "_buy"));
        PlayFor(.3);
        // The gift brings up no store sheet, so the consent is given only where one is shown.
        if (IsShown("StoreSheet/_yes")) Click("StoreSheet/_yes");
        PlayFor(.3);
    };

    Save().Save();
    StartGame();  // with the stats of that stage, which free him of advertisements
    Show(eEventMenuType::PACKAGE);
    buy(0);
    CloseReward();
    buy(0);
    EXPECT_EQ(goods(), std::tuple(3, 0, 50, 0)) << "the gift has to be waited for";

    buy(1);
    CloseReward();
    // The package adds 20 dice, 50 coins, 50 mileage and 20 VIP points to what the gift has left.
    EXPECT_EQ(goods(), std::tuple(23, 50, 100, 20));
    buy(2);
    CloseReward();
    EXPECT_EQ(goods(), std::tuple(73, 200, 200, 70));

    uint64_t gems = Save().GetCurrency(CurrencyType::GEM);
    // From here on nothing is saved, so the last package is delivered to the running game only and
    // its order stays open at the store.
    MainController::Instance()->StopSave = true;
    buy(3);
    ASSERT_EQ(Store::Pending().size(), 1u);
    // The first start delivers the open order again to a save that does not know it: 73 dice and
    // 100 make 173. The second start must add nothing more.
    for (int start = 1; start <= 2; ++start) {
        StartGame();
        EXPECT_EQ(goods(), std::tuple(173, 550, 450, 170));
        EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), gems + 800);
    }
}

TEST_F(SeasonDialog, TheWardrobeLeadsToTheExchangeAndBack) {
    constexpr int bowHat = 23;
    Save().GetPlayerData().obscuredlevel = 20;
    // Exactly the price of the hat, as the coins read 0 after the purchase.
    Spring().eventCoin = 600;
    auto& hero = dynamic_cast<DialogRole&>(Open(DialogType::DialogRole));
    hero.SetPage(DialogRole::Tab::Skin);
    // The costume chosen here is the one the exchange must open at, and the way back must find it
    // again, since the buttons that follow name no costume.
    hero.CostumeTabMove(*SpecDataController::Instance()->GetSkinSpecDataById(bowHat));
    PlayFor(.5);

    Click("DialogRole/_btnEvent");
    PlayFor(.6);
    Click("DialogSeasonSpring/goBuyButton");
    CloseReward();
    EXPECT_TRUE(Save().GetSkinDataSet().IsHaveSkin(bowHat));
    EXPECT_EQ(Written("textUserEventCoin"), "0");

    Click("DialogSeasonSpring/goHaveButton");
    PlayFor(.6);
    Click("DialogRole/_btnEq");
    EXPECT_TRUE(Save().GetSkinDataSet().IsEq(/*weaponType=*/2, /*type=*/2, bowHat));
}

TEST_F(SeasonDialog, EveryPageReadsWellInEveryLanguage) {
    using enum eEventMenuType;
    constexpr int gemTab = 5;
    auto& fair = dynamic_cast<DialogSeasonSpring&>(Open(DialogType::DialogSeasonSpring));

    for (const KnownLanguage& known : knownLanguages) {
        FileStore().SetInt("lang", int(known.language));
        SpecDataController::UpdateManagedTexts();
        auto proofread = [&] {
            // One frame lets the page lay itself out before its faults are read.
            PlayFor(GameLoop::FrameLength);
            EXPECT_EQ(FaultsOf(fair.GetNode()), std::vector<std::string>{}) << known.code;
        };

        // The exchange comes last, so its page is open when its tabs are gone through below.
        for (eEventMenuType page : {GAME, QUEST, PACKAGE, EXCHANGE}) {
            fair.GotoView(page);
            proofread();
        }
        for (int tab : {gemTab, 4, 3, 2, 1}) {
            fair.GotoExchangeTab(tab, /*typeID=*/1);
            proofread();
        }
    }
}
}
}
