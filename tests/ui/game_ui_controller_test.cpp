#include "ui/game_ui_controller.h"

#include "analytics/ad_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "engine/ui/canvas.h"
#include "engine/ui/group.h"
#include "rewards/screens/dialog_reward.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "ui/flying_icon.h"

namespace Orvane {
namespace {
class Hud : public PlayedGame {
protected:
    void SetUp() override {
        options.prefabs = {SOURCE_FOLDER "/tests/support/prefabs"};
        StartGame();
    }

    static Node& ToastNode() { return Find("alertText").FindAbove<Group>()->GetNode(); }

    static float ToastAlpha() { return ToastNode().Find<Group>()->alpha; }
};

TEST_F(Hud, SaysThatThereIsNoAdvertisement) {
    AdManager::ShowRewardAVIAd({}, "test");
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("local_367"));
}

TEST_F(Hud, ASecondToastReplacesTheFirstAndHasItsWholeTimeAlsoInAPause) {
    auto pause = GameClock::Get().scale.Ask(TimePriority::Aiming, 0);
    GameUIController::ShowAlertText("first");
    PlayFor(.5);
    GameUIController::ShowAlertText("second", 1);
    PlayFor(1.6);
    EXPECT_EQ(Toast(), "second");
    EXPECT_EQ(ToastAlpha(), 1);

    PlayFor(.85);
    EXPECT_NEAR(ToastAlpha(), .5f, .05f);
    PlayFor(.85);
    EXPECT_EQ(Toast(), "");
}

TEST_F(Hud, ALongToastStaysUntilItCanHaveBeenRead) {
    GameUIController::ShowAlert("mate_boxes_none");
    PlayFor(3);
    EXPECT_EQ(ToastAlpha(), 1);
    PlayFor(3);
    EXPECT_EQ(Toast(), "");
}

TEST_F(Hud, AToastKeepsClearOfTheTopDialogAndStaysOnTheScreen) {
    GameUIController::ShowAlertText("short");
    PlayFor(.3);
    float usual = AreaOnScreen(ToastNode()).y;

    Open(DialogType::DialogExit);
    GameUIController::ShowAlertText(fmt::format("{0} {0} {0}", "a text that is far too long for one line"));
    PlayFor(.3);
    EXPECT_GT(AreaOnScreen(ToastNode()).y, usual);
    EXPECT_TRUE(Screen::Canvas.Holds(AreaOnScreen(Find("alertText"))));
}

TEST_F(Hud, AToastLeavesTheWordsOfADialogThatOpensAfterIt) {
    GameUIController::ShowAlert("local_24");
    PlayFor(.2);
    float usual = AreaOnScreen(ToastNode()).y;
    Open(DialogType::DialogNoviceGuide);
    EXPECT_NE(Toast(), "");
    EXPECT_LT(AreaOnScreen(ToastNode()).Top(), AreaOnScreen(Find("DialogNoviceGuide/countDownText")).y);
    DialogManager::Instance()->CloseAll();
    EXPECT_EQ(AreaOnScreen(ToastNode()).y, usual);
}

TEST_F(Hud, AToastHidesNothingOfARewardHoweverMuchItIs) {
    for (int count : {1, 20}) {
        GameUIController::ShowAlert("post_reward_complete");
        GameUIController::ShowReward(eRewardDialogType::Shop, "", "", RewardDatas(count, {.cnt = 5}));
        ASSERT_TRUE(PlayUntil([] { return IsShown("DialogReward/_collect"); }));
        for (auto* part : {"DialogReward/_emblem", "DialogReward/_title", "DialogReward/_collect"})
            EXPECT_FALSE(AreaOnScreen(ToastNode()).Meets(AreaOnScreen(Find(part)))) << count << ", " << part;
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(Hud, TheNoteOfAMissionLiesOverTheTabsAndBelowTheKeysOfAReward) {
    auto isOverTheTabs = [] {
        constexpr float keysOfAReward = 200;  // from the lower edge
        return AreaOnScreen(ToastNode()).Top() < keysOfAReward - Screen::Canvas.h / 2;
    };
    GameUIController::ShowMissionAlert();
    PlayFor(.5);
    EXPECT_TRUE(isOverTheTabs());
    GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {});
    PlayFor(.1);
    EXPECT_TRUE(isOverTheTabs()) << "a draw finishes a mission, and shows its pieces then";
    PlayFor(4);
    GameUIController::ShowMissionAlert();
    PlayFor(.5);
    EXPECT_TRUE(isOverTheTabs());
}

TEST_F(Hud, OverARewardTheNoteOfAMissionMakesRoomForAnyOther) {
    auto showBoth = [](bool missionFirst) {
        if (missionFirst) GameUIController::ShowMissionAlert();
        GameUIController::ShowAlert("alert_4");
        if (!missionFirst) GameUIController::ShowMissionAlert();
        PlayFor(.3);
    };
    auto toasts = [] { return FindAll("alertText").size(); };
    showBoth(true);
    EXPECT_EQ(toasts(), 2);
    GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {});
    for (bool missionFirst : {true, false}) {
        PlayFor(.3);
        EXPECT_EQ(toasts(), 1);
        EXPECT_EQ(Toast(), ToLocalizedString("alert_4"));
        showBoth(missionFirst);
    }

    PlayFor(4);
    GameUIController::ShowMissionAlert();
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("ui_mission_complete_alert")) << "one that has faded takes no room";
}

