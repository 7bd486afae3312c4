/*
 * Finds and switches the active preset among the three lists of the save: equipment, mates and
 * monster cards. The templates do the searching and flag setting for any kind of preset, and each
 * controller method only picks the list. Which preset is active lives solely in the activated
 * flags inside _playerData, so nothing here has to be kept in step with them. The GetCurrent
 * methods may give null, while the GetSelected ones first try to fill a list that has no active
 * preset.
 */
#include <algorithm>

#include "player_data.h"
#include "player_data_controller.h"

namespace Orvane {
namespace {
// Makes the presets of this id the active ones; without any, everything stays as it was.
template <class Preset> void Activate(const std::vector<std::shared_ptr<Preset>>& presets, int id) {
    if (std::ranges::find(presets, id, &Preset::presetId) == presets.end()) return;
    // Writes every flag, so the former preset goes off in the same pass: with 1 active, id 2
    // leaves 1 off and 2 on.
    for (auto& preset : presets) preset->activated = preset->presetId == id;
}

// Takes the earliest match in list order, or null, which callers must check. The pointer shares
// the preset with the save, so changes through it reach the save.
template <class Preset, class Value> std::shared_ptr<Preset> First(const std::vector<std::shared_ptr<Preset>>& presets,
                                                                   Value Preset::* member, Value value) {
    auto found = std::ranges::find(presets, value, member);
    return found == presets.end() ? nullptr : *found;
}

// 0 means that none is active, so no preset may use 0 as its id.
template <class Preset> int ActiveId(const std::vector<std::shared_ptr<Preset>>& presets) {
    auto active = First(presets, &Preset::activated, true);
    return active ? active->presetId : 0;
}

bool IsInAny(const auto& presets, const auto& item) {
    return std::ranges::any_of(presets, [&](auto& preset) { return item.IsEquipped(preset->presetId); });
}
}

void PlayerDataController::SetPreset(int id) { Activate(_playerData->presets, id); }

void PlayerDataController::SetMatePreset(int id) { Activate(_playerData->matePresets, id); }

void PlayerDataController::SetMonsterCardPreset(int id) { Activate(_playerData->cardPresets, id); }

std::shared_ptr<Preset> PlayerDataController::GetCurrentPreset() const {
    return First(_playerData->presets, &Preset::activated, true);
}

std::shared_ptr<MatePreset> PlayerDataController::GetCurrentMatePreset() const {
    return First(_playerData->matePresets, &MatePreset::activated, true);
}

std::shared_ptr<MonsterCardPreset> PlayerDataController::GetCurrentMonsterCardPreset() const {
    return First(_playerData->cardPresets, &MonsterCardPreset::activated, true);
}

std::shared_ptr<Preset> PlayerDataController::GetPreset(int presetId) const {
    return First(_playerData->presets, &Preset::presetId, presetId);
}

std::shared_ptr<MatePreset> PlayerDataController::GetMatePreset(int presetId) const {
    return First(_playerData->matePresets, &MatePreset::presetId, presetId);
}

std::shared_ptr<MonsterCardPreset> PlayerDataController::GetMonsterCardPreset(int presetId) const {
    return First(_playerData->cardPresets, &MonsterCardPreset::presetId, presetId);
}

bool PlayerDataController::IsWorn(const Mate& mate) const { return IsInAny(_playerData->matePresets, mate); }

bool PlayerDataController::IsWorn(const MonsterCard& card) const { return IsInAny(_playerData->cardPresets, card); }

// Although const, this can change the save, because const does not reach through the _playerData
// pointer. The id is looked up again after InitPreset, since the first answer was 0.
int PlayerDataController::GetSelectedPresetId() const {
    if (!ActiveId(_playerData->presets)) _playerData->InitPreset();
    return ActiveId(_playerData->presets);
}

int PlayerDataController::GetSelectedMatePresetId() const {
    if (!ActiveId(_playerData->matePresets)) _playerData->InitMatePreset();
    return ActiveId(_playerData->matePresets);
}

int PlayerDataController::GetSelectedMonsterCardPresetId() const {
    if (!ActiveId(_playerData->cardPresets)) _playerData->InitMonsterCardPreset();
    return ActiveId(_playerData->cardPresets);
}
}
