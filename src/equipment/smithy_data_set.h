// Lasting bonuses that the smith releases for three top pieces of a kind: one entry for each row of the table.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

struct SmithyData {
    int id = 0;
    bool isOpen = false;  // released

    FIELDS(id, isOpen)
};

struct SmithyDataSet {
    std::vector<std::shared_ptr<SmithyData>> smithyDataList;

    FIELDS(smithyDataList)
};
}
