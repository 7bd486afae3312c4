#include "kills.h"

#include <atomic>
#include <thread>

#include "core/main_controller.h"
#include "data/save/local_save.h"
#include "data/save/player_data_controller.h"
#include "data/save/progress.h"
#include "data/save/save_document.h"
#include "engine/base/log.h"
#include "process.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using Steady = std::chrono::steady_clock;

constexpr int MostFrames = 30 * 60;  // of play before a kill
constexpr auto LongestWrite = 4ms;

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

class Killer {
public:
    explicit Killer(Playtest::Options options) : _options(std::move(options)), _chance(_options.seed) {
        _told.date.Set(_options.firstDate);
    }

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
    Shared<Told> _shared;
    Told& _told = *_shared;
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
