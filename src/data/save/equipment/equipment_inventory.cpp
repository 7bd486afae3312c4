/*
 * Holds the player's pieces in three views that must agree: the list, the uid index and the groups
 * by key. Apart from these it has two slots for each type, of which armour uses only the first.
 * Equipping and unequipping change the slots and the Equipped flags, then wait for the listeners
 * of OnUpdateEquipInfo, while changes to the bag raise OnUpdateInventory. InitializeInventory has
 * to run once the list is loaded, since it builds the index and the groups from it.
 */
#include "equipment_inventory.h"

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/game_play_data.h"
#include "data/save/grade_counts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "engine/stores/data_folder.h"
#include "engine/time/tween.h"
#include "smithy_data_set.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using enum EquipmentItem::eEquipType;

constexpr EquipmentItem::eEquipType armorTypes[] = {Helmet, Armor, Shoes, Neckless, Rings};  // in a preset's order

constexpr const char* mergeHintKey = "gather_same_grade_tutorial";
constexpr int piecesForMerging = 4;
constexpr float mergeHintDelay = 1;  // seconds

bool IsWeapon(const EquipmentItem& item) { return item.equipType == Weapon; }

// A piece that the tables no longer have is of no type.
int SlotCount(EquipmentItem::eEquipType type) { return type == Weapon ? 2 : std::ranges::count(armorTypes, type); }
}

// The bag

void EquipmentInventory::InitializeInventory() {
    Inventory::InitializeInventory();
    // Nothing is worn after this, so a preset has to be put on afterwards.
    EmptySlots();
    GroupByKey();

    for (auto& item : itemList) {
        // A piece without a row stays in the bag, but TakeKind gives it type None, which has no
        // slot, so it cannot be worn.
        if (!item->Spec())
            LogError("The tables have no equipment of series {}, grade {}, star {}", item->id, item->grade, item->star);
        item->TakeKind();
        item->UpdateStat();
    }
}

bool EquipmentInventory::Add(Item item) {
    if (!item) return false;
    if (std::ssize(itemList) >= Capacity) {
        GameUIController::ShowAlert("alert_7");
        return false;
    }
    AddBeyondCapacity(std::move(item));
    return true;
}

void EquipmentInventory::AddBeyondCapacity(Item item) {
    Inventory::Add(item);
    equipmentDic[item->key].push_back(item);

    auto player = PlayerDataController::Instance();
    player->AddEqGetCnt(1);
    player->OnEquipmentAdded.Raise(item.get());

    MarkIfBetter(*item);
    player->GetSmithyDataSet().CheckReleaseNoti();
    OnUpdateInventory.Raise();

    if (player->IsFirstAcquisition(item->id)) {
        OrvaneGameEventManager::SendEvent(TriggerEvent::FirstAcquireEquipment, item->id);
        player->AddAcquisitionHistory(item->id);
    }
    player->GetGamePlayData().AddEquipmentCollection(item->CollectionKey());
    HintAtMerging(item);
}

// A red dot on the way to a piece that is better than what is worn. An empty hand asks for no weapon.
void EquipmentInventory::MarkIfBetter(const EquipmentItem& item) const {
    // Only grades count, and beating one hand is enough: a weapon of grade 4 is marked when 3 and
    // 5 are worn.
    auto beats = [&](const Item& worn) { return worn && worn->grade < item.grade; };
    bool fillsGap = !IsWeapon(item) && !GetEquipment(item.equipType);
    if (fillsGap || std::ranges::any_of(SlotsOf(item.equipType), beats))
        MainController::Instance()->SetNotification(item.RedDotPath(), true);
}

// Once an installation, when there are first enough like pieces to merge.
void EquipmentInventory::HintAtMerging(const Item& item) const {
    if (SettingsStore().GetInt(mergeHintKey) == 1) return;
    if (PlayerDataController::Instance()->CheckDialogueHistory(Dialogue::Merge)) return;

    // The new piece is already in the list and counts itself, so three older ones are enough.
    auto isAlike = [&](const Item& other) {
        return other->equipType == item->equipType && other->weaponClass == item->weaponClass &&
               other->grade == item->grade;
    };
    if (std::ranges::count_if(itemList, isAlike) < piecesForMerging) return;

    // The copy in the lambda keeps the piece alive during the delay, even if it leaves the bag
    // meanwhile.
    After(mergeHintDelay, [item] { OrvaneGameEventManager::SendEvent(TriggerEvent::GatherSameGradeEquipment, item); });
    // Set now and not when the event goes out, or another piece within that second would start a
    // second hint.
    SettingsStore().SetInt(mergeHintKey, 1);
}

bool EquipmentInventory::Remove(Item item) {
    bool isRemoved = Inventory::Remove(item);
    // The group stays in the map even when this was its last piece, so readers must expect empty
    // groups. A null item never gets here, since the base class has refused it.
    if (isRemoved) std::erase(equipmentDic[item->key], item);
    OnUpdateInventory.Raise();
    return isRemoved;
}

void EquipmentInventory::RemoveAll() {
    // This goes past Remove, so the uid index and the groups still name the erased pieces until
    // the next two calls rebuild them.
    std::erase_if(itemList, [](const Item& item) { return !item->Equipped; });
    Inventory::InitializeInventory();
    GroupByKey();
    OnUpdateInventory.Raise();
}

void EquipmentInventory::GroupByKey() {
    equipmentDic.clear();
    for (auto& item : itemList) equipmentDic[item->key].push_back(item);
}

int EquipmentInventory::GetHighestEquipmentQuality() const {
    int highest = 1;
    for (auto& item : itemList) highest = std::max(highest, item->grade);
    return highest;
}

