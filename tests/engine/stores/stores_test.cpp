#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "engine/base/log.h"
#include "engine/stores/data_folder.h"

using namespace Orvane;
namespace fs = std::filesystem;

class Stores : public testing::Test {
protected:
    fs::path folder = fs::temp_directory_path() / ("stores" + std::to_string(getpid()));

    ~Stores() override { fs::remove_all(folder); }
};

TEST_F(Stores, KeepWhatWasWritten) {
    {
        DataFolder data(folder);
        EXPECT_EQ(FileStore().GetInt("toggle", 1), 1);
        FileStore().SetInt("toggle", -5);
        FileStore().SetDouble("time", 1767603600.25);
        FileStore().SetText("save", std::string("한국어\0\"", 11));
        FileStore().SetText("gone", "soon");
        data.EndFrame();
        FileStore().Delete("gone");
        SettingsStore().SetText("toggle", "not a number");
    }
    DataFolder data(folder);
    EXPECT_EQ(FileStore().GetInt("toggle"), -5);
    EXPECT_EQ(FileStore().GetDouble("time"), 1767603600.25);
    EXPECT_EQ(FileStore().GetText("save"), std::string("한국어\0\"", 11));
    EXPECT_FALSE(FileStore().Has("gone"));
    EXPECT_EQ(SettingsStore().GetInt("toggle", 7), 7);

    std::string device = DeviceId();
    SettingsStore().DeleteAll();
    EXPECT_EQ(DeviceId(), device);
    EXPECT_FALSE(SettingsStore().Has("toggle"));
    EXPECT_EQ(FileStore().GetInt("toggle"), -5);
    EXPECT_EQ(fs::status(folder / "store.db").permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST_F(Stores, OneGameHasAFolderAtATime) {
    DataFolder data(folder);
    EXPECT_THROW(DataFolder second(folder), TextStore::InUse);
    FileStore().SetInt("still", 1);
    EXPECT_TRUE(data.Flush());
}

// Both texts of a frame are there, or neither; and what was flushed is never lost.
TEST_F(Stores, SurviveBeingKilled) {
    for (int round = 0; round < 10; ++round) {
        int flushed[2];
        ASSERT_EQ(pipe(flushed), 0);
        pid_t game = fork();
        if (game == 0) {
            DataFolder data(folder);
            for (int n = FileStore().GetInt("a") + 1;; ++n) {
                FileStore().SetInt("a", n);
                FileStore().SetText("filler", std::string(50'000, 'x'));
                FileStore().SetInt("b", n);
                if (n % 3)
                    data.EndFrame();
                else if (data.Flush() && write(flushed[1], &n, sizeof n) < 0)
                    _exit(1);
            }
        }
        close(flushed[1]);
        usleep(20'000 + 3'000 * round);
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        int last = 0;
        while (read(flushed[0], &last, sizeof last) > 0) {
        }
        close(flushed[0]);
        DataFolder data(folder);
        EXPECT_EQ(FileStore().GetInt("a"), FileStore().GetInt("b"));
        EXPECT_GE(FileStore().GetInt("a"), last);
    }
}

TEST_F(Stores, SetADamagedFileAside) {
    std::string text(200'000, 'x');
    auto fill = [&] {
        DataFolder data(folder);
        FileStore().SetText("save", text);
    };
    fill();
    std::fstream(folder / "store.db").seekp(0) << "no database";
    fs::remove(folder / "store.db-wal");
    KeptLog log;
    fill();
    EXPECT_TRUE(log.Has("set aside"));
    EXPECT_GT(fs::file_size(folder / "store.db.damaged"), text.size());

    fs::resize_file(folder / "store.db", fs::file_size(folder / "store.db") / 2);  // cut off
    {
        DataFolder data(folder);
        EXPECT_FALSE(FileStore().Has("save"));
    }
    EXPECT_TRUE(fs::exists(folder / "store.db.damaged2"));
}
