// Relics as graded items in a bag, of which a few are worn. The save has no such bag: the hero's relics are its
// RelicsDataSet.
#pragma once
#include "data/save/equipment/inventory.h"
#include "engine/time/event.h"

namespace Orvane {

struct RelicItem : GradedItem {
    RelicItem() = default;
    RelicItem(int id, int grade) : GradedItem{{.id = id, .amount = 1}, grade} {}

    bool IsMaxGrade() const { return grade == MAX_GRADE; }
    void GradeUp() { ++grade; }
    void SetGrade(int to) { grade = to; }

    int level = 0;
    Stat relicStat;

    FIELDS_OF(GradedItem, level)
};

struct RelicInventory : Inventory<RelicItem> {
    void InitializeInventory();  // also finds the worn ones again
    bool Add(const Item& item);
    bool Remove(const Item& item);
    Event<> OnUpdateInventory;

    bool TryEquipRelic(const Item& item);
    bool TryUnEquipRelic(const Item& item);
    bool IsEquipped(const Item& item) const { return std::ranges::count(equippedItems, item) > 0; }
    void AddCapacity() { ++capacity; }

    int capacity = 3;                 // so many can be worn
    std::vector<Item> equippedItems;  // in the order in which they were put on
    std::vector<int> equippedRelicUIDs;

    FIELDS_OF(Inventory<RelicItem>, capacity, equippedRelicUIDs)
};
}
