/*
 * Runs one row of the title list. UpdateView hands the title to _titleDataItem and shows the node
 * that matches the resulting state. The keys read the title back from that item when clicked, so
 * they act on the title set last and not on one captured when the row was created.
 */
#include "title_data_part.h"

#include "core/texts.h"
#include "data/tables/collection_rows.h"
#include "dialog_user_title.h"
#include "dungeons/screens/dialog_dungeon.h"
#include "effects/orv_sound.h"
#include "growth/title_system.h"
#include "ui/dialog_manager.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
COMPONENT(TitleDataPart)

void TitleDataPart::OnCreated() {
    _equipButton->OnClick([this] { OnClickEquip(); });
    _unequipButton->OnClick([this] { TitleSystem::TryUnequipTitle(_titleDataItem->CurrentTitleData); });
    _navigateButton->OnClick([this] { OnClickNavigate(); });
}

void TitleDataPart::UpdateView(const std::shared_ptr<TitleData>& title) {
    using enum DataItemTitle::eState;
    _floor->Set(fmt::format("{}{}", title->SpecData()->dungeon_level, ToLocalizedString("reward_5")));
    _titleDataItem->SetTitleData(title);
    _titleDataItem->UpdateView();

    // The state is read only after the item has taken the title and been updated, so the nodes
    // describe this title and not the previous one.
    _rectOnStateEquipped->SetActive(_titleDataItem->CurrentState == Equipped);
    _rectOnStateLocked->SetActive(_titleDataItem->CurrentState == Locked);
    _rectOnStateUnlocked->SetActive(_titleDataItem->CurrentState == Unlocked);
}

void TitleDataPart::OnClickEquip() {
    // A refused equip ends here, without the shine or the sound.
    if (!TitleSystem::TryEquipTitle(_titleDataItem->CurrentTitleData)) return;

    GetNode().FindAbove<DialogUserTitle>()->Shine();
    ORVSound::PlaySound("yinxiao_xifu_zhuangbei");
}

void TitleDataPart::OnClickNavigate() {
    BarBottom::Instance()->ProcessClickBtn(BarBottom::DungeonTab);
    // If the tab click did not open the dungeon dialog, the title dialog stays as it is.
    if (!DialogManager::IsOpened(DialogType::DialogDungeon)) return;

    // Copied before the title dialog closes: this row lies inside it, and nothing after Close
    // reads the row's members.
    auto weaponClass = eWeaponClass(_titleDataItem->CurrentTitleData->SpecData()->weapon_class);
    auto dialogs = DialogManager::Instance();
    dialogs->Close(DialogType::DialogUserTitle);
    dialogs->GetDialog<DialogDungeon>(DialogType::DialogDungeon)->_cellDungeonMaster->OnClickDungeon(weaponClass);
}
}
