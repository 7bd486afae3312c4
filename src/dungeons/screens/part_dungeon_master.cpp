#include "part_dungeon_master.h"

#include "core/texts.h"
#include "data/save/dungeons/dungeon_records.h"
#include "dialog_dungeon.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PartDungeonMaster)

void PartDungeonMaster::OnCreated() {
    for (size_t i = 0; i < _classButtons.size(); ++i)
        _classButtons[i]->OnClick([this, i] { OnClickDungeon(eWeaponClass(i + 1)); });
    _lockBG->OnClick([this] { OnClickLockImage(); });
}

void PartDungeonMaster::OnEnabled() {
    for (size_t i = 0; i < _clearedTexts.size(); ++i)
        _clearedTexts[i]->Set(
            fmt::format("{}/{}", DungeonEntry::ClearedFloors(eWeaponClass(i + 1)), DungeonMasterDataSet::highestLevel));
    _lockBGConditionText->Set(ToLocalizedString("dungeon_master_unlock_condition", DungeonEntry::MasterUnlockStage()));
    OnFrame();
}

void PartDungeonMaster::OnFrame() { _lockBG->GetNode().SetActive(!DungeonEntry::AreMastersUnlocked()); }

void PartDungeonMaster::OnClickDungeon(eWeaponClass weaponClass) {
    if (DungeonEntry::AreMastersUnlocked())
        GetNode().FindAbove<DialogDungeon>()->_dialogMasterDetail->Initialize(weaponClass);
}

void PartDungeonMaster::OnClickLockImage() {
    GameUIController::ShowAlertText(ToLocalizedString("alert_unlock_stage", DungeonEntry::MasterUnlockStage()));
}
}
