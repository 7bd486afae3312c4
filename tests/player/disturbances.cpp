#include "disturbances.h"

#include "battle/role_entity.h"
#include "books.h"
#include "core/languages.h"
#include "data/tables/spec_data_controller.h"
#include "engine/application.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "engine/stores/data_folder.h"
#include "missions/screens/ui_element_tutorial.h"
#include "situations.h"
#include "stage/orv_game.h"
#include "support/way_out.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {
constexpr double LongestWait = 30;  // seconds, for the battle, when nothing is left to be answered
constexpr double Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
constexpr double Spans[] = {5, 3 * Minute, 3 * Hour, 9 * Day};

bool IsFighting() {
    return ORVGame::IsPlaying() && !ORVGame::Hero()->IsDeath() && !ORVGame::Hero()->_updateLock &&
           GameClock::Get().scale.Current() > 0;
}

std::string StateOfBattle() {
    const ORVGame& game = *ORVGame::Instance();
    return fmt::format("{}, playing {}, changing {}, waiting {}, hero away {}, dead {}, held {}, speed {}",
                       NameOf(game._stageType), game._isPlaying, game._isChangeStage, game._isCoroutine,
                       ORVGame::IsHeroAway(), game._roleEntity->IsDeath(), game._roleEntity->_updateLock,
                       GameClock::Get().scale.Current());
}

class DisturbedGame : public Playtest {
public:
    explicit DisturbedGame(const Options& options)
        : Playtest(options), _seed(options.seed), _chance(~options.seed), _situation(SituationOf(options.seed)) {
        _player.isExcused = true;
    }

    static const Situation& SituationOf(uint64_t seed) {
        return AllSituations()[Random(seed).Next() % AllSituations().size()];
    }

    bool Play() {
        int errors = CountLoggedErrors();
        try {
            PrepareSave();
            _hasBegun = true;
            Start({});
            _situation.await(_player);
            for (int left = _chance.Range(1, 4); left > 0; --left) Disturb();
            GoOn();
            Player::PlayFor(3);  // offers and rewards wait for the fight
            GoOn();
            for (const std::string& fault : _books.Close()) Fail(fault);
        } catch (const std::runtime_error& error) {
            Fail(error.what());
        }
        Close();
        if (_isRight && CountLoggedErrors() > errors) Fail("the game has logged an error");
        return _isRight;
    }

    double longestWait = 0;

private:
    void OnPrepared() override { Furnish(_situation); }

    void OnLaunched(Program&) override {
        if (_hasBegun) _books.Open();
    }

    void Start(std::optional<DateTime> date) {
        Launch(date);
        _chronicle.Watch();
        AwaitStart();
    }

    void Fail(const std::string& what) {
        _isRight = false;
        LogError("Seed {}, {}{}: {}", _seed, _situation.name, _story, what);
    }

    // --- What comes in between

    template <class List> const auto& OneOf(const List& list) { return list[_chance.Range(0, int(std::size(list)))]; }

    void Disturb() {
        struct Disturbance {
            const char* name;
            void (DisturbedGame::*play)();
        };

        static constexpr Disturbance disturbances[] = {
            {"the window is put away", &DisturbedGame::PutAway},
            {"the machine sleeps", &DisturbedGame::Sleep},
            {"the game is closed", &DisturbedGame::StartAgain},
            {"the game is killed", &DisturbedGame::Die},
            {"the back key", &DisturbedGame::GoBack},
            {"the back key, many times", &DisturbedGame::HammerBackKey},
            {"a tab", &DisturbedGame::PressTab},
            {"a flight", &DisturbedGame::PressFlight},
            {"a dungeon", &DisturbedGame::EnterDungeon},
            {"another weapon", &DisturbedGame::SwapWeapon},
            {"the idle screen", &DisturbedGame::FallAsleep},
            {"a dialog", &DisturbedGame::GoToDialog},
            {"another language", &DisturbedGame::ChangeLanguage},
            {"a habit, broken off", &DisturbedGame::BreakOffHabit},
            {"a monkey", &DisturbedGame::LetMonkeyPlay},
        };

        Player::PlayFor(_chance.Range(0.f, float(_situation.seconds)));
        const Disturbance& one = OneOf(disturbances);
        _story += fmt::format(", {}", one.name);
        (this->*one.play)();
        if (_program->application.IsQuitting()) StartAgain();
    }

    void PutAway() {
        GameLoop& loop = GameLoop::Get();
        loop.SetPaused(true);
        loop.Frame(AnySpan());
        loop.SetPaused(false);
    }

