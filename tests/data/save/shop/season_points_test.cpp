/*
 * Checks how many season points a deed earns, and how the season follows from the start date and
 * the clock.
 */
#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"

#include "core/dates.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using enum eSeasonTaskType;

struct SeasonPoints : RunningGame {
    SeasonPoints() { Play(); }
};

TEST_F(SeasonPoints, EachDeedEarnsItsPoints) {
    ChangeTables([](GameSpec& spec) {
        spec.spec_season_pass = {{.sorting = 1, .condition = 1000}};
        spec.spec_option.push_back({0, "SEASONPASS_OPEN_STAGE", 0});
    });
    SeasonPassInfo& pass = player->GetSeasonPassInfo();
    pass._lastSeason = 1;

    // The 100 gems earn 6 points. The 30 and the 49 earn none, and 49 is what remains noted, so
    // the 30 are not carried over.
    const std::tuple<eSeasonTaskType, int, int> deeds[] = {{Gem, 100, 6},    {Gem, 30, 0},    {Gem, 49, 0},
                                                           {Dungeon, 1, 10}, {Return, 1, 20}, {GhostCage, 3, 60},
                                                           {Rush, 7, 14}};
    for (auto [type, value, points] : deeds) {
        Utils::AddSeasonPoint(type, value);
        // The count is taken back to 0 after each deed, so that each is measured alone and stays
        // far below the condition of 1000.
        EXPECT_EQ(std::exchange(pass._obscuredCnt, 0), points) << int(type) << " x " << value;
    }
    EXPECT_EQ(pass._useGemCnt, 49);

    SetOptions({{"SEASONPASS_OPEN_STAGE", 0}, {"SEASON_START_DATE_YYYYMMDD", 29990101}});
    Utils::AddSeasonPoint(Return);
    EXPECT_EQ(pass._obscuredCnt, 0);
}

TEST_F(SeasonPoints, BeforeTheFirstSeasonThereAreNoSteps) {
    SetOptions({{"SEASON_START_DATE_YYYYMMDD", 20260201}});
    SeasonPassInfo& pass = player->GetSeasonPassInfo();
    // The listener asks for the count as well. If that getter raised the event itself, the two
    // would call each other without end.
    auto gauge = player->OnUpdateSeasonPass.Subscribe([&](eSeasonTaskType, int) { pass.GetSeasonPassSpecCnt(); });
    EXPECT_EQ(Utils::NowSeason(), 0);
    EXPECT_EQ(pass.GetSeasonPassSpecCnt(), 0);
}

TEST_F(SeasonPoints, ASeasonEndsWithItsMonth) {
    // A leap year, so February must end on the 29th.
    TimerManager::Instance()->SetClock(Utils::ConvertStringToDateTime("2024/02/10 12:00:00"));
    EXPECT_EQ(Utils::ConvertDateTimeToString(Utils::SeasonEndTime()), "2024/02/29 23:59:59");
}
}
}
