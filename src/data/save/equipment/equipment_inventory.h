// The player's equipment, and what of it the hero wears. The save keeps what is worn as presets.
#pragma once
#include <array>

#include "engine/time/event.h"
#include "inventory.h"
#include "preset.h"

namespace Orvane {

struct EquipmentInventory : Inventory<EquipmentItem> {
    static constexpr int Capacity = 999;
    using eEquipType = EquipmentItem::eEquipType;

    void InitializeInventory();
    bool Add(const Item& item);  // false: the bag is full
    bool Remove(const Item& item);
    bool IsCapacityEnough(int value) const { return std::ssize(itemList) + value < Capacity; }
    int GetHighestEquipmentQuality() const;  // grade; 1 when there is nothing

    // Hand 1 is there for weapons only. The last weapon cannot be taken off.
    Item GetEquipment(eEquipType type, int hand) const;
    Task<bool> TryEquipItem(int uid, int hand);
    Task<bool> TryUnEquipItem(eEquipType type, int hand);
    std::array<int, 7> WornUids() const;  // as a preset holds them

    Event<Item> OnAdded;
    Event<> OnUpdateInventory, OnFull;
    AsyncEvent<> OnUpdateEquipInfo;

private:
    void MarkIfBetter(const EquipmentItem& item);
    Item& Worn(eEquipType type, int hand) { return equippedItems[static_cast<size_t>(type)].at(hand); }
    std::array<std::array<Item, 2>, static_cast<size_t>(eEquipType::End)> equippedItems;

    FIELDS_OF(Inventory<EquipmentItem>)
};
}
