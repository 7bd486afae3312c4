// The smithy's rules for one kind of equipment: its SSS pieces, and the lasting bonuses that their levels release, one
// after the other, for equipment stones. It is a view of the save as it was when it was made.
#pragma once
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/smithy_data_set.h"

namespace Orvane {

struct SmithySpecData;

struct SmithyBench {
    static constexpr int PiecesNeeded = 3;

    struct Bonus {
        std::shared_ptr<SmithyData> data;
        const SmithySpecData* row;
    };

    SmithyBench(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass);

    bool IsComplete() const { return pieces.size() == PiecesNeeded; }
    int SumLevel() const;          // 0 unless it is complete
    const Bonus* Standby() const;  // the next that can be released; null without one
    bool IsAllReleased() const;

    enum class Outcome { Released, TooFewPieces, TooLow, TooFewStones };
    Outcome ReleaseStat() const;  // the standby

    std::vector<EquipmentInventory::Item> pieces;  // by series
    std::vector<Bonus> bonuses;                    // by id
};
}
