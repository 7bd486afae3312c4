#include "pace.h"

#include "chronicle.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "engine/game_loop.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
constexpr double MinutesAnHour = 60;

double InTenths(double minutes) { return std::round(minutes * 10) / 10; }
}

void Pace::Climb::Follow(uint64_t figure, double minute) {
    if (std::exchange(reached, figure) != figure) since = minute;
    if (minute - since > longest.minutes) longest = {reached, InTenths(minute - since)};
}

void Pace::Watch() {
    _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this] { OnFrame(); });
}

void Pace::OnFrame() {
    if (auto game = MainController::Instance(); !game || !game->Initialized) return;

    auto save = PlayerDataController::Instance();
    _stages.Follow(save->GetBestStage(), Minute());
    WatchFirstDefeat();

    // The guide's last mission opens the tasks.
    if (!save->Option().taskOpened) _missions.Follow(save->GetCurrentMission()->step, Minute());
    report.longest_mission = _missions.longest;

    if (!report.first_hour && Minute() >= MinutesAnHour) report.first_hour = StandingNow();
}

void Pace::WatchFirstDefeat() {
    if (_chronicle.defeats == 0) return;

    if (!report.first_defeat) {
        report.first_defeat = Halt{.at = _stages.reached};
        _firstDefeatAt = Minute();
    }
    if (report.first_defeat->at == _stages.reached) report.first_defeat->minutes = InTenths(Minute() - _firstDefeatAt);
}

double Pace::Minute() const { return _chronicle.Seconds() / 60; }

Standing Pace::StandingNow() const {
    auto save = PlayerDataController::Instance();
    return {.minute = InTenths(Minute()),
            .best_stage = save->GetBestStage(),
            .level = save->GetLevel(),
            .power = MainController::Instance()->GetRoleStatSystem().GetRoleForce(),
            .defeats = _chronicle.defeats,
            .rebirths = _chronicle.rebirths,
            .longest_wall = _stages.longest};
}
}
