// Whole starts of the game on one data folder, as a player sees them.
#include <gtest/gtest.h>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <set>
#include "backend/commands.h"
#include "backend/environment.h"
#include "backend/game_protocol.h"
#include "backend/nakama_session_api.h"
#include "backend/nakama_storage_api.h"
#include "backend/screens/dialog_exit.h"
#include "backend/screens/dialog_net_work_error.h"
#include "backend/screens/dialog_update.h"
#include "core/gzip_util.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/local_save.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/save_document.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/curtain.h"
#include "offline/offline_server.h"
#include "shop/iap_controller.h"
#include "support/played_game.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {

// This is the function itself, not its result. Each player() asks for the controller of the
// present game, while a kept pointer would go stale with the next Launch.
const auto player = PlayerDataController::Instance;

uint64_t Gold() { return player()->GetCurrency(CurrencyType::GOLD); }

// The button that the player sees on a panel, or none.
template <class Panel> Button* ShownButton() {
    std::vector<Button*> buttons;
    // Early in a start the panel may not exist yet. Nothing is collected then and the result is
    // null, which PlayUntil takes for "not yet".
    if (Panel::Instance()) Panel::Instance()->GetNode().CollectBelow(buttons);
    auto shown = std::ranges::find_if(buttons, [](Button* one) { return one->GetNode().IsActive(); });
    return shown == buttons.end() ? nullptr : *shown;
}

class Start : public PlayedGame {
protected:
    // Members are destroyed before the base class. If the closing were left to PlayedGame, a last
    // request could reach the handler below when `server`, `asked` and `instead` are gone.
    ~Start() override { Close(); }  // while its server is still there

    void OnLaunched() override {
        // A path is noted before it is answered, so `instead` already finds the present request in
        // `asked`. When `instead` is empty or returns nothing, the real server answers.
        HttpClient::Get().Serve("offline", [this](const HttpRequest& request) {
            asked.push_back(request.Path());
            auto answer = instead ? instead(request) : std::nullopt;
            return answer ? *answer : server.Answer(request);
        });
    }

    // Starts without any trouble, does what the test wants, and closes.
    void Run(const std::function<void()>& play) {
        Close();
        // After Close, because the old game may still send something while it ends. The counts
        // after a Run therefore cover its own start, play and closing.
        asked.clear();
        Launch();
        ASSERT_TRUE(PlayUntil(IsRunning));
        EXPECT_EQ(MainController::Instance()->InitStepProgress, 1);
        play();
        Close();
    }

    // Unlike Run, this neither waits for the running game nor closes it. The test goes through the
    // start step by step and closes by itself where it needs to.
    void LaunchIntoTrouble() {
        Launch();
        AllowErrors("");
    }

    static void ClickOnErrorPanel() {
        PlayFor(.3);  // it pops in
        ASSERT_TRUE(ShownButton<DialogNetWorkError>());
        Click(ShownButton<DialogNetWorkError>()->GetNode());
    }

    // The spare is a second copy of the save beside the store. With it in place, a start could
    // repair what a test has just damaged.
    void LoseSpareFile() const {
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if (file.path().extension() == ".spare") std::filesystem::remove(file);
    }

    // The part may stand anywhere in the path, so "/version" also counts "/command/version".
    int CountAsked(std::string_view part) const {
        return int(std::ranges::count_if(asked, [=](auto& path) { return path.find(part) != path.npos; }));
    }

    const std::string folder = options.data;
    // The database lives in memory and belongs to the fixture: it outlasts each game that a test
    // launches and forgets all accounts when the test ends.
    OfflineServer server{{.file = ":memory:", .surroundings = Surroundings::OfThisMachine()}};
    // A frame waits for the answers: between frames the test may look at what was asked, and speak for the server.
    std::vector<std::string> asked;
    // Empty or returning nothing, it leaves the request to `server`. The destructor closes the
    // game after the test's body, so a lambda that captures locals has to be reset, or the game
    // closed, before they go.
    std::function<std::optional<HttpAnswer>(const HttpRequest&)> instead;
};

TEST_F(Start, DrawsNothingBehindTheLoadingViewAndHurriesOnlyWhileItGetsOn) {
    instead = [](const HttpRequest&) { return HttpAnswer{.state = HttpAnswer::State::Error}; };
    LaunchIntoTrouble();
    PlayFor(1);
    ASSERT_TRUE(Curtain::Current());
    EXPECT_TRUE(Curtain::TakeFrame().hurries);

    // The loading view still asks for its picture on each frame, though by now the start stands
    // still at the error panel. What has to change meanwhile is `hurries`, checked after the loop.
    for (int frame = 0; frame < 60; ++frame) {
        PlayFor(GameLoop::FrameLength);
        EXPECT_TRUE(Curtain::TakeFrame().needsPicture);
    }
    EXPECT_FALSE(Curtain::TakeFrame().hurries) << "it waits for the player";

    instead = nullptr;
    ClickOnErrorPanel();
    ASSERT_TRUE(PlayUntil(IsRunning));
    PlayFor(GameLoop::FrameLength);
    EXPECT_TRUE(Curtain::SeenCanvases().front()->Find<World>());
}

TEST_F(Start, GoesOnWhereTheLastOneEnded) {
    std::string uid;
    // Three runs on one folder. The game begins with 1000 gold, leaves once through QuitGame and
    // once through SIGTERM, and adds 500 each time, so the next starts must find 1500 and then
    // 2000.
    Run([&] {
        uid = player()->UID;
        EXPECT_EQ(SettingsStore().GetText("local_uid"), uid);
        EXPECT_EQ(Gold(), 1000u);
        PlayFor(1);
        EXPECT_GT(player()->GetLastServerTimestamp(), 0);  // the first save has reached the server
        player()->AddGold(500);
        MainController::QuitGame();
    });
    EXPECT_EQ(CountAsked("/cdn/"), 2);
    Run([&] {
        EXPECT_EQ(player()->UID, uid);
        EXPECT_EQ(Gold(), 1500u);
        player()->AddGold(500);
        raise(SIGTERM);  // the window's button takes the same way
        PlayFor(1);
        EXPECT_TRUE(program->application.IsQuitting());
    });
    EXPECT_EQ(CountAsked("/cdn/"), 0);  // tables and texts were kept
    Run([] { EXPECT_EQ(Gold(), 2000u); });
}

