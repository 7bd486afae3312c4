#include "equipment_detail_view.h"

#include <ranges>

#include "auto_upgrade.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/equipment/preset.h"
#include "data/save/player_data_controller.h"
#include "dialog_equipment_grade_up.h"
#include "dialog_equipment_levelup.h"
#include "dialog_sell_equipments.h"
#include "dialog_transcendence.h"
#include "effects/orv_sound.h"
#include "equipment/auto_equip.h"
#include "missions/tutorial_controller.h"
#include "stage/game_controller.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/navigation.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(EquipmentDetailView)

namespace {
constexpr int SecondHandPage = 2;
constexpr const char* equipSound = "yinxiao_wupin_zhuangbei";

EquipmentInventory& OwnedPieces() { return PlayerDataController::Instance()->GetEquipmentInventory(); }
}

void EquipmentDetailView::OnMade() {
    InitPagination();
    equipmentInventoryModel->OnSlotClicked = [this](SlotEquipmentItem& slot) {
        Select(slot.Item);
        UpdateView();
        selectedItemPreviewSlot->Pop();
    };
    if (tabs) Hear(tabs->onSelect, [this](int tab) { SetEqClass(eWeaponClass(tab - 1)); });

    equipButton->OnClick([this] { OnClickEquip(); });
    levelupButton->OnClick([this] { OnClickOpenEquipmentLevelUp(); });
    gradeupButton->OnClick([this] { OnClickOpenEquipmentGradeUp(); });
    transcendenceButton->OnClick([this] { OnClickOpenTranscendenceUp(); });
    transcendenceStatButton->OnClick([this] { OnClickOpenTranscendenceStat(); });
    autoUpgradeButton->OnClick([this] { OnClickAutoUpgrade(); });
    _sell->OnClick([this] { OnClickSell(); });
}

void EquipmentDetailView::OnEnabled() {
    reload = true;
    HearWhileEnabled(OwnedPieces().OnUpdateInventory, [this] { reload = true; });
}

// Once a frame, however many pieces have come or gone.
void EquipmentDetailView::OnLateFrame() {
    if (reload) UpdateView();
}

// --- Pages and the selection

int EquipmentDetailView::PageOf(EquipmentItem::eEquipType type, int hand) {
    return type == EquipmentItem::eEquipType::Weapon ? hand + 1 : int(type) + 1;
}

EquipmentItem::eEquipType EquipmentDetailView::PageType() const {
    return EquipmentItem::eEquipType(std::max(pagination->Current, SecondHandPage) - 1);
}

int EquipmentDetailView::PageHand() const {
    return pagination->Current == SecondHandPage ? EquipmentInventory::SecondHand : EquipmentInventory::FirstHand;
}

EquipmentDetailView::Piece EquipmentDetailView::WornOnPage() const {
    return OwnedPieces().GetEquipment(PageType(), PageHand());
}

void EquipmentDetailView::InitPagination() {
    pagination.emplace(1, PageCount, _previous.Get(), _next.Get(), [this] { OnPagination(); });
}

void EquipmentDetailView::SetPage(int page) {
    pagination->SetPage(page);
    OnPagination();
}

void EquipmentDetailView::OnPagination() {
    Piece worn = WornOnPage();
    SetEqClass(worn ? worn->weaponClass : eWeaponClass::None);
    onPage.Raise();
}

void EquipmentDetailView::SetEqClass(eWeaponClass weaponClass) {
    if (TargetPresetId() == 0) weaponClass = TutorialController::EquipmentTutorialClass().value_or(weaponClass);

    ModelEquipmentInventory& grid = *equipmentInventoryModel;
    bool showsWeapons = PageType() == EquipmentItem::eEquipType::Weapon;
    grid.SelectedEquipmentType = PageType();
    grid.selectedEquipmentClass = showsWeapons ? weaponClass : eWeaponClass::None;
    grid.InitModel();

    auto player = PlayerDataController::Instance();
    Select(showsWeapons ? nullptr : WornOnPage());
    for (const Piece& weapon : {player->Weapon1(), player->Weapon2()})
        if (showsWeapons && weapon && weapon->weaponClass == weaponClass) Select(weapon);

    ReloadAndUpdateView();
}

void EquipmentDetailView::Select(Piece piece) {
    SelectedItem = piece;
    equipmentInventoryModel->LastSelectedItem = std::move(piece);
}