    void Sleep() { GameLoop::Get().Frame(AnySpan()); }

    void StartAgain() {
        DateTime date = GameClock::Get().Date();
        Close();
        Start(date + LongOrShort());
    }

    void Die() {
        DateTime date = GameClock::Get().Date();
        _program.reset();
        Start(date + LongOrShort());
    }

    void GoBack() { Player::Press(Key::Escape); }

    void HammerBackKey() {
        for (int blows = _chance.Range(2, 9); blows > 0; --blows) Player::Press(Key::Escape);
    }

    void PressTab() { TapIfThere(fmt::format("BarBottom/bottomTabImages[{}]", _chance.Range(0, 5))); }

    void PressFlight() { TapIfThere("rushButtonRoot"); }

    void SwapWeapon() { TapIfThere("_swapButton"); }

    void FallAsleep() { SafeModeController::Instance()->OnSafeModeControllerTouch(true); }

    void EnterDungeon() {
        TapIfThere("BarBottom/bottomTabImages[4]");
        Player::PlayFor(.6);
        TapIfThere("DialogDungeon/DungeonCell/_button", _chance.Range(0, 4));
        Player::PlayFor(.6);
        TapIfThere("DialogDungeon/_start");
        Player::PlayFor(.6);
        TapIfThere("DialogDungeonExit/_exit");
    }

    void GoToDialog() {
        const auto& ways = AllLessons().ways;
        const auto& [type, keys] = *std::next(ways.begin(), _chance.Range(0, int(ways.size())));
        _story += fmt::format(" ({})", NameOf(type));
        for (const std::string& key : keys) {
            TapIfThere(key);
            Player::PlayFor(.6);
        }
    }

    void ChangeLanguage() {
        FileStore().SetInt("lang", int(OneOf(knownLanguages).language));
        SpecDataController::UpdateManagedTexts();
    }

    void BreakOffHabit() { _monkey.InterruptThePlayer(); }

    void LetMonkeyPlay() {
        for (int turns = _chance.Range(1, 6); turns > 0 && !_program->application.IsQuitting(); --turns)
            _monkey.TakeTurn();
    }

    // Without a look before: meanwhile a window may come over the key.
    static void TapIfThere(std::string_view path, size_t place = 0) {
        if (Player::CanTap(path, place)) Player::ClickAt(AreaOnScreen(*Player::FindAll(path)[place]).Centre());
    }

    double AnySpan() {
        double span = OneOf(Spans);
        _story += fmt::format(" for {}", span < Minute ? "seconds"
                                         : span < Hour ? "minutes"
                                         : span < Day  ? "hours"
                                                       : "days");
        return span;
    }

    std::chrono::seconds LongOrShort() { return std::chrono::seconds(int64_t(AnySpan())); }

    // --- What must come after it

    void GoOn() {
        constexpr double glance = .3, longest = 300;
        double waited = 0, end = GameClock::Get().RealNow() + longest;

        while (!IsFighting()) {
            if (DialogManager::IsAnyOpened() || UIElementTutorial::IsTalking() || GameUIController::IsSafeMode()) {
                waited = 0;
                Answer();
            }
            Player::PlayFor(glance);
            waited += glance;
            longestWait = std::max(longestWait, waited);
            if (waited > LongestWait || GameClock::Get().RealNow() > end)
                throw std::runtime_error("the battle does not go on: " + StateOfBattle());
        }
        Answer();
    }

    void Answer() {
        std::string trap = TryToGetOut();
        if (_program->application.IsQuitting()) StartAgain();
        if (!trap.empty()) throw std::runtime_error(fmt::format("no way out of {}: {}", trap, StateOfBattle()));
    }

    uint64_t _seed;
    Random _chance;  // its numbers are not the game's own
    const Situation& _situation;
    std::string _story;
    Books _books;
    bool _hasBegun = false, _isRight = true;
};
}

DisturbanceReport DisturbAgainAndAgain(Playtest::Options options, int cases) {
    DisturbanceReport report;
    options.monkey = true;  // it begins past the opening
    options.data.clear();   // and in a folder of its own
    for (; report.cases < cases; ++report.cases, ++options.seed) {
        options.veteran = DisturbedGame::SituationOf(options.seed).hero == Situation::Hero::Veteran;
        DisturbedGame game(options);
        if (!game.Play()) ++report.failures;
        report.longest_wait_s = std::max(report.longest_wait_s, game.longestWait);
    }
    report.longest_wait_s = std::round(report.longest_wait_s * 10) / 10;
    report.errors = CountLoggedErrors();
    return report;
}
}