TEST_F(Start, WhateverWayTheGameIsLeftAnotherDeviceGoesOnFromThere) {
    // The third way does nothing, so that program->Close() alone has to bring the gold to the
    // server.
    const std::function<void()> ways[] = {MainController::QuitGame, [] { raise(SIGTERM); }, [] {}};
    for (uint64_t gold = 1500; const auto& leave : ways) {
        Run([&] {
            player()->AddGold(500);
            leave();
            PlayFor(GameLoop::FrameLength);
            program->Close();
        });
        // An empty folder makes the next start another device, which can have the gold from the
        // server alone. The amount grows by 500 with each way, 1500, 2000, 2500, so a lost upload
        // shows in its own round.
        std::filesystem::remove_all(folder);
        Run([&] { EXPECT_EQ(Gold(), gold); });
        gold += 500;
    }
}

TEST_F(Start, NothingInTheGameMovesOnceItIsLeft) {
    int steps = 0;
    // The pointer is a parameter because a coroutine keeps its parameters, but not what a lambda
    // captured. The loop waits before it counts, so merely starting it leaves the number at 0, and
    // any step during the closing would raise it.
    auto count = [](int* steps) -> Routine {
        for (;; ++*steps) co_await NextStep{};
    };
    Run([&] {
        player()->life.Start([&] { return count(&steps); });
        program->Close();
    });
    EXPECT_EQ(steps, 0);
}

TEST_F(Start, PaysWhatBecameDueMeanwhile) {
    auto cardMails = [] {
        return std::ranges::count(player()->GetPlayerData().localPostList, "card_daily_pack_reward_1",
                                  &ResPacketGetPostData::message);
    };
    auto buyCardPackThreeDaysAgo = [] {
        // 73 hours are three days and one hour. A purchase thus brings four mails, one at once and
        // three for the days since. The counts below follow from that: 1, then 4 at the next
        // start, 5 and 8 around the pause, 9 and 12 in the game left running.
        DateTime bought = Timer::Time() - std::chrono::hours(73);
        player()->GetGamePlayData().SetCardDailyPackStart(0, bought, bought + std::chrono::days(29));
    };
    Run([&] {
        buyCardPackThreeDaysAgo();
        EXPECT_EQ(cardMails(), 1);
        // Writes the points directly, just enough for level 1 by the table, and leaves at once.
        // The level itself is expected from the next start, together with a single setMemberData.
        player()->GetVipInfo()._obscuredPoint = SpecDataController::Instance()->GetVipSpecData(1)->condition_1;
        MainController::QuitGame();
    });
    Run([&] {
        GameLoop::Get().Advance(1);
        EXPECT_EQ(cardMails(), 4);
        EXPECT_EQ(player()->GetVipLevel(), 1);
        EXPECT_EQ(CountAsked("setMemberData"), 1);

        buyCardPackThreeDaysAgo();
        GameLoop::Get().SetPaused(true);
        GameLoop::Get().SetPaused(false);
        EXPECT_EQ(cardMails(), 8);

        // Also in a game that is simply left running.
        buyCardPackThreeDaysAgo();
        GameLoop::Get().Advance(11);
        EXPECT_EQ(cardMails(), 12);
    });
}

TEST_F(Start, SavesWhenItIsLeftAndCatchesUpWhenItIsBack) {
    Run([&] {
        GamePlayData& played = player()->GetGamePlayData();
        // This time ends within the two hours that pass during the pause below.
        played.SetGrowUpPackageTime(Timer::Time() + std::chrono::hours(1));
        PlayFor(1);
        // The first second may have uploaded a save of its own. Clearing here makes the count at
        // the end cover just the pause and the return.
        asked.clear();

        player()->AddGold(7);
        GameLoop::Get().SetPaused(true);
        // Checked without a frame in between: the save has to be in the store when SetPaused
        // returns, since a game in the background may get no further frame.
        EXPECT_EQ(FileStore().GetText(PlayerDataController::localPath), player()->GetPlayerDataString());

        auto playTime = played.playtime;
        // One frame of two hours while paused. It must not count as play time, and GoldFigure,
        // which it lifts above 1, must be 1 again as soon as the pause ends.
        GameLoop::Get().Frame(2 * 3600);
        EXPECT_EQ(played.playtime, playTime);
        EXPECT_GT(player()->GetPlayerData().GoldFigure, 1);

        GameLoop::Get().SetPaused(false);
        EXPECT_EQ(player()->GetPlayerData().GoldFigure, 1);
        PlayFor(2);
        EXPECT_EQ(CountAsked("set_user_data"), 1);
        EXPECT_GT(played.playtime, playTime);
    });
}

TEST_F(Start, OpensTheAttributionServiceBeforeItTellsItOfTheLaunch) {
    // The same folder is started on day 0, 1 and 7. Days 1 and 7 each add one more line to the two
    // that every start tells.
    for (auto [day, milestone] : {std::pair{0, ""}, {1, "attribution r4tq0m;"}, {7, "attribution zb7hwe;"}}) {
        options.date = FirstDate + std::chrono::days(day);
        Run([&] {
            std::string told;
            // What other services were told is left out. The rest is joined in the order in which
            // it was told, so the one comparison below checks the order as well as the content.
            for (const std::string& line : program->services.TakeTold())
                if (line.starts_with("attribution")) told += line + ";";
            EXPECT_EQ(told, fmt::format("attribution start {} {};attribution vq4kzo;{}",
                                        Environment::Get().attributionToken, DeviceId(), milestone));
        });
    }
}

TEST_F(Start, TheBackKeyLeavesWithTheSaveAsItIs) {
    Run([&] {
        PlayerDataController::Instance()->AddGold(7);
        Press(Key::Escape);
        // The dialog needs a moment to open before its button can be clicked.
        PlayFor(.5);
        auto dialog = GameLoop::Get().Root().FindBelow<DialogExit>();
        ASSERT_TRUE(dialog->IsOpened());
        Click("buttonExitGame");
        PlayFor(2);
        EXPECT_TRUE(program->application.IsQuitting());
    });
    Run([] { EXPECT_EQ(PlayerDataController::Instance()->GetCurrency(CurrencyType::GOLD), 1007u); });
}

