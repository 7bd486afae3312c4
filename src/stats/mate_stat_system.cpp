#include "mate_stat_system.h"

#include "bonuses.h"
#include "data/save/mates/mate.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "top_grades.h"

namespace Orvane {
namespace {
struct MateStat {
    int code;  // in the table of the mates' abilities
    const char* key;
    float factor = 1;
};

constexpr MateStat mateStats[] = {
    {1000, "attack_damage"},     {1001, "attack_speed"},
    {1002, "defense"},           {1003, "hp"},
    {1004, "hp_recover_rate"},   {1005, "hp_recover_rate_per", .01f},
    {1006, "ability_damage"},    {1007, "critical_rate"},
    {1008, "critical_power"},    {1009, "ability_cooltime_reduce"},
    {1010, "move_speed"},        {1011, "attack_damage_per", .01f},
    {1012, "defense_per", .01f}, {1013, "hp_per", .01f},
};

// A mate has one ability for each of its first five grades.
void AddStatsOf(const Mate& mate, Stat& sum) {
    auto rows = SpecDataController::Instance()->GetMateAbilitySpecData(mate.id);
    for (const auto* row : rows.first(std::min<size_t>(std::clamp(mate.grade, 0, 5), rows.size()))) {
        auto stat = std::ranges::find(mateStats, row->stats_1, &MateStat::code);
        if (stat != std::end(mateStats)) sum.AddValueByKey(stat->key, float(row->n_value_1) * stat->factor);
    }
}
}

void MateStatSystem::UpdateValue() {
    value = ValueOf(PlayerDataController::Instance()->GetSelectedMatePresetId());
    StatSystem::UpdateValue();
}

Stat MateStatSystem::ValueOf(int presetId) {
    float perMate = Relic(RelicEffect::AttackPerByTopMates);
    Stat sum{.attack_damage_per = perMate * 0.01f * static_cast<float>(CountTopMates(presetId))};
    for (const auto& mate : PlayerDataController::Instance()->GetEquippedMateDatas(presetId)) AddStatsOf(*mate, sum);
    return sum;
}
}
