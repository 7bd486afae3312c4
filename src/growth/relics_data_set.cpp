#include "relics_data_set.h"

#include "data/spec_data_controller.h"

namespace Orvane {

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

float RelicsDataSet::GetRelicStatData(int id) const {
    auto found = _stats.find(id);
    return found == _stats.end() ? 0 : found->second;
}
}
