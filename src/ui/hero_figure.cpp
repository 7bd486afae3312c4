#include "hero_figure.h"

#include "battle/costume.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"

namespace Orvane::HeroFigure {

eWeaponClass MainClass() {
    auto player = PlayerDataController::Instance();
    auto weapon = player->Weapon1() ? player->Weapon1() : player->Weapon2();
    return weapon ? weapon->weaponClass : eWeaponClass::Greatsword;
}

void Show(PuppetView& figure, eWeaponClass weaponClass, std::optional<int> tailCnt) {
    Utils::SetSkin(weaponClass, figure, tailCnt);

    std::string puppet = Utils::GetSkeletonDataAsset(weaponClass);
    if (puppet != figure.puppet) figure.SetPuppet(puppet);
}
}
