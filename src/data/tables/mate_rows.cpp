/*
 * Turns expedition and box rows into values the game can use: the mates asked for, the reward, and
 * a box's time and contents. An expedition reads its own columns and looks up the row behind
 * reward_id for boxes and equipment. The box methods ask HeroStat() when called, so their results
 * can change while the row stays the same.
 */
#include "mate_rows.h"

#include "engine/base/numbers.h"
#include "spec_data_controller.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
constexpr float shortestPurification = 0.1f;                 // of a box's full time
constexpr int fixedCountBoxes[] = {2001, 2002, 2003, 2004};  // no stat adds mates to these

// Throws when a box or equipment id has no row. Equipment is named by its group, not its id, and
// takes its grade from its own row; reward_grade counts only for random_mate.
RewardData RewardOf(const MateTaskSpecData& task) {
    auto tables = SpecDataController::Instance();
    if (task.reward_type == "gem") return {.itemType = eItemType::Jewel, .cnt = task.reward_count};

    if (task.reward_type == "random_mate")
        return {.itemType = eItemType::RandomMate,
                .itemIdx = task.reward_id,
                .cnt = task.reward_count,
                .grade = task.reward_grade};

    if (task.reward_type == "cage") {
        auto* box = tables->GetCageSpec(task.reward_id);
        if (!box)
            throw std::out_of_range(fmt::format("expedition {} gives the unknown box {}", task.id, task.reward_id));
        return {.itemType = eItemType::Cage, .itemIdx = box->id, .cnt = task.reward_count, .grade = box->grade};
    }

    if (task.reward_type == "equipment") {
        auto* piece = tables->GetEquipmentSpecData(task.reward_id);
        if (!piece)
            throw std::out_of_range(
                fmt::format("expedition {} gives the unknown equipment {}", task.id, task.reward_id));
        return {.itemType = eItemType::Eq, .itemIdx = piece->group, .grade = piece->grade};
    }
    return {};
}
}

std::vector<MateCondition> MateTaskSpecData::ParseMate() const {
    auto grades = Grades();
    auto regions = Region();

    std::vector<MateCondition> conditions;
    // Grades {3, 0, 5, 0} with regions {1, 0, 2, 0} give two conditions, so an index in the result
    // is not the number of a place.
    for (size_t place = 0; place < grades.size(); ++place)
        if (grades[place]) conditions.push_back({.region = regions[place], .grade = grades[place]});
    return conditions;
}

RewardDatas MateTaskSpecData::ParseReward() const { return {RewardOf(*this)}; }

int CageSpecData::GetTime() const {
    // A speed of 30 leaves 0.7 of the time; 95 would leave 0.05 and is held at 0.1, so 600 seconds
    // become about 60.
    float factor = std::max(1 - HeroStat().mate_cage_speed / 100.f, shortestPurification);
    return ToWhole<int>(factor * static_cast<float>(time));
}

int CageSpecData::GetRerwardCnt(bool realData) const {
    if (!realData || std::ranges::count(fixedCountBoxes, id)) return reward_count;
    return reward_count + ToWhole<int>(HeroStat().mate_cage_add_cnt);
}
}
