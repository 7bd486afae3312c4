#include "auto_upgrade.h"

#include "core/texts.h"
#include "equipment/merging.h"
#include "rewards/screens/dialog_reward.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {

bool ProcessClickAutoUpgrade(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass, GradeReveal reveal) {
    constexpr size_t mostShown = 20;

    Merging::Pieces risen = Merging::AutoUpgrade(equipType, weaponClass);
    if (risen.empty()) {
        GameUIController::ShowAlert("auto_eq_upgrade_target_not_exist");
        return false;
    }

    RewardDatas results;
    for (auto piece = risen.rbegin(); piece != risen.rend() && results.size() < mostShown; ++piece)
        results.push_back(RewardData::From(**piece));

    if (reveal == GradeReveal::AtOnce)
        DialogManager::Instance()->GetDialog<DialogReward>(DialogType::DialogReward)->fxGradeChangeLock = true;
    GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString("auto_upgrade_result"), "", results);
    return true;
}
}
