/*
 * Moves the player through the stages and counts the rebirths and rushes of a day. A stage change
 * updates three marks in turn: the current stage, the best of now and the best of all, and the
 * latter two only rise here. Listeners hear of each step through events raised along the way. The
 * day counters share one helper that starts over as soon as the date differs, whether they are
 * read or raised.
 */
#include <algorithm>

#include "core/timer.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/enum_names.h"
#include "engine/base/numbers.h"
#include "engine/time/game_clock.h"
#include "player_data.h"
#include "player_data_controller.h"

namespace Orvane {
namespace {
// The stage at which the world map ends. Nobody gets beyond it.
uint64_t EndStage() {
    auto tables = SpecDataController::Instance();
    auto& rows = tables->GetWaveRewardSpecDatas();
    // With a map size of 50 this seeks the row with id 49. If there is none, the last row decides,
    // so the table must not be empty.
    auto end = std::ranges::find(rows, tables->GetOptionValue("WORLD_MAP_SIZE") - 1, &WaveRewardSpecData::id);
    return static_cast<uint64_t>(end == rows.end() ? rows.back().wave : end->wave);
}

// The first of the milestones on the way from one stage to another.
std::optional<Milestone> MilestoneBetween(uint64_t from, uint64_t to) {
    for (uint64_t stage = 200; stage <= 1000; stage += 200)
        if (from < stage && to >= stage) return ValueOf<Milestone>(fmt::format("StageClear{}", stage));
    return {};
}

// The counter of today, which a new day begins anew.
int& CountOfToday(std::optional<RebirthRushInfo>& info) {
    std::chrono::year_month_day date(std::chrono::floor<std::chrono::days>(GameClock::Get().Date()));
    std::string today = fmt::format("{:02}-{:02}-{:02}", static_cast<int>(date.year()) % 100,
                                    static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()));
    // Even a mere read replaces an outdated record, so the getters change the save too. The date
    // is only compared for equality.
    if (!info || info->DateTime != today) info = RebirthRushInfo{today, 0};
    return info->Count;
}
}

Task<> PlayerDataController::AddStage(uint64_t addValue) {
    auto& player = *_playerData;
    uint64_t end = EndStage(), before = std::min(GetStage(), end), wanted = Plus(before, addValue);
    if (auto reached = MilestoneBetween(before, wanted)) OnMilestone.Raise(*reached);
    // Counts only calls that begin at the end stage, not the one that arrives there. The post is
    // sent when the counter goes from 0 to 1, hence once.
    if (before == end && ++player.RepeatBestLevelNumber == 1) player.AddLocalPost("gem", 100, "lastLevel");

    uint64_t stage = player._stageObscured = wanted <= end ? wanted : before;
    if (stage > player._nowBestStageObscured) {
        // Raised before the assignment, because the old best is one of its arguments.
        OnUpdateNowBest.Raise(player._nowBestStageObscured, stage);
        player._nowBestStageObscured = stage;
        LastStageClearTimeInCurrentSession = Timer::Time();
    }
    if (stage > player._bestStageObscured) {
        auto opening = static_cast<uint64_t>(SpecDataController::Instance()->GetOptionValue("SEASONPASS_OPEN_STAGE"));
        // Must be worked out before the best stage is overwritten, or the crossing could not be
        // seen. With an opening at 50, going from 49 to 50 is true, and from 50 to 51 false.
        bool opensVip = player._bestStageObscured < opening && stage >= opening;
        player._bestStageObscured = stage;
        if (opensVip) co_await OnUpdateVipStats.Raise();
        OnBestStageFought.Raise(stage);
        OnNewBestStage.Raise(stage);
    }
    OnEventAddStage.Raise();
    saveCalled = true;
}

// Sets the stage outright, also downwards, and keeps it from 1 to the end stage, so 0 becomes 1.
// Going down leaves both bests alone.
void PlayerDataController::SetStage(uint64_t stage) {
    auto& player = *_playerData;
    stage = player._stageObscured = std::min(std::max<uint64_t>(stage, 1), EndStage());
    if (stage > player._nowBestStageObscured) {
        OnUpdateNowBest.Raise(player._nowBestStageObscured, stage);
        player._nowBestStageObscured = stage;
    }
    if (stage > player._bestStageObscured) {
        player._bestStageObscured = stage;
        OnNewBestStage.Raise(stage);
    }
    OnEventAddStage.Raise();
}

void PlayerDataController::AddRebirthCount() { ++CountOfToday(_playerData->todayRebirthRushCountInfo); }

void PlayerDataController::AddRushCount() {
    int today = ++CountOfToday(_playerData->todayRushCountRushInfo);
    // The record outlives the day: with a record of 5, a third rush today leaves it at 5.
    _playerData->MaxRushCount = std::max(_playerData->MaxRushCount, today);
}

int PlayerDataController::GetRebirthCount() { return CountOfToday(_playerData->todayRebirthRushCountInfo); }

int PlayerDataController::GetRushCount() { return CountOfToday(_playerData->todayRushCountRushInfo); }
}
