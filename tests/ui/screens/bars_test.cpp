#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "dungeons/dungeon_entry.h"
#include "engine/ui/canvas.h"
#include "missions/image_tutorial.h"
#include "passes/clover_rules.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "ui/dialog_model.h"
#include "ui/game_ui_controller.h"
#include "ui/navigation.h"
#include "ui/screens/bar_bottom.h"
#include "ui/screens/bar_top.h"
#include "ui/screens/button_task.h"

namespace Orvane {
namespace {
class Bars : public PlayedGame {
protected:
    void SetUp() override {
        options.prefabs = {SOURCE_FOLDER "/tests/support/prefabs"};
        StartGame();
        ASSERT_TRUE(PlayUntil([] { return WhyUnreachable(Find("_autoButton")).empty(); }));
    }

    static Vec2 TabPlace(int idx) { return {float(idx - 2) * 216, -880}; }

    static void PressTab(int idx) {
        ClickAt(TabPlace(idx));
        PlayFor(.5);
    }

    static void UnlockAll() {
        Save().SetLevel(6);
        Save().Option().shopOpened = true;
        Save().Option().monsterCardOpened = true;
        Save().Option().mateOpened = true;
        BarBottom::Instance()->UpdateTabs();
    }
};

TEST_F(Bars, LockedTabsSayWhenTheyOpen) {
    const std::string reasons[] = {
        ToLocalizedString("alert_unlock_stage", 12), ToLocalizedString("ui_alert_monsterCard_locked", 200),
        ToLocalizedString("alert_unlock_level", 2), ToLocalizedString("alert_unlock_stage", 151),
        ToLocalizedString("alert_unlock_level", DungeonEntry::GetUnlockLevel(SideDungeon::Gold))};
    for (int idx = 0; idx < BarBottom::TabCount; ++idx) {
        PressTab(idx);
        EXPECT_EQ(Toast(), reasons[idx]);
    }
    EXPECT_FALSE(DialogManager::IsAnyOpened());
    EXPECT_EQ(FindAll("bottomLockerImages").size(), 5u);

    UnlockAll();
    EXPECT_FALSE(IsShown("bottomLockerImages"));

    ORVGame::Instance()->_stageType = eStageType::Master;
    BarBottom::Instance()->UpdateTabs();
    EXPECT_EQ(FindAll("bottomLockerImages").size(), 5u);
    PressTab(BarBottom::RoleTab);
    EXPECT_EQ(Toast(), ToLocalizedString("local_4"));
}

TEST_F(Bars, AnAnswerToAClickGoesWithItsScreen) {
    std::string answer = ToLocalizedString("alert_unlock_stage", 151);
    auto ask = [&] {
        ClickAt(TabPlace(BarBottom::MatesTab));
        PlayFor(.2);
        EXPECT_EQ(Toast(), answer);
    };
    ask();
    Press(Key::Escape);
    EXPECT_EQ(Toast(), "");
    DialogManager::Instance()->CloseAll();
    PlayFor(.5);

    ask();
    Open(DialogType::DialogNoviceGuide);
    EXPECT_EQ(Toast(), answer) << "it has opened by itself";
}

TEST_F(Bars, ATabOpensItsDialogClosesTheOtherAndBecomesTheCloseKey) {
    UnlockAll();
    int shopClosings = 0;
    auto heard =
        DialogManager::Instance()->GetDialog(DialogType::DialogShop)->OnDialogClosed.Subscribe([&] { ++shopClosings; });

    PressTab(BarBottom::CardsTab);  // whether it has a dialog or not, the next press is taken
    PressTab(BarBottom::DungeonTab);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogDungeon));
    EXPECT_EQ(shopClosings, 0) << "it was never open";

    ClickAt(TabPlace(BarBottom::ShopTab));
    ClickAt(TabPlace(BarBottom::MatesTab));  // while the shop opens
    PlayFor(.5);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogShop));
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogDungeon));

    PressTab(BarBottom::ShopTab);
    EXPECT_FALSE(DialogManager::IsAnyOpened());
    EXPECT_FALSE(IsShown("CloseButton"));
}

TEST_F(Bars, WhoClosesADialogAsItOpensGetsTheNextAtOnce) {
    UnlockAll();
    ClickAt(TabPlace(BarBottom::ShopTab));
    Press(Key::Escape);
    PressTab(BarBottom::DungeonTab);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogDungeon));
}

TEST_F(Bars, ADoubleClickOpensOrClosesOnce) {
    constexpr double second = .2;
    UnlockAll();
    for (bool isOpen : {true, false}) {
        ClickAt(TabPlace(BarBottom::ShopTab));
        PlayFor(second);
        PressTab(BarBottom::ShopTab);
        EXPECT_EQ(DialogManager::IsOpened(DialogType::DialogShop), isOpen);
    }
}

// A tab's dialog that covers the bar, or never frees its press lock, shuts the player in.
TEST_F(Bars, EveryTabsDialogLeavesTheCloseKeyWorkingAlsoInAPause) {
    UnlockAll();
    auto paused = GameClock::Get().scale.Ask(TimePriority::Pause, 0);

    for (int idx = 0; idx < BarBottom::TabCount; ++idx) {
        PressTab(idx);
        if (!BarBottom::IsAnyDialogOpened()) continue;

        Click("CloseButton");
        EXPECT_FALSE(BarBottom::IsAnyDialogOpened()) << "tab " << idx;
    }
}

