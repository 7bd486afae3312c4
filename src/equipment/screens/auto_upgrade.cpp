#include "auto_upgrade.h"

#include "equipment/merging.h"
#include "rewards/screens/dialog_reward.h"
#include "rewards/screens/upgrade_results.h"
#include "ui/game_ui_controller.h"

namespace Orvane {

bool ProcessClickAutoUpgrade(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass, GradeReveal reveal) {
    Merging::Pieces risen = Merging::AutoUpgrade(equipType, weaponClass);
    if (risen.empty()) {
        GameUIController::ShowAlert("auto_eq_upgrade_target_not_exist");
        return false;
    }

    if (reveal == GradeReveal::AtOnce) DialogReward::Get().fxGradeChangeLock = true;
    ShowUpgradeResults(eRewardDialogType::Shop, risen);
    return true;
}
}
