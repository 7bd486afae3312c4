#include "role_model.h"

#include "battle/costume.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "stats/role_stat_system.h"
#include "ui/game_resource_controller.h"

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
    if (!weapon) return;

    Utils::SetSkin(weapon->weaponClass, *_spine);
    std::string figure = GameResourceController::GetSkeletonDataAsset(weapon->weaponClass);
    if (figure != _spine->puppet) _spine->SetPuppet(figure);
}

void RoleModel::Cheer() {
    OnClickSpineAttack();
    _shine->Play();
}
}
