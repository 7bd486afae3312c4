// The smithy: lasting bonuses that are released for three top pieces of a kind, one entry for each row of the table.
#pragma once
#include <memory>
#include <vector>

#include "equipment_item.h"

namespace Orvane {

struct SmithyData {
    int id = 0;
    bool isOpen = false;  // released

    FIELDS(id, isOpen)
};

struct SmithyDataSet {
    void InitializeDataSet();  // as many entries as the table has rows
    void UpdateStat();
    // Whether something of this kind can be released: there are three top pieces of it, and they are good enough.
    bool HasReleasemithyStat(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass) const;
    void CheckReleaseNoti() const;  // lights the red dots for it
    Stat stat;                      // of all that was released

    std::vector<std::shared_ptr<SmithyData>> smithyDataList;

    FIELDS(smithyDataList)
};
}
