#include "role_status.h"

#include "core/count_text.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_detail_equipment.h"
#include "effects/orv_sound.h"
#include "equipment/auto_equip.h"
#include "stats/equipment_buff_system.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(RoleStatus)

namespace {
RoleStatSystem& HeroStats() { return MainController::Instance()->GetRoleStatSystem(); }

EquipmentItem::eEquipType TypeOfSlot(size_t slot) { return EquipmentItem::eEquipType(slot + 1); }

bool IsSmithyOpen() {
    return PlayerDataController::Instance()->GetEquipmentInventory().GetHighestEquipmentQuality() >=
           EquipmentItem::MAX_GRADE;
}

int ShownHand(EquipmentItem::eEquipType type) {
    return type == EquipmentItem::eEquipType::Weapon ? HeroStats().SelectedWeaponIndex : EquipmentInventory::FirstHand;
}
}

void RoleStatus::OnCreated() {
    for (size_t slot = 0; slot < equipmentSlots.size(); ++slot)
        equipmentSlots[slot]->OnEventClickSlot = [this, slot](SlotEquipmentItem&) { OnSlotClicked(TypeOfSlot(slot)); };
    Hear(_weapons->onSelect, [this](int tab) { OnClickChangeWeaponIndex(tab - 1); });

    _autoEquip->OnClick([this] { ProcessClickAutoEquip(); });
    buttonGradeBuffDetail->OnClick([this] { OnClickOpenGradeDetail(); });
    buttonEquipmentCollections->OnClick(
        [] { DialogManager::Instance()->Open(DialogType::DialogEquipmentCollections); });
    buttonSmithy->OnClick(OnClickOpenSmithyDialog);
    buttonOpenTitleDialog->OnClick(OnClickOpenTitleDialog);
    _diceInfo->OnClick([this] { ToggleBubble(*goTranscendenceDiceInfo); });
}

void RoleStatus::OnEnabled() {
    _shownPower.reset();
    goTranscendenceDiceInfo->SetActive(false);

    auto player = PlayerDataController::Instance();
    HearWhileEnabled(HeroStats().OnUpdateUIPower, [this] { UpdateStats(); });
    HearWhileEnabled(player->GetTitleDataSet().OnEventUpdateTitleDatas, [this] { UpdateTitleUI(); });
    HearWhileEnabled(player->GetEquipmentInventory().OnUpdateInventory, [this] { _isBagChanged = true; });
}

void RoleStatus::OnDisabled() {
    if (MainController::Instance()) ShowHand(EquipmentInventory::FirstHand);
}

// The battle drops pieces while the panel is open, and a sale takes hundreds in one frame.
void RoleStatus::OnLateFrame() {
    if (std::exchange(_isBagChanged, false)) _autoEquip->SetGrey(!AutoEqCheck());
}

void RoleStatus::UpdateView() {
    UpdateSlots();
    UpdateStats();
    UpdateEquipmentBuffUI();
    UpdateTitleUI();

    UpdateWeaponToggle();
    roleModel->UpdateModel();
    _autoEquip->SetGrey(!AutoEqCheck());
    buttonSmithy->SetGrey(!IsSmithyOpen());
}

void RoleStatus::UpdateSlots() {
    auto& inventory = PlayerDataController::Instance()->GetEquipmentInventory();
    bool wasInSight = _shownPower.has_value();

    for (size_t at = 0; at < equipmentSlots.size(); ++at) {
        SlotEquipmentItem& slot = *equipmentSlots[at];
        auto worn = inventory.GetEquipment(TypeOfSlot(at), ShownHand(TypeOfSlot(at)));

        if (wasInSight && worn && worn != slot.Item) slot.Pop();
        slot.SetItem(worn);
    }
}

void RoleStatus::UpdateWeaponToggle() {
    auto& inventory = PlayerDataController::Instance()->GetEquipmentInventory();

    for (int hand : {EquipmentInventory::FirstHand, EquipmentInventory::SecondHand}) {
        auto weapon = inventory.GetEquipment(EquipmentItem::eEquipType::Weapon, hand);
        Tab& tab = *_weapons->_tabs[hand];
        tab._icon->SetPicture(weapon ? GameResourceController::GetWeaponClassIcon(weapon->weaponClass) : "icons/plus");
        tab._label->GetNode().SetActive(weapon != nullptr);  // "+2" would be a number
    }
    _weapons->SelectSilently(HeroStats().SelectedWeaponIndex + 1);
}

