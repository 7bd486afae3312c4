// Whole starts of the game on one data folder, as a player sees them.
#include <gtest/gtest.h>
#include <csignal>
#include <filesystem>
#include <fstream>
#include "backend/network_manager.h"
#include "backend/screens/dialog_exit.h"
#include "backend/screens/dialog_net_work_error.h"
#include "backend/screens/dialog_update.h"
#include "core/app/program.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "support/game_driver.h"

namespace Orvane {
namespace {

const auto player = PlayerDataController::Instance;

uint64_t Gold() { return player()->GetCurrency(CurrencyType::GOLD); }

bool IsRunning() { return MainController::Instance() && MainController::Instance()->Initialized; }

// The button that the player sees on a panel, or none.
template <class Panel> Button* ShownButton() {
    std::vector<Button*> buttons;
    if (Panel::Instance()) Panel::Instance()->GetNode().CollectBelow(buttons);
    auto shown = std::ranges::find_if(buttons, [](Button* one) { return one->GetNode().IsActive(); });
    return shown == buttons.end() ? nullptr : *shown;
}

class Start : public testing::Test {
protected:
    void SetUp() override { std::filesystem::create_directories(folder); }

    void TearDown() override { std::filesystem::remove_all(folder); }

    // A program that asks the test's server.
    struct Game : KeptLog, Program {
        explicit Game(Start& test) : Program({.data = test.folder, .date = FirstDate}) {
            HttpClient::Get().Serve("offline", [&test](const HttpRequest& request) {
                test.asked.push_back(request.Path());
                auto answer = test.instead ? test.instead(request) : std::nullopt;
                return answer ? *answer : test.server.Answer(request);
            });
        }

        bool PlayUntil(std::function<bool()> holds) {
            for (int frame = 0; frame < 3600 && !holds(); ++frame) application.Play(GameLoop::FrameLength);
            return holds();
        }
    };

    // Starts without any trouble, then does what the test wants.
    template <class Play> void Run(Play play) {
        asked.clear();
        Game game(*this);
        ASSERT_TRUE(game.PlayUntil(IsRunning));
        EXPECT_EQ(MainController::Instance()->InitStepProgress, 1);
        play(game);
        EXPECT_EQ(game.Lines(LogLevel::Error), std::vector<std::string>());
    }

    int CountAsked(std::string_view part) const {
        return int(std::ranges::count_if(asked, [=](auto& path) { return path.find(part) != path.npos; }));
    }

