#include "dialog_equipment_levelup.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "equipment/equipment_levels.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/dialog_ask.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(DialogEquipmentLevelup)

namespace {
// The key of the text that says how a piece gets past its highest level.
const char* WayOn(const EquipmentItem& piece) { return piece.IsMaxGrade() ? "level_needs_star" : "local_133"; }
}

void DialogEquipmentLevelup::OnCreated() {
    buttonLevelUp->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickLevelUp(); };
    buttonResetLevel->OnClick([this] { OnClickReset(); });
}

void DialogEquipmentLevelup::OnOpened() {
    auto player = PlayerDataController::Instance();
    if (!SelectedItem) SelectedItem = player->Weapon1() ? player->Weapon1() : player->Weapon2();

    fxLevelUp->GetNode().SetActive(false);
    UpdateView();
}

void DialogEquipmentLevelup::UpdateView() {
    const EquipmentItem& piece = *SelectedItem;
    bool isAtLimit = piece.IsMaxLevel();
    bool isFullyRaised = isAtLimit && piece.IsMaxGrade() && piece.IsMaxTranscendence();

    levelMaxRect->SetActive(isFullyRaised);
    needUpgradeRect->SetActive(isAtLimit && !isFullyRaised);
    needUpgradeRect->Find<Text>()->SetKey(WayOn(piece));
    scrollCntRoot->SetActive(!isAtLimit);
    buttonResetLevel->GetNode().SetActive(piece.level > 1);
    buttonLevelUp->GetNode().SetActive(!isFullyRaised);
    for (auto& part : hideOnMaxLevel) part->SetActive(!isAtLimit);

    selectedEquipmentSlot->SetItem(SelectedItem);
    itemName->Set(piece.Name());
    currentLevel->Set(std::to_string(piece.level));
    nextLevel->Set(std::to_string(piece.level + 1));
    maxLevel->Set(ToLocalizedString("ui_text_eq_max_level", piece.MaxLevel()));

    ShowStats();
    RefreshBtn();
}

void DialogEquipmentLevelup::ShowStats() {
    const EquipmentItem& piece = *SelectedItem;
    EquipmentItem preview(piece.id, piece.grade, piece.star);
    preview.SetLevel(piece.level + 1);

    Stat own = piece.equipmentStat - piece.TranscendenceStat;
    equipmentUIStatSet->BindedData = own;
    equipmentUIStatSet->CompareSource = piece.IsMaxLevel() ? Stat::zero : preview.equipmentStat - own;
    equipmentUIStatSet->UpdateGradeView();
    equipmentUIStatSet->ShowNextValues(!piece.IsMaxLevel());
}

void DialogEquipmentLevelup::RefreshBtn() {
    using enum ButtonCommon::State;
    bool isAtLimit = SelectedItem->IsMaxLevel();

    buttonLevelUp->UpdateButton(SelectedItem->LevelUpCost(), isAtLimit ? Disabled : None);
    buttonLevelUp->currencyBox->GetNode().SetActive(!isAtLimit);
}

void DialogEquipmentLevelup::OnClickLevelUp() {
    using enum EquipmentLevels::Outcome;
    UIPowerText::UpdateLatestRoleForce();

    auto outcome = EquipmentLevels::TryLevelUp(*SelectedItem);
    if (outcome != Done) return GameUIController::ShowAlert(outcome == TooDear ? "local_134" : WayOn(*SelectedItem));

    UpdateView();
    selectedEquipmentSlot->Pop();
    fxLevelUp->GetNode().SetActive(true);
    fxLevelUp->Play();
    ORVSound::PlaySound(UiSound::LevelUp);
    UIPowerText::Show();
}

void DialogEquipmentLevelup::OnClickReset() {
    uint64_t refund = SelectedItem->GetUsedScroll(), price = EquipmentLevels::ResetPrice();
    if (refund == 0) return GameUIController::ShowAlert("dialog_eq_reset_fail");

    ResetQuestion question{.titleKey = "dialog_ask_eq_reset_title",
                           .text = ToLocalizedString("dialog_ask_eq_reset_content", Utils::GetThousandCommaText(price),
                                                     Utils::GetThousandCommaText(refund)),
                           .agreeKey = "local_86",
                           .gems = price,
                           .refund = {{"ui_ask_desc_reset_ability_point", CurrencyType::EQUIPMENT_STONE, refund}}};
    DialogAsk::AskToReset(question, [this] { ResetLevel(); });
}

void DialogEquipmentLevelup::ResetLevel() {
    using enum EquipmentLevels::Outcome;
    auto outcome = EquipmentLevels::TryReset(*SelectedItem);
    if (outcome != NothingToDo) GameUIController::ShowAlert(outcome == Done ? "dialog_eq_reset_success" : "alert_4");

    UpdateView();
    DialogAsk::Leave();
}
}
