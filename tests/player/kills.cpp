#include "kills.h"

#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <thread>

#include "core/main_controller.h"
#include "data/save/local_save.h"
#include "data/save/player_data_controller.h"
#include "data/save/save_document.h"
#include "engine/base/log.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using Steady = std::chrono::steady_clock;

constexpr int MostFrames = 30 * 60;  // of play before a kill
constexpr auto LongestWrite = 4ms;
constexpr auto LongestSilence = 120s;

// What only grows while a game is played.
struct Progress {
    uint64_t seconds = 0, bestStage = 0, level = 0, monsters = 0, pieces = 0, gemsWon = 0, gemsSpent = 0, payments = 0;
    FIELDS(seconds, bestStage, level, monsters, pieces, gemsWon, gemsSpent, payments)

    static Progress Of(const PlayerData& save) {
        return {.seconds = uint64_t(save.gamePlayData.playtime),
                .bestStage = save._bestStageObscured,
                .level = uint64_t(save.obscuredlevel),
                .monsters = save.monsterKillCnt,
                .pieces = save.eqGetCnt,
                .gemsWon = save.gamePlayData.accumulativeGem,
                .gemsSpent = save.gamePlayData.accumulativeUsedGem,
                .payments = uint64_t(save.profile.payCount)};
    }

    bool Holds(const Progress& earlier) const {
        return seconds >= earlier.seconds && bestStage >= earlier.bestStage && level >= earlier.level &&
               monsters >= earlier.monsters && pieces >= earlier.pieces && gemsWon >= earlier.gemsWon &&
               gemsSpent >= earlier.gemsSpent && payments >= earlier.payments;
    }
};

// A value that is whole at whatever moment its writer is killed.
template <class T> class Unbreakable {
public:
    const T& Get() const { return _values[_current]; }

    void Set(const T& value) {
        _values[!_current] = value;
        _current = !_current;
    }

private:
    T _values[2];
    std::atomic<bool> _current = false;
};

// What the games tell the killer and each other, in memory that all of them see.
struct Told {
    Unbreakable<Progress> saved, written;  // the last save that was made, and the last that the disk has confirmed
    Unbreakable<DateTime> date;
    std::atomic<int> frames = 0, saves = 0;  // since the start was over
    std::atomic<int> errors = 0, cutWrites = 0;
};

class WatchedPlaytest : public Playtest {
public:
    WatchedPlaytest(const Options& options, Told& told) : Playtest(options), _told(told), _chance(options.seed) {}

    void Prepare() {
        PrepareSave();
        _told.errors += CountLoggedErrors();
    }

    // The clock goes on from the kill, as a real one does.
    void PlayForEver() {
        _isPlaying = true;
        Visit(std::numeric_limits<double>::infinity(), _told.date.Get() + 1s);
    }

private:
    void OnLaunched(Program& program) override {
        if (_isPlaying) CheckDisk(program);
        _saves = 0;
        _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this, &program] { OnFrame(program); });
    }

    void CheckDisk(const Program& program) {
        std::string text = LocalSave::Text();
        SaveText save = ReadSave(text);
        bool isWhole = save.player && save.problems.empty() && LocalSave::IsIntact() && WriteSave(*save.player) == text;
        if (program.data.WasDamaged() || !(text.empty() || isWhole)) LogError("A kill has left a damaged save");

        Progress found = save.player ? Progress::Of(*save.player) : Progress{};
        if (!found.Holds(_told.written.Get()))
            LogError("A kill has left {} on the disk, which had {}", ToJson(found), ToJson(_told.written.Get()));
        if (!found.Holds(_told.saved.Get())) ++_told.cutWrites;

        _told.saved.Set(found);
        _told.written.Set(found);
        _toBeLoaded = found;
        TellErrors();
    }

    void OnFrame(Program& program) {
        _told.date.Set(GameClock::Get().Date());
        TellErrors();

        auto game = MainController::Instance();
        if (!_isPlaying || !game || !game->Initialized) return;

        auto player = PlayerDataController::Instance();
        if (auto due = std::exchange(_toBeLoaded, {}); due && !Progress::Of(player->GetPlayerData()).Holds(*due))
            LogError("The game goes on with {}, not with {}", ToJson(Progress::Of(player->GetPlayerData())),
                     ToJson(*due));

        ++_told.frames;
        if (std::exchange(_saves, player->saves) != player->saves) OnSaved(program);
    }

    // Only a wait for the disk tells what is on it. Half of the saves go without, so that the game runs ahead of it.
    void OnSaved(Program& program) {
        ++_told.saves;
        Progress saved = Progress::Of(*ReadSave(LocalSave::Text()).player);
        _told.saved.Set(saved);
        if (_chance.Coin() && program.data.Flush()) _told.written.Set(saved);
    }

    void TellErrors() { _told.errors += CountLoggedErrors() - std::exchange(_errors, CountLoggedErrors()); }

    Told& _told;
    Random _chance;
    bool _isPlaying = false;
    int _saves = 0, _errors = CountLoggedErrors();
    std::optional<Progress> _toBeLoaded;
    Subscription _frameEnd;
};

