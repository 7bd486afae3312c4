// The mastery tree: the level of each of its nodes.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/fields.h"
#include "mastery_node.h"

namespace Orvane {

struct EliteData {
    float GetValue() const;  // 0 until it is learned

    int idx = 0;  // row of the mastery table
    int lv = 0;   // 0 until it is learned

    FIELDS(idx, lv)
};

struct EliteDataSet {
    void InitializeDataCheck();  // a node for each row that has none
    std::shared_ptr<EliteData> GetEliteData(int idx) const;
    float GetValue(MasteryNode node) const;  // 0 until it is learned

    std::vector<std::shared_ptr<EliteData>> _marsteryData;

    FIELDS(_marsteryData)
};
}
