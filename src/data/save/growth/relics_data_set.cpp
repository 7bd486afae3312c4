#include "relics_data_set.h"

#include <algorithm>

#include "core/chance.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {

std::vector<int> RelicsDataSet::MissingInGrade() const {
    std::vector<int> missing;
    for (auto& row : SpecDataController::Instance()->GetRelicsArray())
        if (row.grade == relicGrade && !GetRelicData(row.id)) missing.push_back(row.id);
    return missing;
}

std::shared_ptr<RelicData> RelicsDataSet::CreateRandomRelic() {
    OnUpdateRelics.Raise();
    auto missing = MissingInGrade();
    if (missing.empty()) return nullptr;
    int id = relicGrade == 1 ? missing.front() : Utils::RandomPick(missing);
    auto relic = relicDatas.emplace_back(std::make_shared<RelicData>(RelicData{id, 1}));
    RefreshStatData();
    return relic;
}

bool RelicsDataSet::IsMaxRelicGrade() const { return MissingInGrade().empty(); }

std::shared_ptr<RelicData> RelicsDataSet::GetRelicData(int id) const {
    auto found = std::ranges::find(relicDatas, id, &RelicData::id);
    return found == relicDatas.end() ? nullptr : *found;
}

void RelicsDataSet::RefreshStatData() {
    _stats.clear();
    for (auto& relic : relicDatas) {
        auto* row = SpecDataController::Instance()->GetRelicSpecData(relic->id);
        if (!row || relic->level <= 0) continue;
        auto gains = static_cast<float>(relic->level - 1);
        if (row->stats_1) _stats[row->stats_1] += row->n_value_1 + row->up_value_1 * gains;
        if (row->stats_2) _stats[row->stats_2] += row->n_value_2 + row->up_value_2 * gains;
    }
}

float RelicsDataSet::GetRelicStatData(RelicEffect effect) const {
    auto found = _stats.find(static_cast<int>(effect));
    return found == _stats.end() ? 0 : found->second;
}
}
