#include "season_points.h"

#include "core/timer.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
namespace {
constexpr int GemsInUnit = 50;
}

void Utils::AddSeasonPoint(eSeasonTaskType type, int taskValue) {
    if (NowSeason() < 1 || type > eSeasonTaskType::Rush) return;

    SeasonPassInfo& pass = PlayerDataController::Instance()->GetSeasonPassInfo();
    int units = type == eSeasonTaskType::Dungeon ? 1 : taskValue;
    if (type == eSeasonTaskType::Gem) {
        units = taskValue / GemsInUnit;
        pass._useGemCnt = taskValue % GemsInUnit;
    }

    pass.AddCnt(SEASON_PASS_QUEST_POINT[size_t(type)] * units, type, taskValue);
}

DateTime Utils::SeasonEndTime() {
    using namespace std::chrono;
    year_month_day today(floor<days>(Timer::Time()));
    return DateTime(sys_days(today.year() / today.month() / last) + days(1) - seconds(1));
}
}
