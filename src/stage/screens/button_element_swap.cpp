#include "button_element_swap.h"

#include "core/texts.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/player_data_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(ButtonElementSwap)

namespace {
constexpr float GaugePace = .04f;  // share of the remaining way that a frame covers
}

void ButtonElementSwap::SetWeapon(eWeaponClass weaponClass) {
    BindedWeaponClass = weaponClass;
    if (weaponClass == eWeaponClass::None) return;

    Proficiency = PlayerDataController::Instance()->GetWeaponProficiency(weaponClass);
    iconImage->SetPicture(GameResourceController::GetWeaponClassIcon(weaponClass));
    gaugeCircleImage->color = GameResourceController::GetSkillRingColor(int(weaponClass));
    if (Proficiency) gaugeCircleImage->SetFill(Proficiency->Proportion());
}

void ButtonElementSwap::UpdateUI() {
    if (BindedWeaponClass == eWeaponClass::None || !Proficiency) return;

    int level = Proficiency->level;
    if (std::exchange(_shownLevel, level) != level)
        weaponLevel->SetSource([level] { return ToLocalizedString("label_level_number", level); });
    UpdateWeaponProficencyGauge();
}

void ButtonElementSwap::UpdateWeaponProficencyGauge() {
    float proportion = Proficiency->Proportion();
    gaugeCircleImage->SetFill(Lerp(std::min(gaugeCircleImage->fill, proportion), proportion, GaugePace));
}
}