TEST_F(Start, ALostDeviceGetsItsGameFromTheServer) {
    Run([] {
        player()->AddGold(500);
        // Sends the 1500 gold to the server at once, and the two seconds leave time for the answer
        // before the run closes.
        MainController::Instance()->ForceSaveUserData();
        PlayFor(2);
    });
    Run([] { FileStore().Delete(PlayerDataController::localPath); });
    LoseSpareFile();
    Run([] { EXPECT_EQ(Gold(), 1500u); });
}

TEST_F(Start, AServerThatHasLostEverythingCostsNothing) {
    Run([] {
        player()->AddGold(500);
        MainController::QuitGame();
    });
    // The new server gets garbage for a database. It has to put that file aside under the name
    // ".damaged" and begin empty, so the 1500 gold can only come from the device.
    std::string file = folder + "/damaged.db";
    std::ofstream(file) << std::string(5000, '?');
    OfflineServer empty({.file = file, .surroundings = Surroundings::OfThisMachine()});
    EXPECT_TRUE(std::filesystem::exists(file + ".damaged"));
    instead = [&](auto& request) { return std::optional(empty.Answer(request)); };
    Run([] { EXPECT_EQ(Gold(), 1500u); });
}

TEST_F(Start, DamagedTablesAreLoadedAgain) {
    Run([] {
        Cache().Write("SpecDataFile", "damaged");
        std::string texts = Cache().Read("LanguageDataFile");
        // Two kinds of damage: the tables are no longer tables at all, while the texts begin
        // correctly and break off in the middle. Both have to be fetched again, hence two
        // requests, and kept again, hence none in the run after.
        Cache().Write("LanguageDataFile", texts.substr(0, texts.size() / 2));
    });
    asked.clear();
    LaunchIntoTrouble();
    EXPECT_TRUE(PlayUntil(IsRunning));
    EXPECT_EQ(CountAsked("/cdn/"), 2);
    Run([] {});
    EXPECT_EQ(CountAsked("/cdn/"), 0);
}

TEST_F(Start, AsksForTheVersionUntilThereIsAnAnswer) {
    instead = [this](auto& request) -> std::optional<HttpAnswer> {
        // The request is already in `asked` here, so the first five find counts of 1 to 5 and
        // fail. The sixth goes to the server.
        if (request.Path() != "/command/version" || CountAsked("/version") > 5) return std::nullopt;
        return HttpAnswer{.status = 500};
    };
    LaunchIntoTrouble();
    EXPECT_TRUE(PlayUntil([] { return IsShown("_delay") && !TextAt("_delay").empty(); }, 12));
    // Waits for either outcome. An error panel thus ends the wait at once, and the next line tells
    // which of the two it was.
    EXPECT_TRUE(PlayUntil([] { return IsRunning() || ShownButton<DialogNetWorkError>(); }));
    EXPECT_TRUE(IsRunning());

    // Cuts the list at the first download of the save. What remains is the start's own asking:
    // five failures and one answer.
    asked.erase(std::ranges::find(asked, "/procedure/save_download"), asked.end());  // uploads ask for it too
    EXPECT_EQ(CountAsked("/version"), 6);
}

TEST_F(Start, GoesOnWithThePanelsButton) {
    for (const char* path : {"/session", "/account", "/version", "/data_", "/language_", "/save_download"})
        for (auto failure : {HttpAnswer{.status = 500}, HttpAnswer{.state = HttpAnswer::State::TimedOut}}) {
            SCOPED_TRACE(std::string(path) + (failure.status == 500 ? " fails" : " does not answer"));
            // Without kept tables and texts the start has to ask for all six paths. Otherwise the
            // "/data_" and "/language_" rounds would meet no failure.
            std::filesystem::remove_all(folder);
            instead = [&](auto& request) {
                return request.Path().find(path) != std::string::npos ? std::optional(failure) : std::nullopt;
            };
            LaunchIntoTrouble();
            ASSERT_TRUE(PlayUntil(ShownButton<DialogNetWorkError>));
            ClickOnErrorPanel();  // in vain
            // The first click came while the path was still failing, so the panel has to return.
            // The second click comes after `instead` is gone and has to lead into the game.
            ASSERT_TRUE(PlayUntil(ShownButton<DialogNetWorkError>));
            instead = nullptr;
            ClickOnErrorPanel();
            EXPECT_TRUE(PlayUntil(IsRunning));
            EXPECT_FALSE(ShownButton<DialogNetWorkError>());
            Close();
        }
}

TEST_F(Start, ThatFailsSaysSoAndLetsThePlayerLeave) {
    LaunchIntoTrouble();
    // The controller does not exist in the first frames, so its instance is tested before its
    // progress is read.
    ASSERT_TRUE(
        PlayUntil([] { return MainController::Instance() && MainController::Instance()->InitStepProgress >= .2f; }));
    EXPECT_FLOAT_EQ(MainController::Instance()->InitStepProgress, .2f);
    // Takes away the object that downloads the saves, which asking again cannot bring back. The
    // panel's button therefore has to leave the game here instead of trying once more.
    NakamaStorageApi::Instance()->GetNode().Destroy();

    ASSERT_TRUE(PlayUntil(ShownButton<DialogNetWorkError>));
    ClickOnErrorPanel();
    EXPECT_TRUE(program->application.IsQuitting());
}

