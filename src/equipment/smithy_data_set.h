// Lasting bonuses that the smith releases for three top pieces of a kind: one entry for each row of the table.
#pragma once
#include <memory>
#include <vector>

#include "stats/stat.h"

namespace Orvane {

struct SmithyData {
    int id = 0;
    bool isOpen = false;  // released

    FIELDS(id, isOpen)
};

struct SmithyDataSet {
    void InitializeDataSet();  // as many entries as the table has rows
    void UpdateStat();
    Stat stat;  // of all that was released

    std::vector<std::shared_ptr<SmithyData>> smithyDataList;

    FIELDS(smithyDataList)
};
}