void RoleStatus::UpdateStats() {
    constexpr float countSeconds = .4f;
    statUISet->BindedData = HeroStats().GetStatPreview(HeroStats().SelectedWeaponIndex);
    statUISet->UpdateView();

    int64_t power = HeroStats().GetRoleForce();
    auto before = std::exchange(_shownPower, power);
    if (before == power) return;

    auto write = Utils::GetThousandCommaText<int64_t>;
    _counting.Kill();
    if (before)
        _counting = DOTextLong(*roleForce, *before, power, countSeconds, write).Real();
    else
        roleForce->Set(write(power));
}

void RoleStatus::UpdateEquipmentBuffUI() {
    constexpr float gaugeWidth[] = {0, 0, 5 / 38.f, 13 / 38.f, 21 / 38.f, 29 / 38.f, 1};  // it ends at a row's middle
    constexpr int firstBonusGrade = 2;
    int grade = MainController::Instance()->GetEquipmentBuffSystem().Grade();

    detailDialogGauge->SetFill(gaugeWidth[grade]);
    _setHint->SetActive(grade < firstBonusGrade);
    _setActive->SetActive(grade >= firstBonusGrade);
    for (int icon = 0; icon < std::ssize(gradeIcons); ++icon) gradeIcons[icon]->GetNode().SetActive(icon < grade);

    auto& steps = SpecDataController::Instance()->GetEquipmentBuffSpecDatas();
    for (size_t row = 0; row < _buffRows.size(); ++row) _buffRows[row]->Show(steps.at(row), grade >= steps[row].grade);
}

void RoleStatus::UpdateTitleUI() {
    constexpr float iconWidth = 60;
    auto& titles = PlayerDataController::Instance()->GetTitleDataSet();
    auto title = titles.GetEquippedTitleData();
    titleDataItem->SetTitleDataRestrictSize(title, iconWidth);
    titleDataItem->UpdateView();

    titleDataItem->GetNode().SetActive(title != nullptr);
    rectTitleLocked->SetActive(!title);
    rectTitleLocked->FindBelow<Text>()->SetKey(titles._titleDatas.empty() ? "role_no_title" : "role_choose_title");
}

// --- Presses

void RoleStatus::OnClickChangeWeaponIndex(int index) {
    ShowHand(index);
    UpdateView();
}

void RoleStatus::ShowHand(int hand) {
    if (std::exchange(HeroStats().SelectedWeaponIndex, hand) == hand) return;

    HeroStats().UpdateUIPower();
    UIPowerText::Hide();  // it tells of his power with the other weapon
}

void RoleStatus::OnSlotClicked(EquipmentItem::eEquipType type) {
    auto* dialog = DialogManager::Instance()->GetDialog<DialogDetailEquipment>(DialogType::DialogDetailEquipment);
    _detailClosed = dialog->OnDialogClosed.Subscribe([this] { UpdateView(); });
    dialog->Open();
    dialog->Detail().SetPage(EquipmentDetailView::PageOf(type, ShownHand(type)));

    // The best of the worn series is offered first.
    auto worn = PlayerDataController::Instance()->GetEquipmentInventory().GetEquipment(type, ShownHand(type));
    if (auto* cell = worn ? dialog->Detail().GetEquipmentSlotComponent(worn->id) : nullptr) cell->OnClickSlot();
}

Task<> RoleStatus::ProcessClickAutoEquip() {
    if (!AutoEqCheck()) {
        GameUIController::ShowAlert("empty_autoEq");
        co_return;
    }

    UIPowerText::UpdateLatestRoleForce();
    ORVSound::PlaySound("yinxiao_wupin_zhuangbei");
    co_await AutoEquip();

    UpdateView();
    roleModel->Cheer();
    UIPowerText::Show();
}

void RoleStatus::OnClickOpenGradeDetail() { ToggleBubble(*rectBuffDetail); }

void RoleStatus::OnClickOpenSmithyDialog() {
    if (!IsSmithyOpen()) return GameUIController::ShowAlert("need_sss_equipment");

    DialogManager::Instance()->Open(DialogType::DialogTranscendenceSmithy);
}

void RoleStatus::OnClickOpenTitleDialog() {
    int firstStage = SpecDataController::Instance()->GetOptionValue("UNLOCK_DUNGEON_MASTER_STAGE");
    if (std::cmp_less(PlayerDataController::Instance()->GetGamePlayData().maxReachedStage, firstStage))
        return GameUIController::ShowAlertText(ToLocalizedString("alert_unlock_stage", firstStage));

    DialogManager::Instance()->Open(DialogType::DialogUserTitle);
}
}