TEST_F(Start, AnOldBuildIsNoLongerPlayed) {
    Run([] {
        player()->AddGold(500);
        player()->GetPlayerData().lastVersion = 1'000'000;  // by a newer build
        player()->Save();
    });
    std::string save;
    LaunchIntoTrouble();
    EXPECT_TRUE(PlayUntil(ShownButton<DialogUpdate>));
    EXPECT_EQ(MainController::Instance()->InitStepProgress, 1);
    // The text as it stands when the dialog appears. After twenty seconds and QuitGame it must be
    // the same, or the older build would have written over a save made by the newer one.
    save = FileStore().GetText(PlayerDataController::localPath);
    PlayFor(20);
    MainController::QuitGame();
    EXPECT_FALSE(IsRunning());
    EXPECT_EQ(FileStore().GetText(PlayerDataController::localPath), save);
    Close();

    // The server has no tables for it any more.
    std::ofstream(folder + "/versions.json") << R"({"specVersion":0,"languageVersion":1})";
    OfflineServer newer({.file = ":memory:", .surroundings = Surroundings::OfThisMachine(), .bundles = folder});
    // Only the question for the version goes to the newer server. That answer alone has to stop
    // the start, at .3 this time, whereas the save above stopped it at full progress.
    instead = [&](auto& request) {
        return request.Path() == "/command/version" ? std::optional(newer.Answer(request)) : std::nullopt;
    };
    LaunchIntoTrouble();
    EXPECT_TRUE(PlayUntil(ShownButton<DialogUpdate>));
    EXPECT_EQ(ShownButton<DialogUpdate>()->_label->Shown(), "Get it");
    PlayFor(20);
    EXPECT_FLOAT_EQ(MainController::Instance()->InitStepProgress, .3f);
    Close();
}

// The button with this text that the player sees, or none.
Button* ButtonSaying(std::string_view key) {
    std::vector<Button*> buttons;
    GameLoop::Get().Root().CollectBelow(buttons);
    // Compares the words that the player reads in the present language, not the key. Hidden
    // buttons and buttons without a label do not match, and of several matches the first found
    // counts.
    std::string text = ToLocalizedString(key);
    auto shown = std::ranges::find_if(
        buttons, [&](Button* one) { return one->GetNode().IsActive() && one->_label && one->_label->Shown() == text; });
    return shown == buttons.end() ? nullptr : *shown;
}

// Changes the first occurrence only. The check makes a test fail when the save's format no longer
// holds the part, instead of running on with an undamaged text. It leaves this function alone, not
// the test.
void Replace(std::string& text, std::string_view part, std::string_view with) {
    ASSERT_NE(text.find(part), text.npos) << part;
    text.replace(text.find(part), part.size(), with);
}

// A player with 1500 gold on the server who has played on to 1700 on this device.
class SavedGame : public Start {
protected:
    void SetUp() override {
        Run([] {
            player()->GetPlayerData().GoldFigure = 0;  // what falls in the battle meanwhile pays nothing
            player()->AddGold(500);
            // The 1500 gold go up now and have five seconds to arrive. The 200 that follow are
            // saved without another forced upload, which leaves the two copies apart.
            MainController::Instance()->ForceSaveUserData();
            PlayFor(5);
            player()->AddGold(200);
            player()->Save();
        });
        asked.clear();
    }

    // Between two games, and the spare file is lost, which would mend it.
    void ChangeStore(const std::function<void()>& change) {
        Close();
        LoseSpareFile();
        // With the game closed, this opened folder is the one that FileStore() works on. The flush
        // puts the change on the disk before the next start reads it.
        DataFolder data(folder);
        change();
        data.Flush();
    }

    void ChangeLocalSave(std::string_view part, std::string_view with) {
        ChangeStore([&] {
            // The stored checksum stays as it was, so it no longer fits the changed text. A test
            // that wants the change to pass that comparison has to delete "save_checksum" as well.
            std::string text = FileStore().GetText(PlayerDataController::localPath);
            Replace(text, part, with);
            FileStore().SetText(PlayerDataController::localPath, text);
        });
    }

    void ChangeDownload(SaveTexts changes) {
        // The server answers as usual and only the given keys are replaced. The texts are JSON
        // inside the payload of another JSON answer, so both layers are opened and written again.
        // The changes are captured by value, because the lambda outlives this call.
        instead = [=, this](const HttpRequest& request) -> std::optional<HttpAnswer> {
            if (request.Path() != "/procedure/save_download") return std::nullopt;
            RpcResponse answer;
            SaveTexts texts;
            JsonProblems problems;
            FromJson(server.Answer(request).body, answer, problems);
            FromJson(answer.payload, texts, problems);
            for (const auto& [key, text] : changes) texts[key] = text;
            answer.payload = ToJson(texts);
            return HttpAnswer{.body = ToJson(answer)};
        };
    }

    // The start waits for this button, and nothing is uploaded before it is pressed.
    void PressWhenAsked(std::string_view key) {
        int uploads = CountAsked("set_user_data");
        // A start that does not ask ends this wait by running, and the test fails at the next
        // check for the button. The further second shows that the question stays and that no
        // upload slips out behind it.
        ASSERT_TRUE(PlayUntil([&] { return ButtonSaying(key) || IsRunning(); })) << key;
        PlayFor(1);
        ASSERT_TRUE(ButtonSaying(key)) << key;
        EXPECT_EQ(CountAsked("set_user_data"), uploads);
        Click(ButtonSaying(key)->GetNode());
    }

    // Whether the start tells of a copy or also offers it.
    void KeepTheChosenSave() {
        ASSERT_TRUE(PlayUntil([] { return ButtonSaying("save_go_on") || ButtonSaying("save_keep_current"); }));
        PressWhenAsked(ButtonSaying("save_go_on") ? "save_go_on" : "save_keep_current");
    }

    // The largest signed 32-bit number, so that the server's copy looks newer than anything saved
    // during a test.
    static constexpr const char* newestMetadata = R"({"Save_Timestamp":2147483647})";

    static uint64_t GoldKeptAs(std::string_view key) {
        // Copies put aside are stored packed. A missing key, a text that cannot be unpacked and a
        // save that cannot be read all give 0, an amount that no test here expects.
        auto save = ReadSave(GzipUtil::Decompress(FileStore().GetText(key)).value_or(""));
        return save.player ? save.player->currency._goldObscuredULong : 0;
    }
};

