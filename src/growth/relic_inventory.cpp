#include "relic_inventory.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"

namespace Orvane {

void RelicInventory::InitializeInventory() {
    Inventory::InitializeInventory();

    equippedItems.clear();
    for (int uid : equippedRelicUIDs)
        if (Item relic = uidDic.Find(uid)) equippedItems.push_back(relic);
}

bool RelicInventory::Add(const Item& item) {
    if (!item) return false;

    Inventory::Add(item);
    MainController::Instance()->SetNotification(NotificationPath::NewRelic, true);
    OnUpdateInventory.Raise();
    return true;
}

bool RelicInventory::Remove(const Item& item) {
    bool isRemoved = Inventory::Remove(item);
    OnUpdateInventory.Raise();
    return isRemoved;
}

bool RelicInventory::TryEquipRelic(const Item& item) {
    if (std::ssize(equippedItems) >= capacity || IsEquipped(item)) return false;

    equippedRelicUIDs.push_back(item->uid);
    equippedItems.push_back(item);
    return true;
}

bool RelicInventory::TryUnEquipRelic(const Item& item) {
    if (!IsEquipped(item)) return false;

    std::erase(equippedRelicUIDs, item->uid);
    std::erase(equippedItems, item);
    return true;
}
}
