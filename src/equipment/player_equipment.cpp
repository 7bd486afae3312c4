#include <algorithm>

#include "data/player_data_controller.h"

namespace Orvane {

// What a preset holds and nobody owns any more.
void PlayerDataController::CheckEquipmentValidation() {
    for (auto& preset : _playerData->presets)
        for (int& uid : preset->equippedItemUIDs)
            if (!GetEquipmentInventory().IsValid(uid)) uid = 0;
}

Task<> PlayerDataController::EquipCurrentPreset() {
    auto& presets = _playerData->presets;
    auto& inventory = GetEquipmentInventory();
    auto found = std::ranges::find(presets, true, &Preset::activated);
    if (found == presets.end()) co_return;
    auto preset = *found;
    auto& uids = preset->equippedItemUIDs;
    if (!uids[0] && !uids[1]) {
        auto& items = inventory.itemList;
        auto weapon = std::ranges::find(items, EquipmentItem::eEquipType::Weapon, &EquipmentItem::equipType);
        if (weapon != items.end()) uids[0] = (*weapon)->uid;
    }
    for (size_t place = 0; place < uids.size(); ++place) co_await inventory.TryEquipItem(uids[place], place == 1);
}
}
