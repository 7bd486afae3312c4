// The owned items of one kind, found by their uid.
#pragma once
#include <memory>
#include <unordered_map>
#include <vector>

#include "equipment_item.h"

namespace Orvane {

template <class T> struct Inventory {
    std::vector<std::shared_ptr<T>> itemList;  // in the order in which they came

    FIELDS(itemList)
};
}