bool EquipmentDetailView::IsSelectedInTarget() const {
    if (!SelectedItem) return false;
    if (TargetPresetId() == 0) return SelectedItem->Equipped;
    return PlayerDataController::Instance()->IsEquippedOnPreset(*SelectedItem, TargetPresetId());
}

SlotEquipmentItem* EquipmentDetailView::GetEquipmentSlotComponent(int equipmentId, std::optional<int> grade) const {
    for (const Piece& piece : equipmentInventoryModel->items)
        if (piece->id == equipmentId && (!grade || piece->grade == grade))
            return equipmentInventoryModel->Reveal(piece);
    return nullptr;
}

Navigation* EquipmentDetailView::GetEquipmentSlot(int equipmentId) const {
    SlotEquipmentItem* slot = GetEquipmentSlotComponent(equipmentId);
    return slot ? slot->GetNode().FindBelow<Navigation>() : nullptr;
}

// --- What is shown

void EquipmentDetailView::ReloadAndUpdateView() {
    reload = true;
    UpdateView();
}

void EquipmentDetailView::UpdateView() {
    bool isGone = SelectedItem && OwnedPieces().uidDic.Find(SelectedItem->uid) != SelectedItem;
    if (isGone) Select(nullptr);

    goSSSCautionDialog->SetActive(false);
    if (_previous) _previous->GetNode().SetActive(!pagination->IsFirst());
    if (_next) _next->GetNode().SetActive(!pagination->IsLast());

    UpdateRoleStatView();
    UpdateEquipmentStatView();
    UpdateButtons();
    UpdateEquipmentSlotView();
}

// Not the piece alone counts: it may complete a set or break it.
void EquipmentDetailView::UpdateRoleStatView() {
    auto preview = [this] { return MainController::Instance()->GetRoleStatSystem().GetStatPreview(PageHand()); };
    Stat now = preview(), then = now;
    if (SelectedItem) then = OwnedPieces().TryOn(SelectedItem->equipType, SelectedItem, PageHand(), preview);

    roleUIStatSet->BindedData = now;
    roleUIStatSet->CompareSource = then - now;
    roleUIStatSet->UpdateView();
}

void EquipmentDetailView::UpdateEquipmentStatView() {
    selectedItemPreviewSlot->SetPreviewPreset(TargetPresetId());
    selectedItemPreviewSlot->SetItem(SelectedItem);
    itemNameText->Set(SelectedItem ? SelectedItem->Name() : "");
    ShowHint();

    equipmentUIStatSet->BindedData =
        SelectedItem ? SelectedItem->equipmentStat - SelectedItem->TranscendenceStat : Stat::zero;
    equipmentUIStatSet->UpdateView();
}

// A preset may hold a weapon though none is selected.
void EquipmentDetailView::ShowHint() {
    auto preset = TargetPresetId() ? PlayerDataController::Instance()->GetPreset(TargetPresetId()) : nullptr;
    Piece ready = preset ? OwnedPieces().uidDic.Find(preset->equippedItemUIDs[0]) : nullptr;

    _nothingSelected->GetNode().SetActive(!SelectedItem);
    if (ready)
        _nothingSelected->Set(ToLocalizedString("detail_weapon_ready", ready->Name()));
    else
        _nothingSelected->SetKey("detail_pick_one");
}

void EquipmentDetailView::UpdateButtons() {
    using enum ButtonCommon::State;
    const Piece& piece = SelectedItem;

    equipButton->SetState(IsSelectedInTarget() ? Negative : Positive);
    equipButton->SetGrey(!piece);
    levelupButton->SetState(piece ? Enabled : Disabled);

    bool hasLines =
        piece && piece->IsMaxGrade() && piece->listTranscendenceStat && !piece->listTranscendenceStat->empty();
    transcendenceStatButton->GetNode().SetActive(hasLines);
    gradeupButton->GetNode().SetActive(piece && piece->IsGradeUp());
    transcendenceButton->GetNode().SetActive(piece && piece->IsTranscendenceUp());
}

void EquipmentDetailView::UpdateEquipmentSlotView() {
    ModelEquipmentInventory& grid = *equipmentInventoryModel;
    if (std::exchange(reload, false)) grid.Arrange(ModelEquipmentInventory::Worn::Listed);
    grid.ProcessUpdate();
    itemCountText->Set(fmt::format("{}/{}", OwnedPieces().itemList.size(), EquipmentInventory::Capacity));

    if (!tabs) return;
    tabs->SelectSilently(int(grid.selectedEquipmentClass) + 1);
    for (auto& tab : tabs->_tabs | std::views::drop(1))
        tab->GetNode().SetActive(PageType() == EquipmentItem::eEquipType::Weapon);
}

