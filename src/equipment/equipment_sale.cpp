#include "equipment_sale.h"

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"

namespace Orvane {

uint64_t SellEquipment(const std::vector<EquipmentInventory::Item>& pieces) {
    auto player = PlayerDataController::Instance();
    auto& inventory = player->GetEquipmentInventory();

    uint64_t gold = 0;
    for (auto& piece : pieces) {
        if (inventory.uidDic.Find(piece->uid) != piece || player->IsEquippedItem(piece->uid)) continue;

        inventory.Remove(piece);
        gold += piece->SellPrice();
        MainController::Instance()->SetNotification(piece->RedDotPath(), false);
    }

    player->AddGold(gold);
    player->AppendSave();
    return gold;
}
}
