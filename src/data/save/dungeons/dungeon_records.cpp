/*
 * Rolls the tower's floors as they are asked for and keeps one master dungeon record for each
 * weapon class. A new floor gets its numbers from ResetData, which tells RollOther the earlier
 * results, and then stays in the list, so that later calls return the same one. Raising a level
 * changes the shared record in place and throws where the class has none.
 */
#include "dungeon_records.h"

#include <algorithm>

#include "engine/game_loop.h"

namespace Orvane {
namespace {
constexpr int buffCount = 10, weaponClassCount = 4;

// A number from `first` on that is none of these.
int RollOther(int first, int count, std::initializer_list<int> taken) {
    int rolled;
    // Draws until the number is not in `taken`. The range must hold more numbers than are taken,
    // or this would never end.
    do rolled = GameLoop::Get().random.Range(first, first + count);
    while (std::ranges::count(taken, rolled));
    return rolled;
}
}

void EnhanceDungeonData::ResetData() {
    weapon1 = RollOther(1, weaponClassCount, {});
    weapon2 = RollOther(1, weaponClassCount, {weapon1});
    buff1 = RollOther(0, buffCount, {});
    buff2 = RollOther(0, buffCount, {buff1});
    buff3 = RollOther(0, buffCount, {buff1, buff2});
}

std::shared_ptr<EnhanceDungeonData> EnhanceDungeonDataSet::GetEnhanceDungeonData(int idx) {
    // With 3 floors kept, asking for index 5 rolls floors 3, 4 and 5.
    for (int next = static_cast<int>(dungeonDatas.size()); next <= idx; ++next) {
        auto rolled = std::make_shared<EnhanceDungeonData>(EnhanceDungeonData{.idx = next});
        rolled->ResetData();
        dungeonDatas.push_back(rolled);
    }

    auto floor = dungeonDatas.at(idx);
    floor->idx = idx;  // older saves hold floors without their number
    return floor;
}

void DungeonMasterDataSet::InitializeDataSet() {
    auto all = std::exchange(_masterDungeons, {});
    // Highest level first, so the search below meets the best record of a class; its others are
    // dropped.
    std::ranges::stable_sort(all, std::greater(), &DungeonMasterData::clearedLevel);
    for (int weaponClass = 1; weaponClass <= weaponClassCount; ++weaponClass) {
        auto best = std::ranges::find(all, weaponClass, &DungeonMasterData::weaponClass);
        _masterDungeons.push_back(
            best != all.end() ? *best
                              : std::make_shared<DungeonMasterData>(DungeonMasterData{.weaponClass = weaponClass}));
    }
}

std::shared_ptr<DungeonMasterData> DungeonMasterDataSet::GetDungeonDataByWeaponClass(int weaponClass) const {
    auto found = std::ranges::find(_masterDungeons, weaponClass, &DungeonMasterData::weaponClass);
    return found == _masterDungeons.end() ? nullptr : *found;
}

void DungeonMasterDataSet::DungeonClearLevelUp(int weaponClass) {
    auto record = GetDungeonDataByWeaponClass(weaponClass);
    if (!record) throw std::out_of_range(fmt::format("the master dungeon knows no weapon class {}", weaponClass));
    record->clearedLevel = std::min(record->clearedLevel + 1, highestLevel);
}
}
