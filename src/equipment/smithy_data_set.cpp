/*
 * Keeps the list of bonuses in step with the table and sums up those that are released.
 */
#include "smithy_data_set.h"

#include <algorithm>

#include "data/spec_data_controller.h"

namespace Orvane {

void SmithyDataSet::InitializeDataSet() {
    auto tables = SpecDataController::Instance();
    std::erase_if(smithyDataList, [&](auto& entry) { return !tables->GetSmithySpecData(entry->id); });
    // Entries that are already there keep their isOpen, and a new row starts shut.
    for (auto& row : tables->Spec().spec_smithy)
        if (std::ranges::find(smithyDataList, row.id, &SmithyData::id) == smithyDataList.end())
            smithyDataList.push_back(std::make_shared<SmithyData>(SmithyData{row.id}));
    UpdateStat();
}

void SmithyDataSet::UpdateStat() {
    // Starts from nothing, so that a repeated call doesn't count a bonus twice.
    stat = {};
    for (auto& entry : smithyDataList)
        if (auto* row = SpecDataController::Instance()->GetSmithySpecData(entry->id); row && entry->isOpen)
            stat.AddValueByKey(row->stat_key, row->GetStatValue());
}
}
