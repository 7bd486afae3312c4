// The program from outside: its options, its ways to end, and a disk that refuses it.
#include "core/app/program.h"
#include "data/save/player_data.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/save/save_document.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/ui/text.h"

namespace Orvane {
namespace {
namespace fs = std::filesystem;

// No file grows beyond this size while it lives, in this process and in those that it starts.
class TightDisk {
public:
    // Only the soft limit is lowered. The hard one stays as it was, so the destructor may raise
    // the soft one again without special rights.
    explicit TightDisk(rlim_t bytes) {
        getrlimit(RLIMIT_FSIZE, &_before);
        rlimit tight{bytes, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &tight);
    }

    ~TightDisk() { setrlimit(RLIMIT_FSIZE, &_before); }

private:
    rlimit _before;
};

// Each test gets an empty folder named after the process. The tests of one process share that
// name, so the destructor has to empty it for the next one.
class WholeProgram : public testing::Test {
protected:
    WholeProgram() { fs::create_directories(folder); }

    ~WholeProgram() override { fs::remove_all(folder); }

    struct Ending {
        int code;
        std::string output;
    };

    // The shell first changes into the test's folder, so relative paths in the options land there,
    // and errors are read together with the normal output. The code is -1 when a signal ended the
    // program.
    Ending RunHeadless(const std::string& options) {
        auto command = fmt::format("cd '{}' && '{}/../skyvander' --headless {} 2>&1", folder, MADE_FOLDER, options);
        FILE* pipe = popen(command.c_str(), "r");
        std::string output;
        // An int holds EOF apart from the byte 255, which a char could not.
        for (int letter; (letter = fgetc(pipe)) != EOF;) output += char(letter);

        int status = pclose(pipe);
        return {WIFEXITED(status) ? WEXITSTATUS(status) : -1, output};
    }

    // The temporary DataFolder is open just for this statement, so it is gone again before the
    // next run opens the same folder.
    std::string Stored(const std::string& data, const std::string& key) {
        return DataFolder(folder + "/" + data).files.GetText(key);
    }

    int SavedPlayTime(const std::string& data) {
        auto save = ReadSave(Stored(data, PlayerDataController::localPath)).player;
        return save ? int(save->gamePlayData.playtime) : 0;
    }

    // Asks for the text's key, which does not depend on the language, and for an active node,
    // since a hidden warning may keep its text.
    static bool Warns(const std::string& key) {
        std::vector<Text*> texts;
        GameLoop::Get().Root().FindBelow<SaveWarning>()->GetNode().CollectBelow(texts);
        return std::ranges::any_of(texts, [&](Text* text) { return text->GetKey() == key && text->IsActive(); });
    }