TEST_F(Hud, TheNoteOfAStageLeavesTheTabsNamesAndAWindowsTitle) {
    for (bool isInWindow : {false, true}) {
        if (isInWindow) Open(DialogType::DialogRole);
        MainController::ShowCardPointRewardAlert({{.itemType = eItemType::CardPoint1, .cnt = 1}}, 200);
        PlayFor(.5);
        Rect note = AreaOnScreen(ToastNode());
        EXPECT_FALSE(IsShown("_txtLevel")) << "the hero's own words would look out from under it";
        for (const char* path : {"BarBottom", "_title", "_counters"})
            for (const Node* other : FindAll(path)) EXPECT_FALSE(AreaOnScreen(*other).Meets(note)) << path;
        PlayFor(4);
    }
    EXPECT_TRUE(IsShown("_txtLevel"));
}

TEST_F(Hud, TheNoteOfAMissionLeavesTheCloseKeyOfATab) {
    Open(DialogType::DialogRole);
    GameUIController::ShowMissionAlert();
    PlayFor(.5);
    EXPECT_FALSE(AreaOnScreen(ToastNode()).Meets(AreaOnScreen(Find("CloseButton"))));
}

TEST_F(Hud, RewardsAreShownOneAfterTheOtherWhoeverElseHearsTheClosing) {
    auto dialogs = DialogManager::Instance();
    auto heard = dialogs->GetDialog(DialogType::DialogReward)->OnDialogClosed.Subscribe([] {});
    std::string closed;
    for (char name : {'a', 'b', 'c'})
        GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {}, [&closed, name] { closed += name; });

    for (const char* expected : {"a", "ab", "abc"}) {
        ASSERT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
        dialogs->Close(DialogType::DialogReward);
        PlayFor(.1);
        EXPECT_EQ(closed, expected);
    }
    EXPECT_FALSE(DialogManager::IsAnyOpened());
}

