// Titles won in the master dungeon. All of them strengthen the hero; one is worn.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

struct TitleData {
    int _id = 0;

    FIELDS(_id)
};

struct TitleDataSet {
    std::vector<std::shared_ptr<TitleData>> _titleDatas;  // in the order in which they were won
    int _equippedItemId = 0;                              // 0: none

    FIELDS(_titleDatas, _equippedItemId)
};
}
