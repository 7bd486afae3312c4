// Whole starts of the game on one data folder, as a player sees them.
#include <gtest/gtest.h>
#include <filesystem>
#include "core/main_controller.h"
#include "core/program.h"
#include "data/player_data_controller.h"
#include "engine/base/log.h"

namespace Orvane {
namespace {

// Each Run builds a new Program on the same folder, so a later run sees just what earlier ones
// left there or on the server. The process id in the folder name keeps parallel test processes
// apart.
class Start : public testing::Test {
protected:
    void SetUp() override { std::filesystem::remove_all(folder); }
    void TearDown() override { std::filesystem::remove_all(folder); }

    // Runs a game until it is there, then what the test does with it.
    template <class Play> void Run(Play play) {
        KeptLog log;
        Program program({.data = folder, .date = FirstDate});
        // The number of frames a start takes is not fixed, so it plays until the controller is
        // initialized, with 600 frames as the limit.
        for (int frame = 0; frame < 600 && !IsRunning(); ++frame) program.application.Play(GameLoop::FrameLength);
        // A failed ASSERT leaves only Run, not the test that called it; play is then skipped and
        // asked keeps its old value.
        ASSERT_TRUE(IsRunning());
        EXPECT_EQ(MainController::Instance()->InitStepProgress, 1);
        play(program);
        EXPECT_EQ(log.Lines(LogLevel::Error), std::vector<std::string>());
        // Counted anew for each run, after play, so requests made during play are included.
        asked = 0;
        for (auto& line : log.Lines(LogLevel::Info)) asked += line.find("/cdn/") != line.npos;
    }
    static bool IsRunning() { return MainController::Instance() && MainController::Instance()->Initialized; }

    std::string folder = testing::TempDir() + "start_" + std::to_string(getpid());
    int asked = 0;  // for bundles
};

TEST_F(Start, GoesOnWhereTheLastOneEnded) {
    std::string uid;
    Run([&](Program& program) {
        auto player = PlayerDataController::Instance();
        uid = player->UID;
        EXPECT_EQ(SettingsStore().GetText("local_uid"), uid);
        EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), 1000u);
        program.application.Play(1);
        EXPECT_GT(player->GetLastServerTimestamp(), 0);  // the first save has reached the server
        // Added after the first save has reached the server, so quitting has to keep it: 1000 +
        // 500 = 1500 in the next run.
        player->AddGold(500);
        MainController::QuitGame();
    });
    EXPECT_EQ(asked, 2);
    Run([&](Program&) {
        auto player = PlayerDataController::Instance();
        EXPECT_EQ(player->UID, uid);
        EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), 1500u);
    });
    EXPECT_EQ(asked, 0);  // tables and texts were kept
}

TEST_F(Start, ALostDeviceGetsItsGameFromTheServer) {
    Run([](Program& program) {
        PlayerDataController::Instance()->AddGold(500);
        MainController::Instance()->ForceSaveUserData();
        // Gives the forced save time to reach the server before the program ends.
        program.application.Play(2);
    });
    // Removes the local save at the end of a run, so that the last start has to take the 1500 gold
    // from the server.
    Run([](Program&) { FileStore().Delete(PlayerDataController::localPath); });
    Run([](Program&) { EXPECT_EQ(PlayerDataController::Instance()->GetCurrency(CurrencyType::GOLD), 1500u); });
}
}
}
