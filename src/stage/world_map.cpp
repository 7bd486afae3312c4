#include "world_map.h"

#include <algorithm>

#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane::WorldMap {
namespace {
std::span<const WaveRewardSpecData> Rows() {
    std::span rows = SpecDataController::Instance()->GetWaveRewardSpecDatas();
    return rows.first(
        std::clamp<size_t>(std::max(0, SpecDataController::GetOptionValue("WORLD_MAP_SIZE")), 0, rows.size()));
}

// No stage lies beyond the last king: he has fallen when his own stage was cleared.
bool IsPassed(int wave) {
    const PlayerData& save = PlayerDataController::Instance()->GetPlayerData();
    uint64_t best = save._bestStageObscured;
    return uint64_t(wave) < best ||
           (uint64_t(wave) == best && wave == save.LockBestLevel && save.RepeatBestLevelNumber >= 1);
}
}

std::vector<WorldData> Segments() {
    std::vector<WorldData> segments;
    for (const WaveRewardSpecData& row : Rows()) {
        int from = segments.empty() ? 0 : segments.back().wave;
        segments.emplace_back(row).from = from;
    }
    return segments;
}

State StateOf(const WorldData& segment) {
    auto player = PlayerDataController::Instance();
    if (player->GetBestStage() <= uint64_t(segment.from)) return State::Locked;
    if (!IsPassed(segment.wave)) return State::InProgress;
    return player->IsRewardedWave(segment.id) ? State::Rewarded : State::Rewardable;
}

bool HasRewardWaiting() {
    return std::ranges::any_of(Rows(), [](const WaveRewardSpecData& row) {
        return IsPassed(row.wave) && !PlayerDataController::Instance()->IsRewardedWave(row.id);
    });
}
}
