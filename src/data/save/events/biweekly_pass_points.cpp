/*
 * Pays points into the event pass for what the player does, and lists what pays under the current
 * theme. Both go through one table and FindDeed, so the list and the payments follow the same
 * rule. A payment needs a running event with a pass; boss clears are first gathered in the pass
 * until a batch is full.
 */
#include "biweekly_pass_points.h"

#include <algorithm>

#include "biweekly_event_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
using Source = eBiweeklyEventPassPointRewardType;
using enum eBiweeklyThemeType;

struct Deed {
    eBiweeklyEventPassPointRewardType type;
    std::optional<eBiweeklyThemeType> onlyIn;
    const char* pointsOption;
};

constexpr Deed deeds[] = {
    {Source::WaveBossClear, {}, "BIWEEKLY_EVENT_PASS_GET_WAVE_BOSS_CLEAR_POINT"},
    {Source::DailyReward, {}, "BIWEEKLY_EVENT_PASS_GET_DAILY_POINT"},
    {Source::EquipmentSummon, Stone, "BIWEEKLY_EVENT_PASS_GET_EQUIP_POINT"},
    {Source::EquipmentUpgrade, Stone, "BIWEEKLY_EVENT_PASS_GET_UPGRADE_POINT"},
    {Source::MateCageOpen, Firefly, "BIWEEKLY_EVENT_PASS_GET_PET_CAGE_OPEN_POINT"},
    {Source::MateUpgrade, Firefly, "BIWEEKLY_EVENT_PASS_GET_PET_UPGRADE_POINT"},
};

// A deed without a theme of its own is compared with the theme asked for, and so always matches;
// Common is ruled out before. EquipmentSummon under Firefly finds Stone and gives null.
const Deed* FindDeed(eBiweeklyEventPassPointRewardType type, eBiweeklyThemeType theme) {
    auto deed = std::ranges::find(deeds, type, &Deed::type);
    return deed != std::end(deeds) && theme != Common && deed->onlyIn.value_or(theme) == theme ? deed : nullptr;
}

int BossesInBatch() { return SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_POINT_BOSS_KILL_THRESHOLD"); }

// A boss batch pays for all its kills at once: an option of 2 with a threshold of 10 gives 20.
int PointsOf(const Deed& deed) {
    return SpecDataController::GetOptionValue(deed.pointsOption) *
           (deed.type == Source::WaveBossClear ? BossesInBatch() : 1);
}
}

bool Utils::IsBiweeklyEventStageConditionOpen() {
    return std::cmp_greater_equal(PlayerDataController::Instance()->GetBestStage(),
                                  SpecDataController::GetOptionValue("BIWEEKLY_EVENT_UNLOCK_STAGE"));
}

void Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType rewardType, int multiple) {
    const BiweeklyEventDataSet& event = PlayerDataController::Instance()->GetBiweeklyEventDataSet();
    if (!event.IsRunning() || !event._eventPass) return;

    BiweeklyEventPassData& pass = *event._eventPass;
    // Stands before the search for the deed, so that the chest day is renewed even by a deed that
    // pays nothing under this theme.
    pass.RenewChestDay();

    const Deed* deed = FindDeed(rewardType, event._curEventThemeType);
    if (!deed) return;

    if (rewardType == Source::WaveBossClear) {
        // With a threshold of 10, nine calls only count and the tenth pays and starts again from
        // 0. A call counts as one kill, whatever multiple is.
        if (++pass._bossKillCount < BossesInBatch()) return;
        pass._bossKillCount = 0;
    }
    pass.AddPoint(PointsOf(*deed), PassPoints::Earned, multiple, rewardType);
}

std::vector<PassPointSource> Utils::GetBiweeklyPassPointSources() {
    std::vector<PassPointSource> sources;
    for (const Deed& deed : deeds)
        if (FindDeed(deed.type, BiweeklyEventDataSet::OfPlayer()._curEventThemeType))
            sources.push_back({deed.type, PointsOf(deed)});
    return sources;
}
}
