// Games that save in every frame and are killed at any moment, many side by side, each on a folder of its own.
// A longer round: tests --gtest_filter=Kills.* --gtest_repeat=25. For games that are played: ./playtest --kills 1000.
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <atomic>
#include <csignal>
#include <filesystem>
#include <random>
#include "core/app/program.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"

namespace Orvane {
namespace {

// What a game tells about itself before it is killed: it lies in memory that both processes see.
struct Told {
    std::atomic<int> writes = 0;     // that have reached the disk since its start
    std::atomic<uint64_t> gold = 0;  // in the last of them
};

void Expect(bool holds, const std::string& what) {
    if (!holds) throw std::runtime_error(what);
}

void PlayForEver(const std::string& folder, const KeptLog& log, Told& told) {
    Program program({.data = folder});  // in real time: nothing waits for the server or the disk
    auto main = MainController::Instance;
    for (int frame = 0; !main() || !main()->Initialized; ++frame) {
        Expect(frame < 60'000, "the game did not start");
        program.application.Play(GameLoop::FrameLength);
        usleep(500);
    }
    Expect(log.Lines(LogLevel::Error).empty(), "errors");
    auto player = PlayerDataController::Instance();
    Expect(player->GetCurrency(CurrencyType::GOLD) >= told.gold,
           fmt::format("{} gold of {}", player->GetCurrency(CurrencyType::GOLD), told.gold.load()));
    for (int frame = 1;; ++frame) {
        player->AddGold(1);
        player->Save();
        uint64_t gold = player->GetCurrency(CurrencyType::GOLD);
        if (frame % 5 == 0) main()->ForceSaveUserData();
        program.application.Play(GameLoop::FrameLength);
        if (frame % 3 || !program.data.Flush()) continue;
        told.gold = gold;
        ++told.writes;
    }
}

// A process of its own, which ends with this one.
pid_t Fork() {
    pid_t process = fork();
    if (process == 0) prctl(PR_SET_PDEATHSIG, SIGKILL);
    return process;
}

// Starts one game after the other on the same folder. Returns how many of them ended by themselves.
int KillAgainAndAgain(const std::string& folder, int times, unsigned seed) {
    std::mt19937 random(seed);
    void* shared = mmap(nullptr, sizeof(Told), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Told& told = *new (shared) Told;
    int failures = 0;
    for (int i = 0; i < times; ++i) {
        told.writes = 0;
        pid_t game = Fork();
        if (game == 0) {
            KeptLog log;
            setenv("ALSOFT_DRIVERS", "null", 1);
            try {
                PlayForEver(folder, log, told);
            } catch (const std::exception& error) {
                fmt::print(stderr, "{}: {}\n", folder, error.what());
                for (auto& line : log.Lines(LogLevel::Error)) fmt::print(stderr, "  {}\n", line);
            }
            told.writes = INT_MAX;  // nobody has to wait for more
            _exit(1);
        }
        // Every fifth dies while it starts.
        int writes = i % 5 ? int(random() % 20) + 1 : 0, status = 0;
        while (told.writes < writes) usleep(200);
        usleep(random() % (writes ? 3'000 : 300'000));
        kill(game, SIGKILL);
        waitpid(game, &status, 0);
        failures += !WIFSIGNALED(status);
    }
    return failures;
}

TEST(Kills, LoseNothingThatWasWritten) {
    constexpr int players = 8, killsEach = 5;
    auto folder = std::filesystem::temp_directory_path() / ("kills" + std::to_string(getpid()));
    std::vector<pid_t> running;
    for (int player = 0; player < players; ++player) {
        running.push_back(Fork());
        if (running.back() == 0)
            _exit(KillAgainAndAgain(folder / std::to_string(player), killsEach, std::random_device()()));
    }
    for (pid_t one : running) {
        int status = 0;
        waitpid(one, &status, 0);
        EXPECT_EQ(status, 0);
    }
    std::filesystem::remove_all(folder);
}
}
}