    std::string folder = testing::TempDir() + "start_" + std::to_string(getpid());
    OfflineServer server{{.file = ":memory:", .surroundings = Surroundings::OfThisMachine()}};
    // A frame waits for the answers: between frames the test may look at what was asked, and speak for the server.
    std::vector<std::string> asked;
    std::function<std::optional<HttpAnswer>(const HttpRequest&)> instead;
};

TEST_F(Start, GoesOnWhereTheLastOneEnded) {
    std::string uid;
    Run([&](Program& program) {
        uid = player()->UID;
        EXPECT_EQ(SettingsStore().GetText("local_uid"), uid);
        EXPECT_EQ(Gold(), 1000u);
        program.application.Play(1);
        EXPECT_GT(player()->GetLastServerTimestamp(), 0);  // the first save has reached the server
        player()->AddGold(500);
        MainController::QuitGame();
    });
    EXPECT_EQ(CountAsked("/cdn/"), 2);
    Run([&](Program& program) {
        EXPECT_EQ(player()->UID, uid);
        EXPECT_EQ(Gold(), 1500u);
        player()->AddGold(500);
        raise(SIGTERM);  // the window's button takes the same way
        program.application.Play(1);
        EXPECT_TRUE(program.application.IsQuitting());
    });
    EXPECT_EQ(CountAsked("/cdn/"), 0);  // tables and texts were kept
    Run([](Program&) { EXPECT_EQ(Gold(), 2000u); });
}

TEST_F(Start, PaysWhatBecameDueMeanwhile) {
    auto cardMails = [] {
        return std::ranges::count(player()->GetPlayerData().localPostList, "card_daily_pack_reward_1",
                                  &ResPacketGetPostData::message);
    };
    auto buyCardPackThreeDaysAgo = [] {
        DateTime bought = Timer::Time() - std::chrono::hours(73);
        player()->GetGamePlayData().SetCardDailyPackStart(0, bought, bought + std::chrono::days(29));
    };
    Run([&](auto&) {
        buyCardPackThreeDaysAgo();
        EXPECT_EQ(cardMails(), 1);
        player()->GetVipInfo()._obscuredPoint = SpecDataController::Instance()->GetVipSpecData(1)->condition_1;
        MainController::QuitGame();
    });
    Run([&](auto&) {
        GameLoop::Get().Advance(1);
        EXPECT_EQ(cardMails(), 4);
        EXPECT_EQ(player()->GetVipLevel(), 1);
        EXPECT_EQ(CountAsked("setMemberData"), 1);

        buyCardPackThreeDaysAgo();
        GameLoop::Get().SetPaused(true);
        GameLoop::Get().SetPaused(false);
        EXPECT_EQ(cardMails(), 8);
    });
}

TEST_F(Start, TheBackKeyLeavesWithTheSaveAsItIs) {
    Run([](Program& program) {
        PlayerDataController::Instance()->AddGold(7);
        UserInterface::Get().keyboard.Press(Key::Escape);
        program.application.Play(.5);
        auto dialog = GameLoop::Get().Root().FindBelow<DialogExit>();
        ASSERT_TRUE(dialog->IsOpened());
        GameDriver::Click("buttonExitGame");
        program.application.Play(2);
        EXPECT_TRUE(program.application.IsQuitting());
    });
    Run([](Program&) { EXPECT_EQ(PlayerDataController::Instance()->GetCurrency(CurrencyType::GOLD), 1007u); });
}

TEST_F(Start, ALostDeviceGetsItsGameFromTheServer) {
    Run([](Program& program) {
        player()->AddGold(500);
        MainController::Instance()->ForceSaveUserData();
        program.application.Play(2);
    });
    Run([](Program&) { FileStore().Delete(PlayerDataController::localPath); });
    Run([](Program&) { EXPECT_EQ(Gold(), 1500u); });
}

TEST_F(Start, AServerThatHasLostEverythingCostsNothing) {
    Run([](Program&) {
        player()->AddGold(500);
        MainController::QuitGame();
    });
    std::string file = folder + "/damaged.db";
    std::ofstream(file) << std::string(5000, '?');
    OfflineServer empty({.file = file, .surroundings = Surroundings::OfThisMachine()});
    EXPECT_TRUE(std::filesystem::exists(file + ".damaged"));
    instead = [&](auto& request) { return std::optional(empty.Answer(request)); };
    Run([](Program&) { EXPECT_EQ(Gold(), 1500u); });
}

TEST_F(Start, AnotherAccountsSaveIsNotPlayed) {
    Run([](Program&) {
        player()->AddGold(500);
        player()->Save();
        SettingsStore().SetText("local_uid", "somebody else");
    });
    Run([](Program&) { EXPECT_EQ(Gold(), 1000u); });  // what the server has of this one
}

TEST_F(Start, DamagedTablesAreLoadedAgain) {
    Run([](Program&) {
        Cache().Write("SpecDataFile", "damaged");
        std::string texts = Cache().Read("LanguageDataFile");
        Cache().Write("LanguageDataFile", texts.substr(0, texts.size() / 2));
    });
    asked.clear();
    EXPECT_TRUE(Game(*this).PlayUntil(IsRunning));
    EXPECT_EQ(CountAsked("/cdn/"), 2);
    Run([](Program&) {});
    EXPECT_EQ(CountAsked("/cdn/"), 0);
}

TEST_F(Start, AsksForTheVersionUntilThereIsAnAnswer) {
    instead = [this](auto& request) -> std::optional<HttpAnswer> {
        if (request.Path() != "/command/version" || CountAsked("/version") > 5) return std::nullopt;
        return HttpAnswer{.status = 500};
    };
    Game game(*this);
    EXPECT_TRUE(game.PlayUntil([] { return IsRunning() || ShownButton<DialogNetWorkError>(); }));
    EXPECT_TRUE(IsRunning());
    EXPECT_EQ(CountAsked("/version"), 6);
}

TEST_F(Start, GoesOnWithThePanelsButton) {
    for (const char* path : {"/session", "/account", "/version", "/data_", "/language_", "/save_download"})
        for (auto failure : {HttpAnswer{.status = 500}, HttpAnswer{.state = HttpAnswer::State::TimedOut}}) {
            SCOPED_TRACE(std::string(path) + (failure.status == 500 ? " fails" : " does not answer"));
            std::filesystem::remove_all(folder);
            instead = [&](auto& request) {
                return request.Path().find(path) != std::string::npos ? std::optional(failure) : std::nullopt;
            };
            Game game(*this);
            ASSERT_TRUE(game.PlayUntil(ShownButton<DialogNetWorkError>));
            ShownButton<DialogNetWorkError>()->Click();  // in vain
            ASSERT_TRUE(game.PlayUntil(ShownButton<DialogNetWorkError>));
            instead = nullptr;
            ShownButton<DialogNetWorkError>()->Click();
            EXPECT_TRUE(game.PlayUntil(IsRunning));
            EXPECT_FALSE(ShownButton<DialogNetWorkError>());
        }
}

TEST_F(Start, ADamagedServerCopyIsKeptAside) {
    Run([](Program& program) {
        player()->AddGold(500);
        player()->Save();
        NetworkManager::Instance()->game.saveText = [] { return R"({"gold":)"; };
        MainController::Instance()->ForceSaveUserData();
        program.application.Play(2);
    });
    {
        Game game(*this);
        ASSERT_TRUE(game.PlayUntil(ShownButton<DialogNetWorkError>));
        EXPECT_EQ(FileStore().GetText("save_player_data_damaged_1"), R"({"gold":)");
        game.application.Play(10);
        EXPECT_EQ(CountAsked("set_user_data"), 2);  // nothing is written over it yet
        ShownButton<DialogNetWorkError>()->Click();
        ASSERT_TRUE(game.PlayUntil(IsRunning));
        EXPECT_EQ(Gold(), 1500u);
    }
    Run([](Program&) { EXPECT_EQ(Gold(), 1500u); });
}

TEST_F(Start, AnOldBuildIsNoLongerPlayed) {
    Run([](Program&) {
        player()->AddGold(500);
        player()->GetPlayerData().lastVersion = 1'000'000;  // by a newer build
        player()->Save();
    });
    std::string save;
    {
        Game game(*this);
        EXPECT_TRUE(game.PlayUntil(ShownButton<DialogUpdate>));
        EXPECT_EQ(MainController::Instance()->InitStepProgress, 1);
        save = FileStore().GetText(PlayerDataController::localPath);
        game.application.Play(20);
        MainController::QuitGame();
        EXPECT_FALSE(IsRunning());
        EXPECT_EQ(FileStore().GetText(PlayerDataController::localPath), save);
    }
    // The server has no tables for it any more.
    std::ofstream(folder + "/versions.json") << R"({"specVersion":0,"languageVersion":1})";
    OfflineServer newer({.file = ":memory:", .surroundings = Surroundings::OfThisMachine(), .bundles = folder});
    instead = [&](auto& request) {
        return request.Path() == "/command/version" ? std::optional(newer.Answer(request)) : std::nullopt;
    };
    Game game(*this);
    EXPECT_TRUE(game.PlayUntil(ShownButton<DialogUpdate>));
    game.application.Play(20);
    EXPECT_FLOAT_EQ(MainController::Instance()->InitStepProgress, .3f);
}
}
}