// --- Putting on and taking off

void EquipmentDetailView::OnClickEquip() {
    if (!SelectedItem) return GameUIController::ShowAlert("local_49");

    if (TargetPresetId() == 0)
        ProcessClickEquip(SelectedItem);
    else
        OnClickEquipToCurrentPreset();
}

Task<> EquipmentDetailView::ProcessClickEquip(Piece piece) {
    EquipmentInventory& inventory = OwnedPieces();
    UIPowerText::UpdateLatestRoleForce();

    if (piece->Equipped) {
        ORVSound::PlaySound(equipSound);
        if (!co_await inventory.TryUnEquipItem(piece)) GameUIController::ShowAlert("local_130");
    } else {
        Piece inOtherHand = inventory.GetEquipment(piece->equipType, EquipmentInventory::SecondHand - PageHand());
        if (inOtherHand && inOtherHand->weaponClass == piece->weaponClass) {
            GameUIController::ShowAlert("local_163");
            co_return;
        }

        co_await inventory.TryEquipItem(piece, PageHand());
        PutOutDots();
        ORVSound::PlaySound(equipSound);
        selectedItemPreviewSlot->Pop();
        if (auto controls = GameController::Instance()) controls->ForceMissionWeaponChange(piece->weaponClass);
    }

    inventory.SavePresets();
    UpdateView();
    UIPowerText::Show();
}

void EquipmentDetailView::OnClickEquipToCurrentPreset() {
    auto player = PlayerDataController::Instance();
    if (IsSelectedInTarget())
        player->TryUnequipItemToPreset(EquipmentInventory::FirstHand, TargetPresetId());
    else
        player->TryEquipItemToPreset(*SelectedItem, EquipmentInventory::FirstHand, TargetPresetId());
    player->AppendSave();

    ORVSound::PlaySingleSound(equipSound);
    UpdateView();
}

// --- The ways to other dialogs

template <class Dialog> Dialog& EquipmentDetailView::ChildDialog(DialogType type) {
    Ref<Dialog> dialog = DialogManager::Instance()->GetDialog<Dialog>(type);
    _childClosed = dialog->OnDialogClosed.Subscribe([this] { reload = true; });
    return *dialog;
}

void EquipmentDetailView::OnClickOpenEquipmentLevelUp() {
    if (!SelectedItem) return GameUIController::ShowAlert("local_49");

    auto& dialog = ChildDialog<DialogEquipmentLevelup>(DialogType::DialogEquipmentLevelUp);
    dialog.SelectedItem = SelectedItem;
    dialog.Open();
}

// A series has one SSS piece at most.
bool EquipmentDetailView::CanSSSGradeUp() {
    Piece blocker = Merging::FindBlocker(*SelectedItem);
    cautionSlot->SetItem(blocker);
    return !blocker;
}

void EquipmentDetailView::OnClickOpenEquipmentGradeUp() {
    if (CanSSSGradeUp())
        OnClickOpenTranscendenceUp();
    else
        goSSSCautionDialog->SetActive(true);
}

void EquipmentDetailView::OnClickOpenTranscendenceUp() {
    auto& dialog = ChildDialog<DialogEquipmentGradeUp>(DialogType::DialogEquipmentGradeUp);
    dialog.SelectedItem = SelectedItem;
    dialog.Open();
}

void EquipmentDetailView::OnClickOpenTranscendenceStat() {
    auto& dialog = ChildDialog<DialogTranscendence>(DialogType::DialogTranscendence);
    dialog.SetEquipmentItem(SelectedItem);
    dialog.Open();
}

void EquipmentDetailView::OnClickAutoUpgrade() {
    auto reveal = TargetPresetId() == 0 ? GradeReveal::AtOnce : GradeReveal::Teasing;
    if (ProcessClickAutoUpgrade(PageType(), equipmentInventoryModel->selectedEquipmentClass, reveal))
        ReloadAndUpdateView();
}

void EquipmentDetailView::OnClickSell() {
    auto& dialog = ChildDialog<DialogSellEquipments>(DialogType::DialogSellEquipments);
    dialog.equipType = PageType();
    dialog.weaponClass = equipmentInventoryModel->selectedEquipmentClass;
    dialog.Open();
}
}
