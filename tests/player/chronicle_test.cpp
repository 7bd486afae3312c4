#include "chronicle.h"

#include "debug/game_debug_helper.h"
#include "support/played_game.h"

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
}
}
