// One area of the world map: the stages up to a boss, and what beating it gives.
#pragma once
#include <array>
#include <span>

#include "rewards/reward_data.h"

namespace Orvane {

struct WaveRewardSpecData;

struct WorldData {
    explicit WorldData(const WaveRewardSpecData& row);
    std::string Name() const;

    // The area that a stage lies in, or else the last one; null without any.
    static const WorldData* OfStage(std::span<const WorldData> areas, uint64_t stage);

    int id = 0;    // also its place on the map
    int wave = 0;  // its last stage
    int monsterId = 0;
    int64_t recommendedPower = 0;
    std::array<std::shared_ptr<RewardData>, 4> rewardDatas;  // each may be none

    // The world map sets these.
    int from = 0;       // the last stage of the area before it
    int areaIndex = 0;  // its land
    std::string worldKey;
};
}
