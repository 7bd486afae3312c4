#include "part_dungeon.h"

#include "core/texts.h"
#include "dialog_dungeon.h"

namespace Orvane {
COMPONENT(PartDungeon)

void PartDungeon::OnCreated() {
    _button->OnClick([this] { GetNode().FindAbove<DialogDungeon>()->OnClickDungeon(_idx); });
}

void PartDungeon::OnEnabled() {
    _lockLevel->Set(ToLocalizedString("label_level_short") + std::to_string(DungeonEntry::GetUnlockLevel(_idx)));
    _tokens->Show(_idx);
    ShowLock();
}

void PartDungeon::ShowLock() {
    bool isUnlocked = DungeonEntry::IsUnlocked(_idx);
    _goLock->SetActive(!isUnlocked);
    _goFx->SetActive(isUnlocked);
    _tokens->GetNode().SetActive(isUnlocked);
}
}