    std::string folder = testing::TempDir() + "program_" + std::to_string(getpid());
};

TEST_F(WholeProgram, ObeysItsOptions) {
    std::ofstream(folder + "/notes.txt") << "Buy milk";
    std::string environment = ReadFile(SOURCE_FOLDER "/assets/environment.json");
    std::string_view host = R"("ServerHost": "offline")";
    // If the settings no longer held exactly this text, find would give npos and replace would
    // throw, so the test cannot go on with an unchanged copy.
    environment.replace(environment.find(host), host.size(), R"("ServerHost": "127.0.0.1")");
    std::ofstream(folder + "/nobody.json") << environment;

    // One after the other, six seconds each. `ends` is the moment at which the folder's clock then stands.
    struct Case {
        const char *options, *says;
        int code = 0;
        const char* ends = nullptr;
    };

    // The order matters. The first case makes the folder "mine", and 0.1 minutes take its clock to
    // 09:00:06. The second jumps to noon in 2027, the third goes on from 12:00:06 to 12:00:12, and
    // the fourth plays but leaves 12:00:12 behind. "shared.db" is used twice, first new and then
    // existing, and "mine/store.db" can only be refused as a server's file because it is there by
    // now.
    const Case cases[] = {
        {"--data mine --seed 7 --language ja", R"("errors":0,)", 0, "2026/01/05 09:00:06"},
        {"--data mine --date 2027-03-01T12:00:00Z", R"("gold":)", 0, "2027/03/01 12:00:06"},
        {"--data mine/", R"("errors":0,)", 0, "2027/03/01 12:00:12"},
        {"--data mine --dont-save", R"("saves":0,)", 0, "2027/03/01 12:00:12"},
        {"--server shared.db", R"("errors":0,)"},
        {"--server shared.db", R"("errors":0,)"},
        {"--date soon", "--date wants", 1},
        {"--language xx", "--language wants", 1},
        {"--server notes.txt", "not a server's file", 1},
        {"--server mine/store.db", "not a server's file", 1},
        {"--data notes.txt/below", "cannot be written", 1},
        {"--environment nobody.json", "did not get through its start", 1},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.options);
        Ending ending = RunHeadless(std::string("--minutes 0.1 ") + one.options);

        EXPECT_EQ(ending.code, one.code);
        EXPECT_TRUE(ending.output.find(one.says) != std::string::npos) << ending.output;
        if (one.ends) EXPECT_EQ(Stored("mine", "last_moment"), one.ends);
    }
    // The file was offered as a server's file and as a parent folder, and neither attempt may have
    // written to it.
    EXPECT_EQ(ReadFile(folder + "/notes.txt"), "Buy milk");
}

TEST_F(WholeProgram, PlaysOnWithoutATraceWhenToldNotToSave) {
    // Both databases as one run of bytes. They are compared inside EXPECT_TRUE below, so that a
    // failure does not print them.
    auto files = [&] { return ReadFile(folder + "/mine/store.db") + ReadFile(folder + "/mine/server.db"); };
    ASSERT_EQ(RunHeadless("--data mine --minutes 1").code, 0);
    std::string before = files();

    Ending ending = RunHeadless("--data mine --minutes 0.05 --dont-save --date 2026-01-08T09:00:00Z");

    EXPECT_EQ(ending.code, 0);
    // The full minute before has brought the player beyond stage 1. A report of stage 1 would come
    // from a new game instead of the stored one.
    EXPECT_EQ(ending.output.find(R"("best_stage":1,)"), std::string::npos) << "it is not the player's game";
    EXPECT_TRUE(files() == before);
}

TEST_F(WholeProgram, SavesAtItsEndAlsoWhereTheTablesDoNotFit) {
    TightDisk disk(600'000);
    ASSERT_EQ(RunHeadless("--data mine --minutes 0.1").code, 0);
    // The first run creates the folder under the limit and gives the play time to count from. The
    // second one plays a minute, so 60 seconds more must have been saved.
    int before = SavedPlayTime("mine");

    ASSERT_EQ(RunHeadless("--data mine --minutes 1").code, 0);
    EXPECT_NEAR(SavedPlayTime("mine") - before, 60, 3);
}

TEST_F(WholeProgram, SavesWhenItsTerminalIsClosed) {
    // An ignored signal stays ignored in a started process, so this makes the test independent of
    // who started it.
    std::signal(SIGHUP, SIG_DFL);
    Program program({.data = folder, .date = FirstDate});
    program.application.Play(3);
    PlayerDataController::Instance()->AddGold(7);

    raise(SIGHUP);
    // raise returns after the signal was handled, and one frame has to be enough for the
    // application to notice it.
    program.application.Play(GameLoop::FrameLength);

    EXPECT_TRUE(program.application.IsQuitting());
    EXPECT_EQ(FileStore().GetText(PlayerDataController::localPath),
              PlayerDataController::Instance()->GetPlayerDataString());
}

TEST_F(WholeProgram, IsOnTheDiskWhileItIsMinimised) {
    Program program({.data = folder, .date = FirstDate});
    program.application.Play(3);
    PlayerDataController::Instance()->AddGold(7);
    GameLoop::Get().SetPaused(true);

    // What a killed game would leave. The disk is another thread's work.
    auto left = [&] {
        fs::create_directories(folder + "/copy");
        // A database with a write-ahead log may hold its newest changes in the -wal file alone, so
        // store.db without it could look older than it is.
        for (const char* file : {"/store.db", "/store.db-wal"})
            fs::copy_file(folder + file, folder + "/copy" + file, fs::copy_options::overwrite_existing);
        TextStore copy(folder + "/copy/store.db");
        const std::string* save = copy.Read("files/" + std::string(PlayerDataController::localPath));
        return save ? *save : "";
    };
    std::string wanted = PlayerDataController::Instance()->GetPlayerDataString();
    // The copy may be taken before the other thread has written, so it is tried again for up to
    // 100 times 20 ms, two seconds.
    for (int tries = 0; tries < 100 && left() != wanted; ++tries) usleep(20'000);
    EXPECT_EQ(left(), wanted);
}

TEST_F(WholeProgram, WarnsAsLongAsTheDiskRefuses) {
    // By default this signal ends the process when a write goes beyond the limit. Ignored, the
    // write fails with an error that the program can handle.
    std::signal(SIGXFSZ, SIG_IGN);
    KeptLog log;
    Program program({.data = folder, .date = FirstDate});
    program.application.Play(3);
    EXPECT_FALSE(Warns("save_failing_title"));

    // With one byte allowed, nothing can be written. The optional lets the limit end in the middle
    // of the test, before the results are checked.
    std::optional<TightDisk> full(1);
    PlayerDataController::Instance()->Save();
    program.data.Flush();
    program.application.Play(.1);
    full.reset();
    EXPECT_TRUE(Warns("save_failing_title"));
    EXPECT_FALSE(fs::exists(folder + "/SpecDataFile.txt"));  // it has made room

    // The same flush now succeeds, and that alone has to take the warning away.
    EXPECT_TRUE(program.data.Flush());
    program.application.Play(.1);
    EXPECT_FALSE(Warns("save_failing_title"));

    full.emplace(1);
    bool isSaved = program.Close();
    full.reset();
    EXPECT_FALSE(isSaved);
}

TEST_F(WholeProgram, TellsOfAFileThatWasSetAside) {
    // The garbage replaces the file while no program is open, as the one of the first round ends
    // with its loop body. In the second round store.db is whole again and server.db is the damaged
    // one.
    for (const char* file : {"/store.db", "/server.db"}) {
        std::ofstream(folder + file) << std::string(5000, '?');
        KeptLog log;
        Program program({.data = folder, .date = FirstDate});

        program.application.Play(3);
        EXPECT_TRUE(Warns("save_damaged_title")) << file;
        program.application.Play(20);
        EXPECT_FALSE(Warns("save_damaged_title")) << file;
    }
}

TEST_F(WholeProgram, DrawsItsOwnLuckOnlyOnTheRealClock) {
    // Keeps OpenAL Soft from opening a real sound device.
    setenv("ALSOFT_DRIVERS", "null", 1);
    // With a given date two programs must draw the same first number, so that a run can be
    // repeated. Without one the draws must differ.
    auto firstDraw = [](std::optional<DateTime> date) {
        Program program({.date = date, .scene = ""});
        return GameLoop::Get().random.Next();
    };

    EXPECT_EQ(firstDraw(FirstDate), firstDraw(FirstDate));
    EXPECT_NE(firstDraw(std::nullopt), firstDraw(std::nullopt));
}
}
}
