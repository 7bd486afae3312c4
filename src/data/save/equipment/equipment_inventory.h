// The equipment inventory: the player's pieces, and the slots in which the hero wears them. The save keeps what is worn
// as presets.
#pragma once
#include <array>
#include <map>

#include "engine/time/event.h"
#include "inventory.h"
#include "preset.h"

namespace Orvane {

struct EquipmentInventory : Inventory<EquipmentItem> {
    static constexpr int Capacity = 999;
    using eEquipType = EquipmentItem::eEquipType;
    static constexpr int FirstHand = 0, SecondHand = 1;  // the slots of a type; only weapons have the second

    // The bag. Taking a piece out leaves slots and presets to the caller.
    void InitializeInventory();
    bool Add(Item item);                // false: the bag is full, and the player was told
    void AddBeyondCapacity(Item item);  // a reward, which must not be lost
    bool Remove(Item item);
    void RemoveAll();  // but for what is worn
    bool IsCapacityEnough(int value) const { return std::ssize(itemList) + value < Capacity; }
    int GetHighestEquipmentQuality() const;  // grade; 1 when there is nothing
    Event<> OnUpdateInventory;
    std::map<std::string, std::vector<Item>> equipmentDic;  // the pieces by their key

    // What is worn
    Item GetEquipment(eEquipType type, int hand = FirstHand) const;
    bool IsEquipped(const Item& item) const { return item && item->Equipped; }
    bool CheckSameIDEquipped(const Item& item) const;  // a piece of its series
    bool HasTwoWeapons() const;
    int HandFor(eWeaponClass weaponClass) const;  // the one that takes it: no class is worn in both

    // What `look` would see with this piece on, or none. Nobody hears of it.
    auto TryOn(eEquipType type, const Item& item, int hand, auto look) {
        Item worn = GetEquipment(type, hand);
        Put(type, hand, item);
        auto seen = look();
        Put(type, hand, worn);
        return seen;
    }

    // Each change waits for all who listen. The last weapon cannot be taken off.
    Task<bool> TryEquipItem(int uid, int hand = FirstHand);
    Task<bool> TryEquipItem(Item item, int hand = FirstHand);
    Task<bool> TryUnEquipItem(Item item);
    Task<bool> TryUnEquipItem(eEquipType type, int hand = FirstHand);
    Task<> UpdateEquipments() { return OnUpdateEquipInfo.Raise(); }  // a worn piece has other stats now
    AsyncEvent<> OnUpdateEquipInfo;

    // Presets
    void EmptySlots();                    // all, and nobody hears: just before another preset is put on
    void SavePresets();                   // what is worn goes into the preset in use
    std::array<int, 7> WornUids() const;  // as a preset holds them

    // Counts by grade, for reports. Weapons do not count as equipment here.
    std::string Get_Current_Total_Weapon() const;
    std::string Get_Current_Total_Equipment() const;
    std::string Get_Current_Attach_Equipment() const;

private:
    using Slots = std::array<Item, 2>;

    void GroupByKey();
    std::vector<Item> PiecesOfGroups(bool (*isWanted)(const EquipmentItem& first)) const;
    void MarkIfBetter(const EquipmentItem& item) const;
    void HintAtMerging(const Item& item) const;

    Slots& SlotsOf(eEquipType type) { return equippedItems.at(static_cast<size_t>(type)); }
    const Slots& SlotsOf(eEquipType type) const { return equippedItems.at(static_cast<size_t>(type)); }
    void Put(eEquipType type, int hand, const Item& item);

    std::array<Slots, static_cast<size_t>(eEquipType::End)> equippedItems;

    FIELDS_OF(Inventory<EquipmentItem>)
};
}