TEST_F(SavedGame, WaitsAsideWhileAnotherAccountPlays) {
    OfflineServer other({.file = ":memory:", .surroundings = Surroundings::OfThisMachine()});
    // The request is taken by value because its body is changed for the session. The first answer
    // creates the other account and the second one finds it, so the start meets an account that
    // already exists.
    instead = [&](HttpRequest request) {
        if (request.Path() != "/session") return std::optional(other.Answer(request));

        request.body = ToJson(DeviceRequest{"another device"});
        other.Answer(request);  // it has played before
        return std::optional(other.Answer(request));
    };
    LaunchIntoTrouble();
    // Read before the start has gone on, while the setting still names the account that owns the
    // 1700 gold. The game is put aside under that name and has to come back from there once the
    // first server answers again.
    std::string owner = SettingsStore().GetText("local_uid");
    PressWhenAsked("save_go_on");
    ASSERT_TRUE(PlayUntil(IsRunning));
    EXPECT_EQ(Gold(), 1000u);
    EXPECT_EQ(GoldKeptAs("orvane_player_data_local_of_" + owner), 1700u);
    Close();

    instead = nullptr;
    LaunchIntoTrouble();
    PressWhenAsked("save_go_on");
    ASSERT_TRUE(PlayUntil(IsRunning));
    EXPECT_EQ(Gold(), 1700u);
}

TEST_F(SavedGame, GoesOnWhenNoServerKnowsItsAccountAnyMore) {
    // The account that the new server gives has left the spare of another, longer game.
    Close();
    // The store is copied, the game plays on to about 6700 gold, and then the old store returns.
    // The folder now holds a store with 1700 and a spare from the longer game. Giving the store
    // the owner "moved" makes the spare another account's, so it must not win.
    std::filesystem::path store = folder + "/store.db", copy = folder + "/copy.db";
    std::filesystem::copy_file(store, copy);
    Run([] {
        player()->AddGold(5000);
        player()->Save();
    });
    Close();
    std::filesystem::rename(copy, store);
    {
        DataFolder data(folder);
        SettingsStore().SetText("local_uid", "moved");
        data.Flush();
    }

    OfflineServer empty({.file = ":memory:", .surroundings = Surroundings::OfThisMachine()});
    instead = [&](auto& request) { return std::optional(empty.Answer(request)); };

    Run([] {
        EXPECT_EQ(Gold(), 1700u);
        EXPECT_EQ(GoldKeptAs("orvane_player_data_local_of_moved"), 1700u);
    });
    Run([] { EXPECT_EQ(Gold(), 1700u); });
}

TEST_F(SavedGame, IsNotGivenToAnAccountThatIsNotTheSessions) {
    // One answer names no user and the other a wrong one. Both must end at the error panel, and
    // the 1700 gold must still be there once the true answer comes.
    for (const char* account : {"{}", R"({"user":{"id":"somebody else"}})"}) {
        instead = [&](auto& request) {
            return request.Path() == "/account" ? std::optional(HttpAnswer{.body = account}) : std::nullopt;
        };
        LaunchIntoTrouble();
        EXPECT_TRUE(PlayUntil(ShownButton<DialogNetWorkError>)) << account;
        Close();
    }

    instead = nullptr;
    Run([] { EXPECT_EQ(Gold(), 1700u); });
}

TEST_F(SavedGame, ADamagedLocalCopyLosesAgainstAWholeOne) {
    struct Damage {
        const char *part, *with;
        bool hasChecksum;
    };

    int number = 0;
    // The first change is a valid save with 1100 instead of 1700 gold, which only the checksum can
    // give away. The others lose it, so reading itself has to notice a misspelt name, a null or a
    // wrong type. In the last, `"x":` takes over the old value as an unknown key, which keeps the
    // JSON well formed.
    for (auto [part, with, hasChecksum] : {Damage{R"("_goldObscuredULong":1700)", R"("_goldObscuredULong":1100)", true},
                                           {R"("_goldObscuredULong":)", R"("_goldObscuredULonf":)", false},
                                           {R"("_gemObscuredULong":0)", R"("_gemObscuredULong":null)", false},
                                           {R"("itemList":)", R"("itemLisu":)", false},
                                           {R"("equipmentInventory":)", R"("equipmentInventory":5,"x":)", false}}) {
        SCOPED_TRACE(with);
        ChangeLocalSave(part, with);
        if (!hasChecksum) ChangeStore([] { FileStore().Delete("save_checksum"); });

        LaunchIntoTrouble();
        KeepTheChosenSave();
        ASSERT_TRUE(PlayUntil(IsRunning));
        EXPECT_EQ(Gold(), 1500u);
        // Each round's damaged text is kept under a number of its own, 1 to 5, and must still
        // contain the damage exactly as it was made.
        std::string kept = FileStore().GetText(fmt::format("orvane_player_data_local_damaged_{}", ++number));
        EXPECT_NE(kept.find(with), kept.npos);
        PlayFor(1);
    }
}

TEST_F(SavedGame, GoesOnWithWhatIsLeftWhenBothCopiesAreDamaged) {
    // The level is larger than 64 bits can hold, which end near 1.8e19. The rest of the text stays
    // readable, so the gold is kept and only the level falls back to 1.
    ChangeLocalSave(R"("obscuredlevel":)", R"("obscuredlevel":98765432109876543210,"x":)");
    std::string rest;
    ChangeStore([&] { rest = FileStore().GetText(PlayerDataController::localPath); });
    ChangeDownload({{"save_player_data", rest}});

    LaunchIntoTrouble();
    // The same damaged text lies on the device and on the server, and the start tells of each copy
    // separately.
    for (int damagedCopy = 0; damagedCopy < 2; ++damagedCopy) PressWhenAsked("save_go_on");
    ASSERT_TRUE(PlayUntil(IsRunning));
    EXPECT_EQ(Gold(), 1700u);
    EXPECT_EQ(player()->GetLevel(), 1);
}

TEST_F(SavedGame, IsOfferedOnceWhenANewerCopyHasLess) {
    ChangeDownload({{"save_metadata", newestMetadata}});
    // Without this mark the device cannot recognise the server's copy as its own upload. Being
    // newer as well, that copy goes first though it has 1500 gold against 1700, and the local game
    // is put aside, not dropped.
    ChangeStore([] { FileStore().Delete("save_uploaded"); });  // as if another device had sent it

    LaunchIntoTrouble();
    PressWhenAsked("save_keep_current");
    ASSERT_TRUE(PlayUntil(IsRunning));
    EXPECT_EQ(Gold(), 1500u);
    EXPECT_EQ(GoldKeptAs("orvane_player_data_local_replaced_1"), 1700u);

    instead = nullptr;
    Run([] { EXPECT_EQ(Gold(), 1500u); });
}

