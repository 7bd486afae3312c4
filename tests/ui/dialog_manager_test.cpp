#include "ui/dialog_manager.h"

#include "engine/time/game_clock.h"
#include "engine/ui/canvas.h"
#include "missions/image_tutorial.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {
namespace {
using enum DialogType;

class Dialogs : public PlayedGame {
protected:
    Dialogs() { StartGame(); }

    static void Ask(std::function<void()> yes) {
        auto& ask = Orvane::DialogAsk::Get();
        ask.SetTitle("Sure?").SetOnEventOK(std::move(yes), "Yes").SetOnEventNO({}, "No").Open();
        PlayFor(.3);
    }

    static void TouchBeside() { ClickAt({0, 800}); }
};

TEST_F(Dialogs, TheBackKeyAsksToLeaveAndClosesTheTopDialog) {
    auto pause = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    Press(Key::Escape);
    PlayFor(.3);
    EXPECT_EQ(Find("DialogExit/DialogFrame").Scale().x, 1) << "it pops in while the battle stands still";

    Ask([] {});
    Press(Key::Escape);
    EXPECT_FALSE(DialogManager::IsOpened(DialogAsk));
    EXPECT_TRUE(DialogManager::IsOpened(DialogExit));
    Click("DialogExit/_close");
    EXPECT_FALSE(DialogManager::IsAnyOpened());
    EXPECT_FALSE(IsShown("backBlocker") || IsShown("betweenBlocker"));
}

TEST_F(Dialogs, EachOpeningIsSeenAgain) {
    for (int opening = 0; opening < 2; ++opening) {
        DialogManager::Instance()->Open(DialogReinforce);
        DialogManager::Instance()->Open(DialogAsk);
        PlayFor(.02);
        EXPECT_LT(Find("DialogReinforce").Position().y, -100) << "it slides up";
        EXPECT_LT(Find("DialogAsk/DialogFrame").Scale().x, .9f) << "it pops in";

        PlayFor(.4);
        EXPECT_EQ(Find("DialogReinforce").Position(), Vec2{});
        EXPECT_EQ(Find("DialogAsk/DialogFrame").Scale().x, 1);
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(Dialogs, ASecondDialogCoversTheFirstAndOnlySomeCloseByATouchBeside) {
    DialogManager::Instance()->Open(DialogExit);
    int first = 0;
    int second = 0;
    Ask([&] { ++first; });
    Ask([&] { ++second; });
    EXPECT_NE(WhyUnreachable(Find("DialogExit/_close")), "");
    EXPECT_FALSE(IsShown("backBlocker") || IsShown("buttonNegative"));

    TouchBeside();
    Click("DialogAsk/buttonPositive");
    EXPECT_EQ(first, 0);
    EXPECT_EQ(second, 1);

    Orvane::DialogAsk::Leave();
    EXPECT_EQ(WhyUnreachable(Find("DialogExit/_close")), "");
    PlayFor(.6);  // it has gone by itself
    TouchBeside();
    EXPECT_FALSE(DialogManager::IsAnyOpened());
}

TEST_F(Dialogs, AHelpBubbleGoesWhenADialogComesByItself) {
    Open(DialogVip);
    Tap("DialogVip/_help");
    ASSERT_TRUE(IsShown("DialogVip/_goDescRoot"));

    DialogManager::Instance()->Open(DialogExit);
    EXPECT_FALSE(IsShown("_goDescRoot"));
}

// The key lies beside the dialog that it opens.
TEST_F(Dialogs, ADoubleClickOnAKeyLeavesItsDialogOpen) {
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));  // until then the HUD takes no touches
    Vec2 key = AreaOnScreen(Find("_profileButton")).Centre();
    ClickAt(key);
    PlayFor(.2);
    ClickAt(key);
    EXPECT_TRUE(DialogManager::IsOpened(DialogNickname));

    PlayFor(.5);
    ClickAt(key);
    EXPECT_FALSE(DialogManager::IsAnyOpened());
}

TEST_F(Dialogs, AClickThatWasMeantForTheBattleClosesNothingThatComesByItself) {
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
    DialogManager::Instance()->Open(DialogExit);
    for (bool isSeen : {false, true}) {
        PlayFor(isSeen ? .5 : .2);
        ClickAt(AreaOnScreen(Find("DialogExit/_close")).Centre());
        EXPECT_EQ(DialogManager::IsOpened(DialogExit), !isSeen);
    }
}

TEST_F(Dialogs, WhatTheTutorialPointsAtStaysOpen) {
    DialogManager::Instance()->Open(DialogExit);
    PlayFor(.3);
    Node& target = Find("buttonExitGame");
    target.Add(MakeComponent<ImageTutorial>());
    PlayFor(.1);
    Touches::Get().focus = target;

    Press(Key::Escape);
    DialogManager::Instance()->CloseAll();
    EXPECT_TRUE(DialogManager::IsOpened(DialogExit));
    EXPECT_TRUE(log->Has("Can't close"));
}

TEST_F(Dialogs, OneWithoutAPrefabCountsAsClosed) {
    AllowErrors("there is no dialog");
    EXPECT_EQ(DialogManager::Instance()->Open(DialogMessage), nullptr);
    EXPECT_TRUE(log->Has("there is no dialog of the type DialogMessage"));
    DialogManager::Instance()->Close(DialogMessage);
    EXPECT_FALSE(DialogManager::IsAnyOpened());
}
}
}