// A child process, which ends with this object at the latest.
class Process {
public:
    explicit Process(const std::function<void()>& work) : _id(fork()) {
        if (_id < 0) throw std::runtime_error("No further process can be started.");
        if (_id > 0) return;

        prctl(PR_SET_PDEATHSIG, SIGKILL);
        try {
            work();
            _exit(EXIT_SUCCESS);
        } catch (const std::exception& error) {
            LogError("{}", error.what());
        } catch (const Playtest::Interrupted&) {
        }
        _exit(EXIT_FAILURE);
    }

    Process(const Process&) = delete;

    ~Process() { Kill(); }

    // Returns when it holds, or when the process has ended.
    void Await(const std::function<bool()>& holds) {
        for (auto end = Steady::now() + LongestSilence; !holds() && !HasEnded(WNOHANG);) {
            if (Steady::now() > end) throw std::runtime_error("A game hangs.");
            std::this_thread::sleep_for(500us);
        }
    }

    bool Succeeds() { return HasEnded(/*options=*/0) && *_status == EXIT_SUCCESS; }

    // False: it had ended by itself.
    bool Kill() {
        if (!_status) kill(_id, SIGKILL);
        return HasEnded(/*options=*/0) && WIFSIGNALED(*_status) && WTERMSIG(*_status) == SIGKILL;
    }

private:
    bool HasEnded(int options) {
        if (int status = 0; !_status && waitpid(_id, &status, options) == _id) _status = status;
        return _status.has_value();
    }

    pid_t _id;
    std::optional<int> _status;
};

class Killer {
public:
    explicit Killer(Playtest::Options options) : _options(std::move(options)), _chance(_options.seed) {
        _told.date.Set(_options.firstDate);
    }

    ~Killer() { munmap(&_told, sizeof(Told)); }

    KillReport Run(int kills) {
        if (!Process([this] { WatchedPlaytest(_options, _told).Prepare(); }).Succeeds())
            throw std::runtime_error("The first save could not be made.");

        while (_report.kills < kills) KillOne();

        // One more, to look at what the last kill has left.
        Process last = StartGame();
        last.Await([this] { return _told.frames > 1; });
        if (!last.Kill()) LogError("The game does not start after the last kill");

        _report.in_write = _told.cutWrites;
        _report.errors = _told.errors + CountLoggedErrors();
        _report.best_stage = _told.written.Get().bestStage;
        return _report;
    }

private:
    Process StartGame() {
        _told.frames = 0;
        _told.saves = 0;
        _options.seed = _chance.Next();
        return Process([this] { WatchedPlaytest(_options, _told).PlayForEver(); });
    }

    // Of five games one dies while it starts, two at any moment of their play, and two as soon as they have saved.
    void KillOne() {
        int turn = ++_report.kills % 5, frames = _chance.Range(1, MostFrames);
        auto launch = Steady::now();
        Process game = StartGame();

        if (turn == 0) {
            std::this_thread::sleep_for(_startTime * _chance.Unit());
        } else {
            game.Await([this] { return _told.frames > 0; });
            _startTime = Steady::now() - launch;
            game.Await([&] { return _told.frames >= frames; });
            if (int saves = _told.saves; turn > 2) game.Await([&] { return _told.saves > saves; });
            std::this_thread::sleep_for(LongestWrite * _chance.Unit());
        }

        if (!game.Kill()) LogError("Game {} has ended before its kill", _report.kills);
        _report.in_start += _told.frames == 0;
        _report.minutes += _told.frames * GameLoop::FrameLength / 60;
    }

    Playtest::Options _options;
    Random _chance;
    Told& _told = *new (mmap(nullptr, sizeof(Told), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Told;
    Steady::duration _startTime{};  // of the last game that got through it
    KillReport _report;
};
}

KillReport KillAgainAndAgain(Playtest::Options options, int kills) {
    Playtest::Folder folder(options.data);
    options.data = folder.path;
    return Killer(std::move(options)).Run(kills);
}
}