TEST_F(SavedGame, OutlivesItsStore) {
    // Here the spare file stays, unlike in ChangeStore, because it is what has to bring the game
    // back. 17 becomes 11 at the front of the number, which works for 1700 and for the 1701 to
    // 1704 of the later rounds.
    auto loseLetter = [&] {
        DataFolder data(folder);
        std::string text = FileStore().GetText(PlayerDataController::localPath);
        Replace(text, R"("_goldObscuredULong":17)", R"("_goldObscuredULong":11)");
        FileStore().SetText(PlayerDataController::localPath, text);
    };
    const std::pair<const char*, std::function<void()>> losses[] = {
        {"a letter", loseLetter},
        {"a letter and the checksum",
         [&] {
             loseLetter();
             DataFolder data(folder);
             FileStore().Delete("save_checksum");
         }},
        {"the newest save",
         [&] {
             // A readable save with next to nothing in it. Without number and checksum the store
             // has no sign of its own that something is missing.
             DataFolder data(folder);
             FileStore().SetText(PlayerDataController::localPath, R"({"obscuredlevel":1})");
             for (const char* key : {"save_number", "save_checksum"}) FileStore().Delete(key);
         }},
        {"what it knew of the server",
         [&] {
             DataFolder data(folder);
             for (const char* key : {"save_timestamp", "save_uploaded"}) FileStore().Delete(key);
         }},
        {"all", [&] { std::filesystem::remove(folder + "/store.db"); }},
    };
    // The losses build on each other, and each run adds one gold that stays on the device. The
    // server is still at 1500, so an amount from there would show at once.
    uint64_t gold = 1700;
    for (const auto& [what, lose] : losses) {
        SCOPED_TRACE(what);
        Close();
        lose();
        Run([&] {
            EXPECT_EQ(Gold(), gold);
            PlayFor(1);
            player()->AddGold(1);  // which the server never hears of
            player()->Save();
            gold = Gold();
        });
    }
}

TEST_F(SavedGame, ComesBackAfterAnAnswerWithAnotherAccountsGame) {
    std::string others;
    ChangeStore([&] {
        others = FileStore().GetText(PlayerDataController::localPath);
        // A 9 before the playtime makes this game far longer, a first launch in another millennium
        // makes it a different game, and 9999 gold make it easy to tell apart.
        Replace(others, R"("playtime":)", R"("playtime":9)");
        Replace(others, R"("FIRST_LAUNCH","time":"2)", R"("FIRST_LAUNCH","time":"1)");
        Replace(others, ":1700", ":9999");
    });
    ChangeDownload({{"save_metadata", newestMetadata}, {"save_player_data", others}});

    LaunchIntoTrouble();
    // The start has gone with the server's answer, whose metadata is the newest, and offers this
    // device's own game as the copy. Taking it brings back 1700 and puts the other game aside.
    PressWhenAsked("save_take_copy");
    ASSERT_TRUE(PlayUntil(IsRunning));
    EXPECT_EQ(Gold(), 1700u);
    EXPECT_EQ(GoldKeptAs("orvane_player_data_local_replaced_2"), 9999u);

    instead = nullptr;
    Run([] { EXPECT_EQ(Gold(), 1700u); });
}

TEST_F(SavedGame, FromTheServerGoesOnThoughNoUploadArrives) {
    // With its save and its notes about the server gone, the device has to begin from the server's
    // 1500 gold. Each upload is then refused, so the server keeps 1500 while the device saves
    // 1501, and the next start must choose the device.
    ChangeStore([] {
        for (const char* key : {PlayerDataController::localPath, "save_timestamp", "save_uploaded"})
            FileStore().Delete(key);
    });
    instead = [](auto& request) {
        bool isUpload = request.Path() == "/procedure/set_user_data";
        return isUpload ? std::optional(HttpAnswer{.body = R"({"status_code":0})"}) : std::nullopt;
    };
    Run([] {
        player()->AddGold(1);
        player()->Save();
        FileStore().Delete("save_uploaded");  // no upload happens to be the very text that the server has
    });
    Run([] { EXPECT_EQ(Gold(), 1501u); });
}

TEST_F(SavedGame, OnTheServerIsUsedWithoutItsMetadata) {
    ChangeStore([] { FileStore().Delete(PlayerDataController::localPath); });
    // The metadata is no JSON any more. The save beside it is whole and has to be enough.
    ChangeDownload({{"save_metadata", "damaged"}});

    LaunchIntoTrouble();
    ASSERT_TRUE(PlayUntil(IsRunning));
    EXPECT_EQ(Gold(), 1500u);
}

TEST_F(SavedGame, OnTheServerIsOnlyReplacedByTheButtonThatSaysSo) {
    // One text unpacks to JSON that breaks off. The other unpacks to 17 << 20 = 17,825,792 blanks,
    // though it is small on the way.
    for (std::string unreadable : {GzipUtil::Compress(R"({"gold":)"), GzipUtil::Compress(std::string(17 << 20, ' '))}) {
        ChangeDownload({{"save_player_data", unreadable}});
        // Frees the number 1 again, so that both rounds find their copy under the same key.
        ChangeStore([] { FileStore().Delete("save_player_data_damaged_1"); });

        LaunchIntoTrouble();
        PressWhenAsked("button_retry");
        PressWhenAsked("button_retry");
        // Kept exactly as the server sent it, and before anything replaces it there. Trying again
        // twice must not have changed it.
        EXPECT_TRUE(FileStore().GetText("save_player_data_damaged_1") == unreadable);
        PressWhenAsked("save_replace_with_local");
        ASSERT_TRUE(PlayUntil(IsRunning));
        EXPECT_EQ(Gold(), 1700u);
        Close();
    }
}

