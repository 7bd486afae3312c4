/*
 * Keeps track of which preset is active in three lists of the player data. The active preset is
 * marked by a flag inside the preset, not by a separate id. The setters go through Activate; the
 * getters go through ActiveId and, when nothing is active, let the player data set up its presets
 * before they look again.
 */
#include <algorithm>

#include "player_data_controller.h"

namespace Orvane {
namespace {
// Makes the presets of this id the active ones; without any, everything stays as it was.
template <class Preset> void Activate(const std::vector<std::shared_ptr<Preset>>& presets, int id) {
    // Must come before the loop, which switches off every preset that does not match: with presets
    // 1 and 2, the id 7 would leave none active.
    if (std::ranges::find(presets, id, &Preset::presetId) == presets.end()) return;
    for (auto& preset : presets) preset->activated = preset->presetId == id;
}
// 0 means that no preset is active, so real presets need ids other than 0.
template <class Preset> int ActiveId(const std::vector<std::shared_ptr<Preset>>& presets) {
    auto active = std::ranges::find(presets, true, &Preset::activated);
    return active == presets.end() ? 0 : (*active)->presetId;
}
}

void PlayerDataController::SetPreset(int id) { Activate(_playerData->presets, id); }
void PlayerDataController::SetMatePreset(int id) { Activate(_playerData->matePresets, id); }
void PlayerDataController::SetMonsterCardPreset(int id) { Activate(_playerData->cardPresets, id); }

int PlayerDataController::GetSelectedPresetId() const {
    // Although the method is const, this can change the player data, so the id has to be read
    // afresh afterwards.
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
