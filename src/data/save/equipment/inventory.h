// The owned items of one kind, also found by their uid.
#pragma once
#include <algorithm>
#include <vector>

#include "data/save/uid_index.h"
#include "engine/base/log.h"
#include "equipment_item.h"

namespace Orvane {

template <class T> struct Inventory {
    using Item = std::shared_ptr<T>;

    // After the save was read. Of two items with one uid the later gets a new one.
    void InitializeInventory() {
        uidDic.Clear();
        for (auto& item : itemList) uidDic.Enter(item);
    }
    bool Add(const Item& item) {
        itemList.push_back(item);
        uidDic.Enter(item);
        return true;
    }
    bool Remove(const Item& item) {
        if (!item) return false;
        auto found = std::ranges::find(itemList, item);
        if (found == itemList.end()) {
            LogError("item is not exist");
            return false;
        }
        uidDic.Remove(item->uid);
        itemList.erase(found);
        return true;
    }
    bool IsValid(int uid) const { return uidDic.Has(uid); }

    std::vector<Item> itemList;  // in the order in which they came
    UidIndex<T> uidDic;

    FIELDS(itemList)
};
}