TEST_F(Bars, TheCloseKeyAlsoClosesWhatARuleHasOpenedBehindALockedTab) {
    Open(DialogType::DialogDungeon);
    EXPECT_TRUE(AreaOnScreen(Find("CloseButton")).Holds(TabPlace(BarBottom::DungeonTab)));
    Click("CloseButton");
    EXPECT_FALSE(DialogManager::IsAnyOpened());
}

TEST_F(Bars, ACounterLeadsToTheShopAndNeverOutOfIt) {
    Click("_counters[1]/_add");
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("alert_unlock_stage", 12));

    UnlockAll();
    for (int press = 0; press < 2; ++press) {
        Click("_counters[0]/_add");
        PlayFor(.5);
        EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogShop));
    }
}

TEST_F(Bars, AutoBattleOpensWithItsLevelAndIsRememberedAtTheNextStart) {
    int clicks = 0;
    auto heard = GameUIController::Instance()->OnAutoButtonClicked.Subscribe([&] { ++clicks; });
    Click("_autoButton");
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("alert_unlock_level", 2));
    EXPECT_FALSE(GameController::Instance()->_auto);

    UnlockAll();
    Click("_autoButton");
    ClickAt(AreaOnScreen(Find("_autoButton")).Centre());  // the second half of a double click
    EXPECT_EQ(clicks, 1);
    Save().Save();
    PlayFor(.1);

    StartGame();
    EXPECT_TRUE(GameController::Instance()->_auto);
    EXPECT_TRUE(IsShown("autoActiveObject"));
}

TEST_F(Bars, ExperienceWrapsAroundAtANewLevelAndStaysFullAtTheHighest) {
    auto& bar = Find<Gauge>("_tsExp");
    auto reach = [](int level, double share) {
        Save().SetLevel(level);
        Save().GetPlayerData().exp = int64_t(double(Save().GetNeedExp()) * share);
        BarTop::Instance()->RefreshExp();
    };
    reach(20, .8);
    PlayFor(.4);
    EXPECT_NEAR(bar.Value(), .8f, .02f);

    reach(23, .3);
    PlayFor(.1);
    EXPECT_GT(bar.Value(), .9f);
    PlayFor(.1);
    EXPECT_EQ(bar.Value(), 0);
    PlayFor(.5);
    EXPECT_NEAR(bar.Value(), .3f, .02f);
    EXPECT_EQ(TextAt("_txtLevel"), "23");

    reach(166, 0);
    EXPECT_EQ(bar.Value(), 1);
}

TEST_F(Bars, ThePowerFigurePopsAndCountsUpAfterAGain) {
    auto& stats = MainController::Instance()->GetRoleStatSystem();
    auto& figure = Find<Text>("_txtRoleForce");
    std::string before = figure.Shown();

    Save().Weapon1()->SetLevel(10);
    stats.UpdateEquipmentStatSystem();
    PlayFor(.1);
    EXPECT_GT(figure.GetNode().Scale().x, 1);
    PlayFor(.4);
    EXPECT_NE(figure.Shown(), before);
    EXPECT_EQ(figure.Shown(), Utils::GetThousandCommaText(stats.GetRoleForce()));
}

TEST_F(Bars, ThePowerFigureFollowsWhateverCountsForIt) {
    auto bow = std::make_shared<EquipmentItem>(/*id=*/4, /*grade=*/1, /*star=*/0);
    Save().GetEquipmentInventory().Add(bow);
    const std::function<void()> gains[] = {
        [&] { Save().GetEquipmentInventory().TryEquipItem(bow, EquipmentInventory::SecondHand); },
        [] { CloverRules::Activate(CloverSlot::Attack); },
    };
    for (auto& gain : gains) {
        std::string before = TextAt("_txtRoleForce");
        gain();
        PlayFor(1.5);
        EXPECT_NE(TextAt("_txtRoleForce"), before);
        EXPECT_EQ(TextAt("_txtRoleForce"),
                  Utils::GetThousandCommaText(MainController::Instance()->GetRoleStatSystem().GetRoleForce()));
    }
}

// A missing one fails in silence: the player waits for a pointer that never comes.
TEST_F(Bars, TheGuideAndTheTutorialFindTheirTargetsOnTheHud) {
    for (const char* key : {"tab_role", "tab_dungeon", "tab_reinforce", "main_rush", "main_swap", "main_auto_play",
                            "joystick_1", "joystick_2", "joystick_3", "joystick_4"})
        EXPECT_TRUE(HelperNavigation::Instance()->GetNavigation(key)) << key;

    std::vector<ImageTutorial*> targets;
    GameLoop::Get().Root().CollectBelow(targets);
    for (const char* key : {"tab_shop", "tab_monster_card", "tab_role", "tab_mate", "tab_dungeon", "tab_reinforce",
                            "main_auto_play", "main_swap", "main_world_map", "btn_clover", "btn_daily_reward",
                            "btn_season_pass", "main_rebirth", "main_rush", "menu_fold", "menu_mail"})
        EXPECT_EQ(std::ranges::count(targets, key, &ImageTutorial::tutorialEventKey), 1) << key;
}

TEST_F(Bars, TheTaskKeyCountsMissionsUntilTasksOpen) {
    if (!ButtonTask::Instance()) Prefabs::Get().Make("ButtonTask", GameUIController::Instance()->gameUICanvas.Get());
    auto mission = std::make_shared<GamePlayData::Mission>();
    mission->step = 5;
    Save().SetCurrentMission(mission);
    GameUIController::UpdateTaskButtonState();
    EXPECT_TRUE(TextAt("taskProgressText").starts_with("04/"));

    Save().Option().taskOpened = true;
    GameUIController::UpdateTaskButtonState();
    EXPECT_FALSE(IsShown("taskProgressText"));
}
}
}