TEST_F(SavedGame, GivesWayToACopyThoughTheServersIsDamaged) {
    ChangeStore([] {
        std::string longer = FileStore().GetText(PlayerDataController::localPath);
        Replace(longer, R"("playtime":)", R"("playtime":9)");
        // A longer game waits among the copies put aside, while the server sends something
        // unreadable. The start has to settle the server's copy first and then offer the longer
        // game, as the dialog's positive button.
        LocalSave::SetAside(LocalSave::damagedCopy, longer);
    });
    ChangeDownload({{"save_player_data", "damaged"}});

    LaunchIntoTrouble();
    PressWhenAsked("save_replace_with_local");
    ASSERT_TRUE(PlayUntil([] { return ButtonSaying("save_take_copy"); }));
    EXPECT_EQ(TextAt("DialogAsk/buttonPositive/_label"), ToLocalizedString("save_take_copy"));
    PressWhenAsked("save_take_copy");
    ASSERT_TRUE(PlayUntil(IsRunning));
    PlayFor(1);
    EXPECT_EQ(CountAsked("set_user_data"), 1);
    EXPECT_FALSE(NakamaStorageApi::Instance()->IsPlayedElsewhere);
}

// Another device of the same account has played on from 1700 gold to 9000 while this one was left open.
class GameLeftOpen : public SavedGame {
protected:
    void PlayElsewhere(const std::vector<PlayerData::Payment>& payments = {}) {
        // The second lets this game's own first upload pass, so that the other device's save comes
        // after it. The payments are added to the list and to payCount alike.
        PlayFor(1);
        auto save = PlayedLonger();
        save->currency._goldObscuredULong = 9000;
        save->profile.payCount += int(payments.size());
        std::ranges::copy(payments, std::back_inserter(save->profile.payments));
        UploadElsewhere(WriteSave(*save));
    }

    static std::shared_ptr<PlayerData> PlayedLonger() {
        // Read from the save's text, so this is a separate object and the running game does not
        // change. An hour more play and higher totals make it the longer game.
        auto save = ReadSave(player()->GetPlayerDataString()).player;
        save->gamePlayData.playtime += 3600;
        save->gamePlayData.accumulativeGem += 5000;
        save->vipInfo._accumulatedPoint += 500;
        return save;
    }

    void UploadElsewhere(const std::string& save) {
        ReqPacketSetUserData packet;
        packet.data["save_player_data"] = GzipUtil::Compress(save);
        // Calls the server directly and not through the game's own saving, so the running game
        // does not learn that the server's save has changed.
        auto answer = NakamaSessionApi::Instance()->Call("set_user_data", [=] { return ToJson(packet); });
        PlayFor(.1);
        ASSERT_EQ(answer.Result().status_code, 1);
    }

    uint64_t GoldOnServer() {
        // Each request needs frames in which its answer can arrive. Result() is therefore read
        // only after PlayFor.
        NakamaSessionApi::Instance()->EnsureSession();
        PlayFor(.1);
        auto texts = NakamaStorageApi::Instance()->Download({"save_player_data"});
        PlayFor(.1);
        auto save = ReadSave(GzipUtil::Decompress((*texts.Result())["save_player_data"]).value_or("")).player;
        return save->currency._goldObscuredULong;
    }

    static bool IsTold() { return ButtonSaying("button_later"); }
};

TEST_F(GameLeftOpen, LeavesAloneWhatAnotherDeviceHasPlayedSince) {
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"closing", [&] { program->Close(); }},
        {"coming back",
         [] {
             GameLoop::Get().SetPaused(true);
             GameLoop::Get().SetPaused(false);
         }},
        {"waking from a nap",
         [] {
             for (bool naps : {true, false}) SafeModeController::Instance()->OnSafeModeControllerTouch(naps);
         }},
        {"the way out",
         [] {
             Press(Key::Escape);
             PlayFor(.5);
             Click("buttonExitGame");
             PlayFor(1);
         }},
    };
    for (const auto& [name, happen] : moments) {
        SCOPED_TRACE(name);
        Run([&] {
            // One gold before and one after the other device's upload give this game something new
            // to save, so each moment tempts it to write over the 9000.
            player()->AddGold(1);
            PlayElsewhere();
            player()->AddGold(1);
            happen();
            // Closing and the way out end the game before any dialog could appear. For them the
            // start below shows whether the 9000 gold survived.
            if (program->application.IsQuitting()) return;

            EXPECT_TRUE(PlayUntil(IsTold, 10));
            EXPECT_EQ(GoldOnServer(), 9000u);
            Click(ButtonSaying("button_exit")->GetNode());
            EXPECT_TRUE(program->application.IsQuitting());
        });

        Launch();
        ASSERT_TRUE(PlayUntil([] { return IsRunning() || ButtonSaying("save_go_on"); }));
        if (!IsRunning()) KeepTheChosenSave();  // this device had won a few more fights
        ASSERT_TRUE(PlayUntil(IsRunning));
        EXPECT_EQ(Gold(), 9000u);
        player()->SetGold(1700);
        // The start has taken over the other device's game, so from here an upload is allowed
        // again. It also puts 1700 back for the next round.
        MainController::Instance()->ForceSaveUserData();
        PlayFor(5);
        EXPECT_EQ(GoldOnServer(), 1700u) << "from here on it is this device's again";
        EXPECT_FALSE(IsTold());
    }
}

TEST_F(GameLeftOpen, SellsNothingOnceItKnowsOfTheOtherDevice) {
    Run([&] {
        uint64_t gems = Gems();
        PlayElsewhere();
        MainController::Instance()->ForceSaveUserData();  // its answer comes while the store asks
        // The first order still opens the store's sheet, as the news arrives while it is open, and
        // accepting it must buy nothing. The second order must be refused before any sheet
        // appears.
        for (bool isAsked : {true, false}) {
            IAPController::Order("gem2", [] {});
            PlayFor(.5);
            ASSERT_EQ(IsShown("StoreSheet/_yes"), isAsked);
            if (isAsked) Click("StoreSheet/_yes");
            EXPECT_EQ(Toast(), ToLocalizedString("save_played_elsewhere"));
            EXPECT_FALSE(IAPController::IsBuying());
            EXPECT_EQ(Gems(), gems);
        }
    });
}

