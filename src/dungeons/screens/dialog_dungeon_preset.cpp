#include "dialog_dungeon_preset.h"

#include "data/save/player_data_controller.h"
#include "dungeons/class_presets.h"
#include "dungeons/dungeon_entry.h"

namespace Orvane {
COMPONENT(DialogDungeonPreset)

void DialogDungeonPreset::OnCreated() {
    std::vector<Ref<Node>> pages;
    for (const auto& view : _views) pages.emplace_back(view->GetNode());

    selectGroup->SetPages(std::move(pages));
    selectGroup->OnEventChangeIndex = [this] { UpdateView(); };
}

void DialogDungeonPreset::SetWeaponClass(eWeaponClass weaponClass) {
    if (weaponClass > eWeaponClass::None && weaponClass < eWeaponClass::End) _weaponClass = weaponClass;
}

int DialogDungeonPreset::PresetGroupId() const { return ClassPresets::IdOf(_weaponClass); }

void DialogDungeonPreset::OnOpened() {
    constexpr int equipmentTab = 1;

    selectGroup->OnPressTabButton(equipmentTab);
}

void DialogDungeonPreset::OnClosed() { PlayerDataController::Instance()->saveCalled = true; }

void DialogDungeonPreset::OnFrame() {
    _noCards->SetActive(DungeonEntry::LeavesCardsAtHome(_weaponClass));
    _noMates->SetActive(DungeonEntry::LeavesMatesAtHome(_weaponClass));
}

void DialogDungeonPreset::UpdateView() {
    topText->SetKey(fmt::format("dungeon_preset_title_{}", int(_weaponClass)));
    for (int icon = 0; icon < std::ssize(topIcons); ++icon) topIcons[icon]->SetActive(icon + 1 == int(_weaponClass));

    PresetView& view = *_views[selectGroup->Selected() - 1];
    view.SetCurrentViewPresetId(PresetGroupId());
    view.UpdateView(PresetGroupId());
}
}
