#include "ui_proficiency_desc.h"

#include "core/texts.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/player_data_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(UIProficiencyDesc)

bool UIProficiencyDesc::SetDescData(eWeaponClass weaponClass, int milestone) {
    auto player = PlayerDataController::Instance();
    const auto& abilities = player->GetActiveAbilityList(weaponClass);

    bool bringsAbility = milestone <= std::ssize(abilities);
    icon->GetNode().SetActive(bringsAbility);
    if (bringsAbility) {
        const Ability& ability = *abilities.at(milestone - 1);
        icon->SetPicture(GameResourceController::GetAbilityIcon(ability.id));
        desc->Set(fmt::format("{} {}", ability.Name(), ToLocalizedString("unlock")));
    } else {
        desc->Set(WeaponProficiency::GetWeaponProficiencyBonus(weaponClass, milestone));
    }
    level->Set(ToLocalizedString("label_level_number", milestone));

    bool isReached = player->GetWeaponProficiency(weaponClass)->level >= milestone;
    Wear(isReached ? Reached : Ahead);
    return isReached;
}

void UIProficiencyDesc::Wear(Look look) {
    constexpr float outline = 3;
    for (const auto& text : {level, desc}) {
        text->SetColor(textColors.at(look));
        text->SetOutline(look == Ahead ? 0 : outline);
    }
}
}
