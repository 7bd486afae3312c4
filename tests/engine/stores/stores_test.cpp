#include <gtest/gtest.h>
#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>

#include "engine/base/files.h"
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

TEST_F(Stores, RescueWhatADamagedFileStillHolds) {
    constexpr size_t page = 4096, writeVersion = 18;
    const std::pair<const char*, std::function<void(std::string&)>> damages[] = {
        {"a page of another text", [](auto& bytes) { bytes.replace(bytes.find("xxxx") / page * page, page, page, 0); }},
        {"a column's name", [](auto& bytes) { bytes[bytes.find("text TEXT")] ^= 1; }},
        {"the header", [](auto& bytes) { bytes[writeVersion] ^= 4; }},
    };
    for (const auto& [what, damage] : damages) {
        SCOPED_TRACE(what);
        fs::remove_all(folder);
        {
            DataFolder data(folder);
            FileStore().SetText("first", std::string(3000, 'a'));
            FileStore().SetText("middle", std::string(50'000, 'x'));
            FileStore().SetText("save", std::string(3000, 's'));
        }
        std::string bytes = ReadFile(folder / "store.db");
        damage(bytes);
        std::ofstream(folder / "store.db") << bytes;

        KeptLog log;
        EXPECT_TRUE(DataFolder(folder).WasDamaged());
        EXPECT_EQ(ReadFile(folder / "store.db.damaged").size(), bytes.size());

        DataFolder data(folder);
        EXPECT_FALSE(data.WasDamaged());
        EXPECT_EQ(FileStore().GetText("first"), std::string(3000, 'a'));
        EXPECT_EQ(FileStore().GetText("save"), std::string(3000, 's'));
    }
}

TEST_F(Stores, RescueWhatComesBeforeACut) {
    constexpr int page = 4096;
    for (int missing : {1, page - 1, page, page + 1, 10 * page, 10 * page + 1}) {
        SCOPED_TRACE(missing);
        fs::remove_all(folder);
        {
            DataFolder data(folder);
            FileStore().SetText("first", "stage 300");
            FileStore().SetText("save", std::string(100'000, 'x'));
        }
        fs::resize_file(folder / "store.db", fs::file_size(folder / "store.db") - missing);

        KeptLog log;
        DataFolder data(folder);
        EXPECT_TRUE(data.WasDamaged());
        EXPECT_EQ(FileStore().GetText("first"), "stage 300");
    }
}

// A disk that fills up while the log is taken over may leave a part of a page.
TEST_F(Stores, ReadOnWhereTheLogStillHoldsTheEnd) {
    fs::path left = folder / "left";
    {
        DataFolder data(folder / "played");
        FileStore().SetText("save", std::string(50'000, 'x'));
        data.Flush();
        fs::copy(folder / "played", left);
    }
    fs::resize_file(left / "store.db", fs::file_size(left / "store.db") + 1000);

    DataFolder data(left);
    EXPECT_FALSE(data.WasDamaged());
    EXPECT_EQ(FileStore().GetText("save"), std::string(50'000, 'x'));
}

// While it exists, SQLite cannot read where this holds.
struct FailingDisk {
    explicit FailingDisk(std::function<bool(off_t from)> where) {
        fails = std::move(where);
        ReadThrough([](int file, void* bytes, size_t count, off_t from) {
            if (!fails(from)) return pread(file, bytes, count, from);
            errno = EIO;
            return ssize_t(-1);
        });
    }

    ~FailingDisk() { ReadThrough(nullptr); }

    static void ReadThrough(ssize_t (*read)(int, void*, size_t, off_t)) {
        sqlite3_vfs* system = sqlite3_vfs_find(nullptr);
        for (const char* name : {"pread", "pread64"}) system->xSetSystemCall(system, name, sqlite3_syscall_ptr(read));
    }

    static inline std::function<bool(off_t)> fails;
};

// Whichever read it is, of the file or of its log, and whether it fails alone or with all that follow.
TEST_F(Stores, LeaveASoundFileThatTheDiskFailsToRead) {
    fs::path played = folder / "played", left = folder / "left", copy = folder / "copy";
    DataFolder(played).files.SetText("first", std::string(20'000, 'a'));
    {
        DataFolder data(played);
        FileStore().SetText("save", std::string(20'000, 'x'));
        data.Flush();
        fs::copy(played, left);
    }
    for (bool isAlone : {true, false}) {
        int reads = 0;
        for (int failing = 0; failing <= reads; ++failing) {
            SCOPED_TRACE(failing);
            fs::remove_all(copy);
            fs::copy(left, copy);
            reads = 0;
            try {
                FailingDisk disk([&](off_t) { return isAlone ? reads++ == failing : reads++ >= failing; });
                DataFolder data(copy);
            } catch (const Database::Error& error) {
                EXPECT_TRUE(error.IsDiskRefusal()) << error.what();
            }

            DataFolder data(copy);
            EXPECT_FALSE(fs::exists(copy / "store.db.damaged"));
            EXPECT_EQ(FileStore().GetText("first"), std::string(20'000, 'a'));
            EXPECT_EQ(FileStore().GetText("save"), std::string(20'000, 'x'));
        }
        EXPECT_GT(reads, 20);
    }
}

TEST_F(Stores, GoOnWithoutAPlaceThatCanNeverBeRead) {
    fs::path closed = folder / "closed", killed = folder / "killed";
    DataFolder(closed).files.SetText("first", "on");
    {
        DataFolder data(closed);
        FileStore().SetText("save", std::string(50'000, 'x'));
        FileStore().SetText("save.spare", "stage 300");
        data.Flush();
        fs::copy(closed, killed);
    }
    constexpr off_t page = 4096, firstInLog = 32;
    const std::pair<fs::path, off_t> places[] = {{closed, fs::file_size(closed / "store.db") - page},
                                                 {killed, firstInLog}};
    for (const auto& [left, place] : places) {
        KeptLog log;
        FailingDisk disk([&](off_t from) { return from == place; });
        DataFolder data(left);
        EXPECT_TRUE(data.WasDamaged());
        EXPECT_EQ(FileStore().GetText("first"), "on");
        EXPECT_EQ(FileStore().GetText("save.spare"), "stage 300");
    }
}

// On some disks one flipped bit damages all of a small file.
TEST_F(Stores, GoOnWithoutAFileOfWhichNothingCanBeRead) {
    constexpr const char* unreadable = "/proc/self/mem";
    DataFolder(folder).files.SetText("save.spare", "stage 300");
    fs::remove(folder / "store.db");
    fs::create_symlink(unreadable, folder / "store.db");
    {
        KeptLog log;
        DataFolder data(folder);
        EXPECT_TRUE(data.WasDamaged());
        EXPECT_EQ(FileStore().GetText("save.spare"), "stage 300");
        FileStore().SetText("first", "on");
    }
    EXPECT_EQ(DataFolder(folder).files.GetText("first"), "on");

    // A disk that is gone: nothing can be set aside there, as under a name that is too long.
    fs::path kept = folder / std::string(250, 'x');
    fs::create_symlink(unreadable, kept);
    KeptLog log;
    try {
        TextStore store(kept);
        FAIL();
    } catch (const Database::Error& error) {
        EXPECT_TRUE(error.IsDiskRefusal()) << error.what();
    }
    EXPECT_TRUE(fs::is_symlink(kept));
}

TEST_F(Stores, KeepATextWhoseKeyIsDamaged) {
    DataFolder(folder).files.SetText("save", "stage 300");
    std::string bytes = ReadFile(folder / "store.db");
    bytes[bytes.find("savestage 300")] ^= 1;
    std::ofstream(folder / "store.db") << bytes;

    KeptLog log;
    EXPECT_TRUE(DataFolder(folder).WasDamaged());
    EXPECT_NE(ReadFile(folder / "store.db.damaged").find("stage 300"), std::string::npos);
}

TEST_F(Stores, SparesOutliveTheDatabaseAndAreWholeOrAbsent) {
    auto found = [&] { return DataFolder(folder).files.GetText("save.spare"); };
    DataFolder(folder).files.SetText("save.spare", "stage 300\n");
    fs::remove(folder / "store.db");
    EXPECT_EQ(found(), "stage 300\n");

    fs::resize_file(folder / "save.spare", fs::file_size(folder / "save.spare") - 1);
    EXPECT_EQ(found(), "");

    DataFolder(folder).files.SetText("save.spare", "stage 301");
    EXPECT_EQ(found(), "stage 301");
    DataFolder(folder).files.Delete("save.spare");
    EXPECT_EQ(found(), "");
}

TEST_F(Stores, TheDeviceStaysTheSameWhateverIsLost) {
    fs::path first = folder / "first", moved = folder / "moved";
    std::string device = DataFolder(first).DeviceId();

    fs::remove_all(first);
    EXPECT_EQ(DataFolder(first.string() + "/").DeviceId(), device);

    fs::rename(first, moved);
    fs::remove(moved / "store.db");
    EXPECT_EQ(DataFolder(moved).DeviceId(), device);

    std::fstream(moved / "device-id") << '?';
    EXPECT_EQ(DataFolder(moved).DeviceId(), device);

    Database(moved / "store.db").Run("UPDATE texts SET text = 'another' WHERE key = 'device'");
    EXPECT_EQ(DataFolder(moved).DeviceId(), device);
}