TEST_F(Hud, RewardsThatWaitLieOverNoSideDungeonAndLetItsOwnComeFirst) {
    auto plays = [](eStageType type) {
        return PlayUntil([type] { return ORVGame::StageType() == type && ORVGame::IsPlaying(); }, 12);
    };
    std::string closed;
    for (char name : {'a', 'b', 'c'})
        GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {}, [&closed, name] { closed += name; });

    ORVGame::Instance()->EnterStage(eStageType::Gold);
    ASSERT_TRUE(plays(eStageType::Gold));
    EXPECT_EQ(closed, "a");
    EXPECT_FALSE(DialogManager::IsAnyOpened());

    Open(DialogType::DialogShop);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward)) << "nothing is covered there";
    DialogManager::Instance()->CloseAll();
    PlayFor(.1);
    EXPECT_FALSE(DialogManager::IsAnyOpened());

    ORVGame::Instance()->StageClear({});
    PlayFor(.9);
    EXPECT_EQ(TextAt("DialogReward/_txtSubTitle"), ToLocalizedString("reward_2") + "1");
    DialogManager::Instance()->Close(DialogType::DialogReward);
    EXPECT_EQ(closed, "ab");
    ASSERT_TRUE(plays(eStageType::Wave));
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
}

TEST_F(Hud, IconsFlyToTheirPlacesAndGoBackToTheirPool) {
    auto pause = GameClock::Get().scale.Ask(TimePriority::Aiming, 0);
    const std::pair<const char*, const char*> routes[] = {{"gold", "_counters[0]/icon"},
                                                          {"gem", "_counters[1]/icon"},
                                                          {"ability_point", "bottomTabImages[2]"},
                                                          {"equipment", "bottomTabImages[2]"}};
    for (auto [key, target] : routes) {
        SCOPED_TRACE(key);
        GameUIController::SpawnFXGet(key, 3, Find("_autoButton"), 1);
        ASSERT_TRUE(PlayUntil([&] { return Find(target).Scale().x > 1; }, 1.2));

        PlayFor(.5);
        EXPECT_EQ(Pools::Get().CountOut("FXGet"), 3);
        for (Node* burst : FindAll("FXRoot/burst"))
            EXPECT_LT(Distance(PlaceOnScreen(*burst), AreaOnScreen(Find(target)).Centre()), 1);

        PlayFor(1);
        EXPECT_EQ(Pools::Get().CountOut("FXGet"), 0);
    }

    GameUIController::SpawnFXGet("no such thing", 3, Find("_autoButton"));
    GameUIController::CreateAbilityGetFX({.5f, .5f});
    PlayFor(1.5);
    EXPECT_LT(Distance(PlaceOnScreen(Find("FXRoot/burst")), PlaceOnScreen(Find("bottomTabImages[2]"))), 1);
}

TEST_F(Hud, NothingThatFliesCrossesADialogThatOpens) {
    Save().SetCurrency(CurrencyType::GEM, 1000);
    GameUIController::SpawnFXGet("gem", 10, Find("_autoButton"), 100);
    GameUIController::CreateAbilityGetFX({.5f, .5f});
    PlayFor(.2);
    EXPECT_TRUE(IsShown("FXRoot/icon"));

    DialogManager::Instance()->Open(DialogType::DialogExit);
    for (int frame = 0; frame < 40; ++frame) {  // the last of them has not set out yet
        PlayFor(.02);
        ASSERT_FALSE(IsShown("FXRoot/icon"));
    }
    EXPECT_EQ(TextAt("_counters[1]/amount"), "1,000") << "they count as landed";

    GameUIController::SpawnFXGet("gem", 1, Find("DialogExit/_close"));
    PlayFor(.2);
    EXPECT_TRUE(IsShown("FXRoot/icon")) << "what the dialog itself pays flies over it";
}

TEST_F(Hud, WhatFliesToACounterIsCountedAsItLandsAndASpendingAtOnce) {
    auto shown = [](double seconds) {
        PlayFor(seconds);
        return TextAt("_counters[1]/amount");
    };
    Save().SetCurrency(CurrencyType::GEM, 1000);
    EXPECT_EQ(shown(.4), "1,000");

    Save().SetCurrency(CurrencyType::GEM, 1100);
    GameUIController::SpawnFXGet("gem", 3, Find("_autoButton"), 100);
    EXPECT_EQ(shown(.4), "1,000");
    Save().SetCurrency(CurrencyType::GEM, 900);
    EXPECT_EQ(shown(.4), "800");
    EXPECT_EQ(shown(.7), "900");
}
}
}
