/*
 * Checks how deeds turn into points of the biweekly event pass, and how points turn into steps and
 * the surplus into the chest. The fixture sets up a running event with its own prices and a pass
 * that it shares with the player's data, so that the tests can read the pass directly. Points
 * enter through Utils::TryAddBiweeklyPassPoint, which looks at the theme, at the time left and at
 * the day of the chest.
 */
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/tables/spec_data_controller.h"

#include "core/dates.h"
#include "core/timer.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using Deed = eBiweeklyEventPassPointRewardType;
using enum eBiweeklyThemeType;

// Each deed has a price of its own, so a wrong one shows in the sums.
const std::map<std::string, int> options = {{"BIWEEKLY_EVENT_UNLOCK_STAGE", 0},
                                            {"BIWEEKLY_EVENT_PASS_GET_DAILY_POINT", 30},
                                            {"BIWEEKLY_EVENT_PASS_GET_EQUIP_POINT", 3},
                                            {"BIWEEKLY_EVENT_PASS_GET_UPGRADE_POINT", 5},
                                            {"BIWEEKLY_EVENT_PASS_GET_PET_CAGE_OPEN_POINT", 7},
                                            {"BIWEEKLY_EVENT_PASS_GET_PET_UPGRADE_POINT", 11},
                                            {"BIWEEKLY_EVENT_PASS_GET_WAVE_BOSS_CLEAR_POINT", 2},
                                            {"BIWEEKLY_EVENT_PASS_POINT_BOSS_KILL_THRESHOLD", 5}};

struct BiweeklyPoints : RunningGame {
    BiweeklyPoints() {
        Play();
        EndEventIn(std::chrono::days(10));
        // Replaces the whole event data once the game runs. The pass already exists here, because
        // members are initialized before the constructor's body. Ten days before the end, nothing
        // is doubled yet.
        Event() = {._curEventThemeType = Stone, ._id = 1, ._eventId = 1, ._eventPass = pass};
    }

    void EndEventIn(std::chrono::days span) {
        ChangeTables([&](GameSpec& spec) {
            for (auto& [key, value] : options) spec.spec_option.push_back({0, key, value});
            spec.spec_biweekly_event = {
                {1, 1, "2020/01/01 00:00:00", Utils::ConvertDateTimeToString(Timer::Time() + span)}};
            // Step 1 takes 100 points. Step 2 is the last row and names no amount.
            spec.spec_biweekly_event_pass = {{.event_id = 1, .id = 1, .point = 100}, {.event_id = 1, .id = 2}};
        });
    }

    // Reads the points and sets them back to 0, so each call is measured alone. Steps and chest
    // points are not reset and carry over.
    int Earn(Deed deed, int multiple = 1) {
        Utils::TryAddBiweeklyPassPoint(deed, multiple);
        return std::exchange(pass->_obscuredPoint, 0);
    }

    BiweeklyEventDataSet& Event() { return player->GetBiweeklyEventDataSet(); }

    std::shared_ptr<BiweeklyEventPassData> pass =
        std::make_shared<BiweeklyEventPassData>(BiweeklyEventPassData{._step = 1});
};

TEST_F(BiweeklyPoints, EachThemePaysItsOwnDeeds) {
    // The columns follow the deeds listed in the loop, each done twice: for Stone 2 * 30, 2 * 3
    // and 2 * 5. Firefly pays for mates instead of equipment, 2 * 7 and 2 * 11, and Common does
    // not even pay for the day.
    const std::pair<eBiweeklyThemeType, std::vector<int>> themes[] = {
        {Stone, {60, 6, 10, 0, 0}}, {Firefly, {60, 0, 0, 14, 22}}, {Common, {0, 0, 0, 0, 0}}};
    for (auto& [theme, expected] : themes) {
        Event()._curEventThemeType = theme;
        std::vector<int> earned;
        for (Deed deed :
             {Deed::DailyReward, Deed::EquipmentSummon, Deed::EquipmentUpgrade, Deed::MateCageOpen, Deed::MateUpgrade})
            earned.push_back(Earn(deed, 2));
        EXPECT_EQ(earned, expected);
    }
}

TEST_F(BiweeklyPoints, BossesArePaidInBatches) {
    // Single bosses pay nothing. Every fifth pays for the whole batch, 5 * 2 = 10, so the count
    // has to survive between calls.
    for (int boss = 1; boss <= 10; ++boss) EXPECT_EQ(Earn(Deed::WaveBossClear), boss % 5 == 0 ? 10 : 0);
}

TEST_F(BiweeklyPoints, TheLastDaysCountDoubleAndNothingAfterThem) {
    EndEventIn(std::chrono::days(1));
    // The daily 30 is doubled by the date, as the multiple here is 1.
    EXPECT_EQ(Earn(Deed::DailyReward), 60);

    EndEventIn(std::chrono::days(-1));
    EXPECT_EQ(Earn(Deed::DailyReward), 0);
}

TEST_F(BiweeklyPoints, WhatPassesTheLastStepStaysInTheChestForANewDay) {
    // 4 * 30 = 120 points: 100 complete step 1, and the other 20 go to the chest because step 2 is
    // the last.
    Earn(Deed::DailyReward, 4);
    EXPECT_TRUE(pass->_step == 2 && pass->_obscuredChestPoint == 20);

    // Any date but today's must start a new day, whether it lies early or late, so a due date far
    // ahead cannot block the chest for years.
    for (const char* otherDay : {"2020/01/02 00:00:00", "2040/01/02 00:00:00"}) {
        pass->_chestRewardCount = 3;
        pass->_chestDueDate = otherDay;
        // A deed of no worth still runs the check of the day. The count of rewards starts again,
        // but the points already in the chest stay.
        Earn(Deed::None);
        EXPECT_TRUE(pass->_chestRewardCount == 0 && pass->_obscuredChestPoint == 20 && pass->CheckChestDueDateValid());
    }
}
}
}
