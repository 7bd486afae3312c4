#include "dialog_dungeon.h"

#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogDungeon)

std::array<DungeonPanel*, 3> DialogDungeon::Panels() const {
    return {_dialogDungeonDetail.Get(), dialogEnhanceDetail.Get(), _dialogMasterDetail.Get()};
}

void DialogDungeon::OnOpened() {
    for (DungeonPanel* panel : Panels()) panel->Hide();
}

void DialogDungeon::OnClosed() {
    for (DungeonPanel* panel : Panels()) panel->Hide();
}

void DialogDungeon::OnClickBackKey() {
    for (DungeonPanel* panel : Panels())
        if (panel->IsActive()) return panel->Close();
    DialogModel::OnClickBackKey();
}

void DialogDungeon::OnClickDungeon(SideDungeon dungeon) {
    if (!DungeonEntry::IsUnlocked(dungeon)) return GameUIController::ShowAlert("local_13");

    if (dungeon == SideDungeon::Scroll)
        dialogEnhanceDetail->Open();
    else
        _dialogDungeonDetail->Open(dungeon);
}
}
