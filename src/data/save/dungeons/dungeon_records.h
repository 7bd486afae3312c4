// Dungeon records: how far the player has come in the scroll dungeon's tower and, with each class of weapon, in the
// master dungeon.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

// A floor of the tower. Its three buffs help only who fights with one of its two weapon classes.
struct EnhanceDungeonData {
    void ResetData();  // rolls buffs and classes anew

    int idx = 0;                          // from 0
    int buff1 = 0, buff2 = 0, buff3 = 0;  // 0 to 9, never the same twice
    int weapon1 = 0, weapon2 = 0;         // nor these

    FIELDS(idx, buff1, buff2, buff3, weapon1, weapon2)
};

struct EnhanceDungeonDataSet {
    std::shared_ptr<EnhanceDungeonData> GetEnhanceDungeonData(int idx);  // rolled when the player first comes so far

    std::vector<std::shared_ptr<EnhanceDungeonData>> dungeonDatas;

    FIELDS(dungeonDatas)
};

struct DungeonMasterData {
    int clearedLevel = 0;
    int weaponClass = 0;
    int lastEnteredHighLevel = 0;

    FIELDS(clearedLevel, weaponClass, lastEnteredHighLevel)
};

struct DungeonMasterDataSet {
    static constexpr int highestLevel = 15;

    void InitializeDataSet();  // one record for each class of weapon, the best where there are several
    std::shared_ptr<DungeonMasterData> GetDungeonDataByWeaponClass(int weaponClass) const;
    void DungeonClearLevelUp(int weaponClass);

    std::vector<std::shared_ptr<DungeonMasterData>> _masterDungeons;

    FIELDS(_masterDungeons)
};
}
