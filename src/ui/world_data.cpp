#include "world_data.h"

#include "core/texts.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
constexpr int lastItemType = 1000;  // what lies above is the id of a mate box

std::shared_ptr<RewardData> MakeReward(int index, int count) {
    if (index == 0 && count == 0) return nullptr;
    if (index <= lastItemType)
        return std::make_shared<RewardData>(RewardData{.itemType = eItemType(index), .cnt = count});

    auto* box = SpecDataController::Instance()->GetCageSpec(index);
    return std::make_shared<RewardData>(
        RewardData{.itemType = eItemType::Cage, .itemIdx = index, .cnt = count, .grade = box ? box->grade : 0});
}
}

WorldData::WorldData(const WaveRewardSpecData& row)
    : id(row.id),
      wave(row.wave),
      monsterId(row.monster_id),
      recommendedPower(row.power),
      rewardDatas{MakeReward(row.reward_1, row.reward_1_cnt), MakeReward(row.reward_2, row.reward_2_cnt),
                  MakeReward(row.reward_3, row.reward_3_cnt), MakeReward(row.reward_4, row.reward_4_cnt)} {}

std::string WorldData::Name() const { return ToLocalizedString(fmt::format("bg_title_{0}", areaIndex)); }

const WorldData* WorldData::OfStage(std::span<const WorldData> areas, uint64_t stage) {
    for (const WorldData& area : areas)
        if (uint64_t(area.from) < stage && stage <= uint64_t(area.wave)) return &area;
    return areas.empty() ? nullptr : &areas.back();
}
}
