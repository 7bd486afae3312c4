#include "chronicle.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data.h"

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "debug/game_debug_helper.h"
#include "missions/tutorial_controller.h"
#include "pace.h"
#include "support/played_game.h"
#include "support/way_out.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {
namespace {
using Standstill = PlayedGame;

TEST_F(Standstill, IsAnErrorWhenTheWaveStopsButNotWhileADialogHoldsTheBattle) {
    StartGame();
    AllowErrors("Standstill");
    Chronicle chronicle;
    chronicle.Watch();
    PlayFor(6);

    {
        Open(DialogType::DialogExit);
        auto pause = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
        PlayFor(Chronicle::Standstill + 1);
        DialogManager::Instance()->CloseAll();
    }
    EXPECT_FALSE(log->Has("Standstill"));
    EXPECT_EQ(chronicle.dialogs, std::set<std::string>{"DialogExit"});

    GameDebugHelper::Instance().SetMonsterDebug(true);
    PlayFor(Chronicle::Standstill + 5);
    EXPECT_TRUE(log->Has("Standstill"));
    EXPECT_GT(chronicle.longestStill, Chronicle::Standstill);
}

using Audit = PlayedGame;

TEST_F(Audit, TellsOnceOfEachNumberBelowZeroOrWrapped) {
    StartGame();
    AllowErrors("Below zero or wrapped");
    Chronicle chronicle;
    chronicle.Watch();
    PlayFor(2);
    ASSERT_TRUE(log->Lines(LogLevel::Error).empty());

    PlayerData& save = PlayerDataController::Instance()->GetPlayerData();
    save.currency._cardPoint2ObscuredULong -= 1;
    save.vipInfo._obscuredPoint = -1;
    save.clover.cloverExpList.back() = -20;
    save.enhanceStage = -2;
    PlayFor(3);

    EXPECT_TRUE(log->Has("currency._cardPoint2ObscuredULong is 18446744073709551615"));
    EXPECT_TRUE(log->Has("vipInfo._obscuredPoint is -1"));
    EXPECT_TRUE(log->Has("clover.cloverExpList is -20"));
    EXPECT_TRUE(log->Has("enhanceStage is -2"));
    EXPECT_EQ(log->Lines(LogLevel::Error).size(), 4u);
}

using Lulls = PlayedGame;

TEST_F(Lulls, AreVisitsInARowThatBroughtNothingNew) {
    StartGame();
    Chronicle chronicle;
    Pace pace(chronicle);
    for (int visit = 1; visit <= 3; ++visit) pace.EndVisit();
    EXPECT_EQ(pace.report.longest_lull.after_visit, 1);
    EXPECT_EQ(pace.report.longest_lull.visits, 2);

    auto save = PlayerDataController::Instance();
    save->SetLevel(save->GetLevel() + 1);
    for (int visit = 4; visit <= 6; ++visit) pace.EndVisit();
    save->GetGamePlayData().AddEquipmentCollection("12_4");
    pace.EndVisit();
    EXPECT_EQ(pace.report.longest_lull.visits, 2);
}

using WayOut = PlayedGame;

TEST_F(WayOut, LeadsOutOfDialogsAndNamesWhatTraps) {
    StartGame();
    Open(DialogType::DialogRole);
    DialogModel& question = Open(DialogType::DialogExit);
    EXPECT_EQ(TryToGetOut(), "");
    EXPECT_FALSE(DialogManager::IsAnyOpened());

    {
        auto comesBack = question.OnDialogClosed.Subscribe([&] { question.Open(); });
        question.Open();
        EXPECT_EQ(TryToGetOut(), "DialogExit");
    }
    EXPECT_EQ(TryToGetOut(), "");

    auto staysLocked = GameLoop::Get().onFrameEnd.Subscribe([] { MainController::Instance()->SetInputLock(true); });
    PlayFor(1);
    EXPECT_NE(TryToGetOut(), "");
}

TEST_F(WayOut, LeadsOutOfDialogsThatKeepADialogueWaiting) {
    StartGame();
    DialogAsk::Get().SetOnEventNO([] { DialogAsk::Get().Close(); }, "No").Open();
    Open(DialogType::DialogOfflineProgress);
    TutorialController::StartDialogue(Dialogue::MissionCard);
    EXPECT_EQ(TryToGetOut(), "");
}
}
}
