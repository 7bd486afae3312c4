#include <algorithm>

#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
namespace {
using eEquipType = EquipmentItem::eEquipType;

constexpr int weaponPlaces = 2;

bool Holds(const Preset& preset, int uid) { return std::ranges::count(preset.equippedItemUIDs, uid); }

auto& PlacesOf(const PlayerDataController& player, int presetId) {
    auto preset = player.GetPreset(presetId);
    if (!preset) throw std::out_of_range(fmt::format("there is no preset {}", presetId));
    return preset->equippedItemUIDs;
}
}

// What a preset holds and nobody owns any more.
void PlayerDataController::CheckEquipmentValidation() {
    for (auto& preset : _playerData->presets)
        for (int& uid : preset->equippedItemUIDs)
            if (!GetEquipmentInventory().IsValid(uid)) uid = 0;
}

Task<> PlayerDataController::EquipCurrentPreset() {
    auto& inventory = GetEquipmentInventory();
    auto preset = GetCurrentPreset();
    if (!preset) co_return;
    auto& uids = preset->equippedItemUIDs;
    auto isWeapon = [&](int uid) {
        auto item = inventory.uidDic.Find(uid);
        return item && item->equipType == eEquipType::Weapon;
    };
    if (!isWeapon(uids[0]) && !isWeapon(uids[1])) {
        auto& items = inventory.itemList;
        auto weapon = std::ranges::find(items, eEquipType::Weapon, &EquipmentItem::equipType);
        if (weapon != items.end()) uids[0] = (*weapon)->uid;
    }

    for (int place = 0; place < std::ssize(uids); ++place) {
        int hand = place < weaponPlaces ? place : EquipmentInventory::FirstHand;
        co_await inventory.TryEquipItem(uids[place], hand);
    }
}

Task<> PlayerDataController::ProcessUnEquipAll() {
    auto& inventory = GetEquipmentInventory();
    co_await inventory.TryUnEquipItem(eEquipType::Weapon, EquipmentInventory::SecondHand);
    for (int type = 1; type < static_cast<int>(eEquipType::End); ++type)
        co_await inventory.TryUnEquipItem(static_cast<eEquipType>(type));
}

bool PlayerDataController::IsFirstEquip(int equipmentId) const {
    return !std::ranges::count(GetGamePlayData().equippedHistory, equipmentId);
}

void PlayerDataController::AddEquippedHistory(int equipmentId) {
    if (IsFirstEquip(equipmentId)) GetGamePlayData().equippedHistory.push_back(equipmentId);
}

void PlayerDataController::TryEquipItemToPreset(const EquipmentItem& item, int slot, int presetId) {
    PlacesOf(*this, presetId).at(slot) = item.uid;
}

void PlayerDataController::TryUnequipItemToPreset(int slot, int presetId) { PlacesOf(*this, presetId).at(slot) = 0; }

void PlayerDataController::CopyPresetArmors(int fromPresetId, int toPresetId) {
    auto& from = PlacesOf(*this, fromPresetId);
    auto& to = PlacesOf(*this, toPresetId);
    std::copy(from.begin() + weaponPlaces, from.end(), to.begin() + weaponPlaces);
}

void PlayerDataController::ReturnLentArmors() {
    for (auto& preset : _playerData->presets) {
        auto& uids = preset->equippedItemUIDs;
        if (preset->presetId >= firstDungeonPreset) std::fill(uids.begin() + weaponPlaces, uids.end(), 0);
    }
}

std::vector<std::shared_ptr<Preset>> PlayerDataController::GetUIDEquippedPreset(int uid) const {
    std::vector<std::shared_ptr<Preset>> found;
    std::ranges::copy_if(_playerData->presets, std::back_inserter(found),
                         [&](auto& preset) { return Holds(*preset, uid); });
    return found;
}

bool PlayerDataController::IsEquippedItemInCurrentSlot(int uid) const {
    auto preset = GetCurrentPreset();
    if (!preset) throw std::logic_error("Current preset is not exist");
    return Holds(*preset, uid);
}

bool PlayerDataController::IsEquippedOnPreset(const EquipmentItem& item, int presetId) const {
    auto preset = GetPreset(presetId);
    if (!preset) return false;
    auto& uids = preset->equippedItemUIDs;
    if (item.equipType == eEquipType::Weapon) return uids[0] == item.uid || uids[1] == item.uid;
    return uids.at(static_cast<size_t>(item.equipType)) == item.uid;
}

void PlayerDataController::UnEquipFromAllPreset(int uid) {
    for (auto& preset : _playerData->presets) std::ranges::replace(preset->equippedItemUIDs, uid, 0);
}
}
