#include "playtest.h"

#include <unistd.h>

#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "support/past_the_opening.h"
#include "support/veteran.h"
#include "tour.h"

namespace Orvane {
namespace {
constexpr int VisitHours[] = {0, 4, 9, 14}, VisitsADay = std::size(VisitHours);
constexpr double VisitMinutes = 10, NightMinutes = 8 * 60;

std::string FolderOfThisProcess() {
    return std::filesystem::temp_directory_path() / fmt::format("skyvander_playtest_{}", getpid());
}

// The best that the save has of that class, or else the plainest there is.
std::shared_ptr<EquipmentItem> WeaponOf(eWeaponClass weaponClass, EquipmentInventory& bag) {
    std::shared_ptr<EquipmentItem> best;
    for (const auto& piece : bag.itemList)
        if (piece->weaponClass == weaponClass && (!best || piece->grade > best->grade)) best = piece;
    if (best) return best;

    for (const EquipmentSpecData& row : SpecDataController::Instance()->GetEquipmentSpecDatas()) {
        auto piece = std::make_shared<EquipmentItem>(row.group, row.grade, row.star);
        if (piece->weaponClass == weaponClass && piece->grade == 1 && bag.Add(piece)) return piece;
    }
    throw std::runtime_error("there is no such weapon for this save");
}

void Wear(eWeaponClass weaponClass) {
    auto save = PlayerDataController::Instance();
    EquipmentInventory& bag = save->GetEquipmentInventory();

    auto weapon = WeaponOf(weaponClass, bag);
    auto sword = save->Weapon1();
    if (weapon == save->Weapon2()) bag.TryUnEquipItem(weapon);
    bag.TryEquipItem(weapon);

    // The guide asks for the sword, which everybody begins with. So a beginner keeps it in his second hand, and is
    // spared the dialogue that would put the first bow there.
    if (!save->Weapon2() && sword != weapon) {
        bag.TryEquipItem(sword, EquipmentInventory::SecondHand);
        save->AddDialogueHistory(Dialogue::FirstBow);
    }
    bag.SavePresets();
    save->GetPlayerData().weaponIndex = EquipmentInventory::FirstHand;
}
}

Playtest::Folder::Folder(const std::string& wanted)
    : isOwn(wanted.empty()), path(isOwn ? FolderOfThisProcess() : wanted) {
    if (isOwn) std::filesystem::remove_all(path);
}

Playtest::Folder::~Folder() {
    std::error_code ignored;
    if (isOwn) std::filesystem::remove_all(path, ignored);
}

Playtest::Playtest(Options options)
    : _options(std::move(options)), _folder(_options.data), _monkey(_options.seed, _chronicle) {
    _player.isGuideOnly = _options.guideOnly;
    _player.overlooksAbilityDamage = _options.attackAlone;
    for (const std::string& folder : {_options.pictures, _options.tour})
        if (!folder.empty()) std::filesystem::create_directories(folder);
}

PlaytestReport Playtest::Run() {
    PrepareSave();
    if (_options.days > 0)
        PlayDays();
    else
        Visit(_options.minutes);

    if (!_options.tour.empty())
        TakeTour(_player, _options.tour, _options.veteran ? ShutWays::AreErrors : ShutWays::AreExpected);
    AddToReport();
    Close();

    _report.errors = CountLoggedErrors();
    _report.defeats = _chronicle.defeats;
    _report.rebirths = _chronicle.rebirths;
    _report.longest_still_s = std::round(_chronicle.longestStill * 10) / 10;
    _report.keys = _monkey.KeysFound();
    _report.dialogs.assign(_chronicle.dialogs.begin(), _chronicle.dialogs.end());
    _report.reached = _chronicle.reached;
    _report.pace = _pace.report;
    _report.runs = _player.runs;
    return _report;
}

// In a launch of its own, which is no play.
void Playtest::PrepareSave() {
    // Neither a monkey nor a bow could do the opening's dash.
    if (!_options.veteran && !_options.monkey && _options.weapon == eWeaponClass::None) return;

    Launch({});
    PastTheOpening past({.isBeginner = true});
    AwaitStart();
    if (_options.veteran) BecomeVeteran();
    if (_options.weapon != eWeaponClass::None) Wear(_options.weapon);
    OnPrepared();
    Close();
}

void Playtest::PlayDays() {
    Visit(VisitMinutes);
    _pace.EndVisit();
    DateTime firstMorning = _lastLaunch;

    for (int visit = 1; visit < _options.days * VisitsADay; ++visit) {
        DateTime morning = firstMorning + std::chrono::days(visit / VisitsADay);
        Visit(VisitMinutes, morning + std::chrono::hours(VisitHours[visit % VisitsADay]));
        _pace.EndVisit();
        if (visit % VisitsADay < VisitsADay - 1) continue;

        _pace.EndDay();
        if (!_options.monkey && !_options.guideOnly) _player.EndDay();
        if (_options.openAtNight) Player::PlayFor(NightMinutes * 60);
    }
}

// The game stays open after it. One that the monkey has quit is launched again.
void Playtest::Visit(double minutes, std::optional<DateTime> date) {
    double end = _chronicle.Seconds() + minutes * 60;
    do {
        if (_program) {
            // The monkey may have jumped beyond the date.
            if (date && *date < GameClock::Get().Date()) date.reset();
            AddToReport();
            Close();
        }
        Launch(std::exchange(date, {}));
        _chronicle.Watch();
        _pace.Watch();
        AwaitStart();

        while (_chronicle.Seconds() < end && !_program->application.IsQuitting()) {
            _options.monkey ? _monkey.TakeTurn() : _player.TakeTurn();
            KeepPicture();
        }
    } while (_program->application.IsQuitting());
}

void Playtest::KeepPicture() {
    int minute = int(_chronicle.Seconds() / 60);
    if (_options.pictures.empty() || std::exchange(_pictures, minute) == minute) return;

    GameDriver::Picture(std::filesystem::path(_options.pictures) / fmt::format("minute-{:04}.png", minute));
}

// --- One launch

void Playtest::Launch(std::optional<DateTime> date) {
    Program::Options program{.data = _folder.path,
                             .date = date.value_or(_options.firstDate),
                             .resumesClock = !date,
                             .seed = Random(_options.seed).Next() + _launches++};
    if (!_options.pictures.empty() || !_options.tour.empty()) program.screen = Screen::Options{.offscreen = true};

    _program.emplace(program);
    _program->application.onCloseRequest = [] { throw Interrupted(); };
    _lastLaunch = GameClock::Get().Date();
    if (_options.language) FileStore().SetInt("lang", int(*_options.language));
    OnLaunched(*_program);
}

void Playtest::AwaitStart() {
    auto hasStarted = [] {
        auto game = MainController::Instance();
        return game && game->Initialized && !GameDriver::IsShown("ViewLogin");
    };
    if (!GameDriver::PlayUntil(hasStarted)) throw std::runtime_error("The game did not get through its start.");
}

void Playtest::Close() {
    if (!_program->Close()) LogError("The last progress did not reach {}", _folder.path);
    _program.reset();
}

// The save's figures are those of the last launch, and the slow frames those of the worst.
void Playtest::AddToReport() {
    RunReport before = _report;
    RunReport& all = _report;
    all = RunReport::Measure(_program->application);

    double saving = all.save_us * all.saves + before.save_us * before.saves;
    all.saves += before.saves;
    all.save_us = all.saves ? saving / all.saves : 0;

    all.frames += before.frames;
    all.minutes = all.frames * GameLoop::FrameLength / 60;
    all.wall_ms += before.wall_ms;
    all.frame_us = {all.wall_ms * 1000 / all.frames, std::max(all.frame_us.p99, before.frame_us.p99),
                    std::max(all.frame_us.max, before.frame_us.max)};
}
}
