#include "elite_data_set.h"

#include <algorithm>

#include "data/spec_data_controller.h"

namespace Orvane {

void EliteDataSet::InitializeDataCheck() {
    for (auto& row : SpecDataController::Instance()->GetEliteArray())
        if (std::ranges::find(_marsteryData, row.id, &EliteData::idx) == _marsteryData.end())
            _marsteryData.push_back(std::make_shared<EliteData>(EliteData{row.id}));
}
}