TEST_F(GameLeftOpen, IsOfferedWithWhatWasBoughtInIt) {
    for (bool takesIt : {false, true}) {
        uint64_t gems = 0;
        Run([&] {
            gems = Gems();
            // Two hundred equal payments, so the question has to cope with a long list. The
            // identifier contains `takesIt`, which keeps the second round's payments apart from
            // the first's.
            PlayElsewhere({200, {fmt::format("elsewhere {}", takesIt), "gem3"}});  // for years
            LocalSave::SetAside("longer", WriteSave(*PlayedLonger()));
            IAPController::Order("gem2", [] {});
            PlayFor(.5);
            Click("StoreSheet/_yes");
            EXPECT_EQ(Gems(), gems + 300);
            PlayFor(1);
        });

        Launch();
        ASSERT_TRUE(PlayUntil([] { return ButtonSaying("save_take_copy") || IsRunning(); }));
        PlayFor(1);
        std::string question = TextAt("DialogAsk/dialogContentText");
        for (const char* product : {"gem2", "gem3"})
            EXPECT_NE(question.find(ToLocalizedString("save_bought", ToLocalizedString(product))), question.npos)
                << question;
        EXPECT_EQ(TextAt("DialogAsk/buttonPositive/_label"), ToLocalizedString("save_keep_current"))
            << "it was played for longer";
        PressWhenAsked(takesIt ? "save_take_copy" : "save_keep_current");
        ASSERT_TRUE(PlayUntil(IsRunning));
        // The 300 gems were bought in the game that was left open. They are there if that copy is
        // taken and missing if the current one is kept.
        EXPECT_EQ(Gems(), takesIt ? gems + 300 : gems);
        PlayFor(1);

        Run([&] { EXPECT_EQ(Gems(), takesIt ? gems + 300 : gems) << "it is offered once"; });
    }
}

TEST_F(GameLeftOpen, KnowsItsOwnUploadsWhoseAnswersWereLost) {
    Run([&] {
        PlayFor(1);
        AllowErrors("NetRequestSetUserData");
        auto upload = [](uint64_t gold) {
            player()->SetGold(gold);
            MainController::Instance()->ForceSaveUserData();
            PlayFor(.5);
        };

        // The server does its work and stores 2000 and then 2001, but the device sees only
        // timeouts and cannot know which upload arrived.
        instead = [this](const HttpRequest& request) -> std::optional<HttpAnswer> {
            if (request.Path() != "/procedure/set_user_data") return std::nullopt;
            server.Answer(request);
            return HttpAnswer{.state = HttpAnswer::State::TimedOut};
        };
        for (uint64_t gold : {2000, 2001}) upload(gold);
        instead = [](const HttpRequest&) { return HttpAnswer{.state = HttpAnswer::State::Error}; };
        AllowErrors("");
        // 118 more uploads fail without reaching the server. The device must still recognise 2001
        // as its own afterwards, or it would take 3000 for a conflict with another device.
        for (uint64_t gold = 2002; gold < 2120; ++gold) upload(gold);
        instead = nullptr;
        EXPECT_EQ(GoldOnServer(), 2001u);
        upload(3000);
        EXPECT_EQ(GoldOnServer(), 3000u);
        PlayFor(5);
        EXPECT_FALSE(IsTold());
    });
}

TEST_F(SavedGame, IsAnotherTextOnEachDeviceThatGoesOnWithIt) {
    std::set<std::string> texts;
    for (int device = 0; device < 3; ++device) {
        // Each round is a new device that gets the same account's game from the server, an hour
        // later than the last. A set refuses a text that it already holds, so two equal uploads
        // would fail.
        std::filesystem::remove_all(folder);
        options.date = *options.date + std::chrono::hours(1);
        Run([&] {
            PlayFor(.1);
            auto answer = NakamaStorageApi::Instance()->Download({"save_player_data"});
            PlayFor(.1);
            EXPECT_TRUE(texts.insert((*answer.Result())["save_player_data"]).second)
                << "the device before would take it for its own upload";
        });
    }
}

TEST_F(SavedGame, IsNotUploadedWhileSavingIsOff) {
    Run([&] {
        PlayFor(1);
        // What the start itself sent is forgotten, so the count shows the forced upload alone,
        // which StopSave has to hold back.
        asked.clear();
        MainController::Instance()->StopSave = true;
        MainController::Instance()->ForceSaveUserData();
        PlayFor(1);
        EXPECT_EQ(CountAsked("set_user_data"), 0);
    });
}

TEST_F(SavedGame, StartsWithWhatItLacksMadeAgain) {
    // Values that can be read but are empty, incomplete or out of range. Unlike the damaged saves
    // above, these must start without a question, as Run presses no button, and keep the 1700
    // gold. Abilities 1 and 16, the staff's proficiency and a first weapon have to be there again.
    for (auto [part, with] : {std::pair{R"("activeAbilityList":)", R"("activeAbilityList":[],"x":)"},
                              {R"("activeAbilityList":)", R"("activeAbilityList":[{"id":3}],"x":)"},
                              {R"("weaponProficiencies":)", R"("weaponProficiencies":[{"weaponClass":2}],"x":)"},
                              {R"("_obscuredVip":)", R"("_obscuredVip":-5,"x":)"},
                              {R"("itemList":)", R"("itemList":[],"x":)"}}) {
        SCOPED_TRACE(with);
        ChangeLocalSave(part, with);
        ChangeStore([] { FileStore().Delete("save_checksum"); });
        Run([] {
            auto& abilities = player()->GetPlayerData().abilityDataSet;
            EXPECT_EQ(Gold(), 1700u);
            EXPECT_EQ(abilities.GetAbility(1)->level, 1);
            EXPECT_EQ(abilities.GetAbility(16)->id, 16);
            EXPECT_EQ(abilities.GetWeaponProficiency(eWeaponClass::Staff)->weaponClass, eWeaponClass::Staff);
            EXPECT_TRUE(player()->GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Weapon, 0));
            PlayFor(1);
        });
    }
}

TEST_F(Start, KnowsTheNicknameAgain) {
    Run([] {
        NetRequestSetNickname::Request({}, "Ann");
        // Leaves time for the answer before the run closes. The next start has to know the name
        // without another request to set it.
        PlayFor(1);
    });
    Run([] { EXPECT_EQ(player()->NickName, "Ann"); });
}
}
}
