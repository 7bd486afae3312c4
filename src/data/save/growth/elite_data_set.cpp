#include "elite_data_set.h"

#include <algorithm>

#include "data/tables/spec_data_controller.h"

namespace Orvane {

float EliteData::GetValue() const {
    auto* row = SpecDataController::Instance()->GetMarsterySpecData(idx);
    return row && lv > 0 ? row->value + row->up * static_cast<float>(lv - 1) : 0;
}

void EliteDataSet::InitializeDataCheck() {
    for (auto& row : SpecDataController::Instance()->GetEliteArray())
        if (!GetEliteData(row.id)) _marsteryData.push_back(std::make_shared<EliteData>(EliteData{row.id}));
}

std::shared_ptr<EliteData> EliteDataSet::GetEliteData(int idx) const {
    auto found = std::ranges::find(_marsteryData, idx, &EliteData::idx);
    return found == _marsteryData.end() ? nullptr : *found;
}

float EliteDataSet::GetValue(MasteryNode node) const {
    auto learned = GetEliteData(static_cast<int>(node));
    return learned ? learned->GetValue() : 0;
}
}
