#include "role_model.h"

#include "core/main_controller.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "stats/role_stat_system.h"
#include "ui/hero_figure.h"

namespace Orvane {
COMPONENT(RoleModel)

void RoleModel::OnCreated() {
    OnClick([this] { OnClickSpineAttack(); });
}

void RoleModel::UpdateModel() {
    auto player = PlayerDataController::Instance();
    auto chosen = player->Weapon1(), other = player->Weapon2();
    if (MainController::Instance()->GetRoleStatSystem().SelectedWeaponIndex == EquipmentInventory::SecondHand)
        std::swap(chosen, other);

    auto weapon = chosen ? chosen : other;
    if (weapon) HeroFigure::Show(*_spine, weapon->weaponClass);
}

void RoleModel::Cheer() {
    OnClickSpineAttack();
    _shine->Play();
}
}
