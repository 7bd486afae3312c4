#include "ability_set_box_ui.h"

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
COMPONENT(AbilitySetBoxUI)

void AbilitySetBoxUI::OnCreated() {
    _info->OnClick([this] { onEventShowInfo.Raise(bindedWeaponClass); });
}

void AbilitySetBoxUI::UpdateBox(eWeaponClass weaponClass) {
    auto player = PlayerDataController::Instance();
    bindedWeaponClass = weaponClass;
    _proficiency = player->GetWeaponProficiency(weaponClass);
    _shownLevel = _proficiency->level;
    _isAtMaximum = _shownLevel >= SpecDataController::GetOptionValue("MAX_WEAPON_PROFICIENCY_LEVEL");

    for (size_t place = 0; place < abilitySlots.size(); ++place) {
        const auto& ability = player->GetActiveAbilityList(weaponClass).at(place);
        abilitySlots[place]->SetSlot(ability);
        abilitySlots[place]->SetNotification(
            MainController::Instance()->GetNotification(NotificationPath::AbilitySlot(ability->id))->Value());
    }

    weaponText->SetKey(fmt::format("weapon_proficiency_{}", int(weaponClass)));
    weaponProficiencyLevel->Set(
        ToLocalizedString("label_level_number", _shownLevel) +
        (_isAtMaximum ? fmt::format(" <color=#f9f871>({})</color>", ToLocalizedString("label_max")) : ""));
    std::string bonus = WeaponProficiency::GetWeaponProficiencyBonus(weaponClass, _shownLevel);
    weaponProficiencyBonus->Set(bonus);
    weaponProficiencyBonus->GetNode().SetActive(!bonus.empty());

    for (int hand : {EquipmentInventory::FirstHand, EquipmentInventory::SecondHand}) {
        auto weapon = player->GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Weapon, hand);
        equipIndexIcon[hand]->SetActive(weapon && weapon->weaponClass == weaponClass);
    }
    swapElement->SetWeapon(weaponClass);
    ShowProgress();
}

void AbilitySetBoxUI::Mark(const std::shared_ptr<Ability>& shown) {
    for (size_t place = 0; place < abilitySlots.size(); ++place)
        _frames[place]->SetActive(shown && abilitySlots[place]->BindedData() == shown);
}

void AbilitySetBoxUI::OnFrame() {
    if (!_proficiency) return;

    if (_proficiency->level != _shownLevel) UpdateBox(bindedWeaponClass);
    ShowProgress();
}

void AbilitySetBoxUI::ShowProgress() {
    float progress = _isAtMaximum ? 1 : _proficiency->Proportion();
    if (progress != WeaponProficiencySlider->Value()) WeaponProficiencySlider->SetValue(progress);
    swapElement->UpdateUI();
}
}