// What is worn

EquipmentInventory::Item EquipmentInventory::GetEquipment(eEquipType type, int hand) const {
    // A hand that the type does not have yields null: SlotCount is 2 for weapons, 1 for armour and
    // 0 for None.
    return hand >= 0 && hand < SlotCount(type) ? SlotsOf(type)[hand] : nullptr;
}

bool EquipmentInventory::CheckSameIDEquipped(const Item& item) const {
    auto isOfSeries = [&](const Item& worn) { return worn && worn->id == item->id; };
    return item && std::ranges::any_of(SlotsOf(item->equipType), isOfSeries);
}

// What neither holds goes into the second, so that the first keeps its sword.
int EquipmentInventory::HandFor(eWeaponClass weaponClass) const {
    for (int hand : {FirstHand, SecondHand})
        if (auto worn = GetEquipment(Weapon, hand); worn && worn->weaponClass == weaponClass) return hand;
    return GetEquipment(Weapon, FirstHand) ? SecondHand : FirstHand;
}

bool EquipmentInventory::HasTwoWeapons() const {
    return GetEquipment(Weapon, FirstHand) && GetEquipment(Weapon, SecondHand);
}

// A weapon that leaves one hand may still be in the other, as it is while two weapons change places.
void EquipmentInventory::Put(eEquipType type, int hand, const Item& item) {
    Slots& slots = SlotsOf(type);
    // The count comes after the exchange. When A and B change hands, putting B first gives {B, B}
    // and clears A's flag; putting A second then pushes out B, which is still found once and stays
    // equipped, and the next line sets A's flag again.
    if (auto leaving = std::exchange(slots.at(hand), item)) leaving->Equipped = std::ranges::count(slots, leaving) > 0;
    if (item) item->Equipped = true;
}

Task<bool> EquipmentInventory::TryEquipItem(int uid, int hand) { return TryEquipItem(uidDic.Find(uid), hand); }

Task<bool> EquipmentInventory::TryEquipItem(Item item, int hand) {
    if (!item || hand < 0 || hand >= SlotCount(item->equipType)) co_return false;

    // The other hand is not touched: a weapon moved from there is in both until that hand is given
    // something else.
    Put(item->equipType, hand, item);
    co_await UpdateEquipments();
    co_return true;
}

Task<bool> EquipmentInventory::TryUnEquipItem(Item item) {
    if (!item) co_return false;
    Slots& slots = SlotsOf(item->equipType);
    // The replacement below empties every slot that holds the piece, so a weapon in both hands
    // would leave the hero unarmed, just as a lone one would.
    bool fillsBothHands = slots == Slots{item, item};
    if (IsWeapon(*item) && (!HasTwoWeapons() || fillsBothHands)) co_return false;

    std::ranges::replace(slots, item, nullptr);
    item->Equipped = false;
    co_await UpdateEquipments();
    co_return true;
}

Task<bool> EquipmentInventory::TryUnEquipItem(eEquipType type, int hand) {
    if (type == Weapon && !HasTwoWeapons()) co_return false;

    Put(type, hand, nullptr);
    co_await UpdateEquipments();
    co_return true;
}

// Presets

void EquipmentInventory::EmptySlots() {
    // All slots are emptied, so a flag can be cleared at once, without looking for the piece in
    // the other hand as Put does.
    for (Slots& slots : equippedItems)
        for (Item& slot : slots)
            if (auto leaving = std::exchange(slot, nullptr)) leaving->Equipped = false;
}

void EquipmentInventory::SavePresets() {
    auto player = PlayerDataController::Instance();
    player->GetPreset(player->GetSelectedPresetId())->equippedItemUIDs = WornUids();
    player->AppendSave();
}

std::array<int, 7> EquipmentInventory::WornUids() const {
    auto uidOf = [](const Item& item) { return item ? item->uid : 0; };

    // Both weapons come first, then the armour, with 0 for an empty slot. A weapon with uid 3 in
    // the first hand and a helmet with uid 8 give {3, 0, 8, 0, 0, 0, 0}.
    std::array<int, 7> uids{};
    auto place = std::ranges::transform(SlotsOf(Weapon), uids.begin(), uidOf).out;
    for (eEquipType type : armorTypes) *place++ = uidOf(GetEquipment(type));
    return uids;
}

// Reports

std::vector<EquipmentInventory::Item> EquipmentInventory::PiecesOfGroups(bool (*isWanted)(const EquipmentItem&)) const {
    std::vector<Item> pieces;
    // The first piece speaks for its group, which relies on one key standing for one kind. Its
    // grade says nothing about the others, since raising a grade leaves the key as it was.
    for (auto& [key, group] : equipmentDic)
        if (!group.empty() && isWanted(*group.front())) pieces.insert(pieces.end(), group.begin(), group.end());
    return pieces;
}

std::string EquipmentInventory::Get_Current_Total_Weapon() const {
    return CountGrades(PiecesOfGroups(IsWeapon), &EquipmentItem::grade);
}

std::string EquipmentInventory::Get_Current_Total_Equipment() const {
    return CountGrades(PiecesOfGroups([](const EquipmentItem& first) { return !IsWeapon(first); }),
                       &EquipmentItem::grade);
}

std::string EquipmentInventory::Get_Current_Attach_Equipment() const {
    std::vector<Item> worn;
    for (eEquipType type : armorTypes)
        if (auto item = GetEquipment(type)) worn.push_back(item);
    return CountGrades(worn, &EquipmentItem::grade);
}
}
