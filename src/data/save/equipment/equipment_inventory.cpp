#include "equipment_inventory.h"

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"

namespace Orvane {

void EquipmentInventory::InitializeInventory() {
    Inventory::InitializeInventory();
    equippedItems = {};
    for (auto& item : itemList) {
        item->TakeKind();
        item->UpdateStat();
    }
}

bool EquipmentInventory::Add(const Item& item) {
    if (!item) return false;
    if (std::ssize(itemList) >= Capacity) {
        OnFull.Raise();
        return false;
    }
    Inventory::Add(item);
    auto player = PlayerDataController::Instance();
    player->AddEqGetCnt(1);
    OnAdded.Raise(item);
    MarkIfBetter(*item);
    OnUpdateInventory.Raise();
    if (player->IsFirstAcquisition(item->id)) {
        OrvaneGameEventManager::SendEvent(TriggerEvent::FirstAcquireEquipment, item->id);
        player->AddAcquisitionHistory(item->id);
    }
    player->GetGamePlayData().AddEquipmentCollection(item->CollectionKey());
    if (item->IsMaxGrade()) player->GetSmithyDataSet().CheckReleaseNoti();
    return true;
}

// A red dot on the way to a piece that is better than what is worn.
void EquipmentInventory::MarkIfBetter(const EquipmentItem& item) {
    bool isWeapon = item.equipType == eEquipType::Weapon;
    auto isBetter = [&](const Item& worn) { return worn ? worn->grade < item.grade : !isWeapon; };
    auto& worn = equippedItems[static_cast<size_t>(item.equipType)];
    if (!isBetter(worn[0]) && !(isWeapon && isBetter(worn[1]))) return;
    std::string kind(isWeapon ? NameOf(item.weaponClass) : NameOf(item.equipType));
    std::ranges::transform(kind, kind.begin(), [](unsigned char letter) { return std::tolower(letter); });
    MainController::Instance()->SetNotification(
        fmt::format("role/equipment/{}{}/{}/{}", isWeapon ? "weapon/" : "", kind, item.id, item.grade), true);
}

bool EquipmentInventory::Remove(const Item& item) {
    bool removed = item && Inventory::Remove(item);
    OnUpdateInventory.Raise();
    return removed;
}

int EquipmentInventory::GetHighestEquipmentQuality() const {
    int highest = 1;
    for (auto& item : itemList) highest = std::max(highest, item->grade);
    return highest;
}

EquipmentInventory::Item EquipmentInventory::GetEquipment(eEquipType type, int hand) const {
    return equippedItems[static_cast<size_t>(type)].at(hand);
}

Task<bool> EquipmentInventory::TryEquipItem(int uid, int hand) {
    auto item = uidDic.Find(uid);
    if (!item) co_return false;
    auto& place = Worn(item->equipType, hand);
    if (place) place->Equipped = false;
    place = item;
    item->Equipped = true;
    co_await OnUpdateEquipInfo.Raise();
    co_return true;
}

Task<bool> EquipmentInventory::TryUnEquipItem(eEquipType type, int hand) {
    if (type == eEquipType::Weapon && !(Worn(type, 0) && Worn(type, 1))) co_return false;
    if (auto item = std::exchange(Worn(type, hand), nullptr)) item->Equipped = false;
    co_await OnUpdateEquipInfo.Raise();
    co_return true;
}

std::array<int, 7> EquipmentInventory::WornUids() const {
    auto uid = [&](eEquipType type, int hand) {
        auto item = GetEquipment(type, hand);
        return item ? item->uid : 0;
    };
    std::array<int, 7> worn{uid(eEquipType::Weapon, 0), uid(eEquipType::Weapon, 1)};
    for (int type = 2; type < 7; ++type) worn[type] = uid(static_cast<eEquipType>(type), 0);
    return worn;
}
}
