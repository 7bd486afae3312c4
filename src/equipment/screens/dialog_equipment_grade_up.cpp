#include "dialog_equipment_grade_up.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "slot_equipment_item.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/dialog_ask.h"
#include "ui/ui_power_text.h"
#include "ui_stat_set.h"

namespace Orvane {
COMPONENT(DialogEquipmentGradeUp)

namespace {
constexpr float FlightSeconds = .225f, ShineSeconds = .5f;

std::string GradeText(int grade) { return ToLocalizedString(fmt::format("grade_{}", grade)); }
}

void DialogEquipmentGradeUp::OnCreated() {
    for (const auto& key : {_goUpgradeButton, _goTranscendenceButton}) key->OnClick([this] { OnClickMerge(); });
    equipmentUIStatSet->UpdateGradeView();  // no rows until there is a piece
}

void DialogEquipmentGradeUp::OnOpened() {
    Locked = false;
    for (const auto& effect : FXGradeUp) effect->GetNode().SetActive(false);
    if (!SelectedItem) return;

    UpdateView();
    HearWhileEnabled(PlayerDataController::Instance()->GetEquipmentInventory().OnUpdateInventory,
                     [this] { _isBagChanged = true; });
}

// A dungeon behind it may bring the missing piece.
void DialogEquipmentGradeUp::OnLateFrame() {
    if (_isBagChanged && !Locked) UpdateView();
}

// What is shown

void DialogEquipmentGradeUp::UpdateView() {
    _isBagChanged = false;
    ShowPieces();
    Merging::Pieces candidates = Merging::Candidates(SelectedItem);
    ShowMaterials(candidates);

    bool bringsStar = SelectedItem->IsMaxGrade();
    int needed = Merging::NeededCount(*SelectedItem);
    bool isShort = std::ssize(_materials) < needed;
    _title->SetKey(bringsStar ? "forge_transcendence" : "button_merge");
    materialCountText->Set(fmt::format("{} ({}/{})", ToLocalizedString(bringsStar ? "SS_need_count" : "local_131"),
                                       candidates.size(), needed));
    materialCountText->SetColor(isShort ? Color::Hex(0xC01616) : Color::Hex(0x7A4A34));
    materialCountText->GetNode().SetActive(isShort || bringsStar);
    _lack->Set(ToLocalizedString("forge_lack", GradeText(Merging::MaterialGrade(*SelectedItem))));
    _lack->GetNode().SetActive(isShort);

    _goUpgradeButton->GetNode().SetActive(!bringsStar);
    _goTranscendenceButton->GetNode().SetActive(bringsStar);
    for (const auto& key : {_goUpgradeButton, _goTranscendenceButton})
        key->SetState(isShort ? ButtonCommon::State::Disabled : ButtonCommon::State::Enabled);
    goCautionequipment->SetActive(false);
}

void DialogEquipmentGradeUp::ShowPieces() {
    Merging::Piece next = Merging::Preview(*SelectedItem);
    itemName->Set(SelectedItem->Name());
    ShowGrades(*next);
    selectedEquipmentSlot->SetItem(SelectedItem);
    expectedResultSlot->SetItem(next);
    maxLevels[0]->Set(std::to_string(SelectedItem->MaxLevel()));
    maxLevels[1]->Set(std::to_string(next->MaxLevel()));

    Stat own = SelectedItem->equipmentStat - SelectedItem->TranscendenceStat;
    equipmentUIStatSet->BindedData = own;
    equipmentUIStatSet->CompareSource = next->equipmentStat - own;
    equipmentUIStatSet->UpdateGradeView();
}

void DialogEquipmentGradeUp::ShowGrades(const EquipmentItem& next) {
    currentGrade->Set(GradeText(SelectedItem->grade));
    nextGrade->Set(GradeText(next.grade));

    int stars[] = {SelectedItem->star, next.star};
    for (size_t side = 0; side < _stars.size(); ++side) {
        _stars[side]->Set(std::to_string(stars[side]));
        _stars[side]->GetNode().Parent()->SetActive(stars[side] > 0);
    }
}

// For a grade each piece has a slot of its own; for a star those of one series lie on a pile.
void DialogEquipmentGradeUp::ShowMaterials(const Merging::Pieces& candidates) {
    bool piles = SelectedItem->IsMaxGrade();
    for (const auto& slot : materialSlots) {
        slot->ClearItems();
        slot->SetItem(nullptr);
        PutBack(slot->GetNode());
    }

    _materials.clear();
    for (const Merging::Piece& piece : candidates) {
        if (std::ssize(_materials) == Merging::NeededCount(*SelectedItem)) break;

        auto place = std::ranges::find_if(
            materialSlots, [&](const auto& slot) { return !slot->Item || (piles && slot->Item->id == piece->id); });
        if (place == materialSlots.end()) continue;

        SlotEquipmentItem& slot = **place;
        if (!piles)
            slot.SetItem(piece);
        else if (slot.Item)
            slot.AddItem(piece);
        else
            slot.SetItems({piece});
        _materials.push_back(piece);
    }
    for (const auto& slot : materialSlots)
        slot->GetNode().SetActive(!piles || slot->Item || slot == materialSlots.front());
}

// A step

void DialogEquipmentGradeUp::OnClickMerge() {
    if (!SelectedItem) return LogError("Selected Item is NULL");
    if (Locked || !CanSSSGradeUp()) return;
    if (std::ssize(_materials) < Merging::NeededCount(*SelectedItem)) return GameUIController::ShowAlert("local_131");

    if (std::ranges::any_of(_materials, [this](const auto& piece) { return piece->level > SelectedItem->level; }))
        AskForStrongerMaterial();
    else
        TryMerge();
}

bool DialogEquipmentGradeUp::CanSSSGradeUp() {
    Merging::Piece blocker = Merging::FindBlocker(*SelectedItem);
    if (!blocker) return true;

    cautionSlot->SetItem(blocker);
    goCautionequipment->SetActive(true);
    return false;
}

void DialogEquipmentGradeUp::AskForStrongerMaterial() {
    auto agree = [this] {
        DialogAsk::Leave();
        TryMerge();
    };
    DialogAsk::Get()
        .SetTitle(ToLocalizedString("local_363"))
        .SetCotentText(ToLocalizedString("local_364"))
        .SetOnEventOK(agree, ToLocalizedString("ui_btn_yes"))
        .SetOnEventNO(DialogAsk::Leave, ToLocalizedString("ui_btn_no"))
        .Open();
}

void DialogEquipmentGradeUp::TryMerge() {
    if (Locked || !IsOpened()) return;

    UIPowerText::UpdateLatestRoleForce();
    if (!Merging::TryMerge(SelectedItem, _materials)) {
        GameUIController::ShowAlert("local_131");
        return UpdateView();
    }

    Locked = true;
    enabled.Start([this] { return ShowStep(); });
}

// The save has the step already: whatever cuts this off loses nothing but the show.
Routine DialogEquipmentGradeUp::ShowStep() {
    ORVSound::PlaySingleSound("yinxiao_wupin_shengji");
    for (const auto& slot : materialSlots) FlyInto(slot->GetNode(), selectedEquipmentSlot->GetNode(), FlightSeconds);
    co_await RealSeconds(FlightSeconds);

    selectedEquipmentSlot->SetItem(SelectedItem);
    selectedEquipmentSlot->Pop();
    ShowGrades(*SelectedItem);
    for (const auto& effect : FXGradeUp) Replay(effect->GetNode());
    UIPowerText::Show();
    co_await RealSeconds(ShineSeconds);

    Locked = false;
    if (SelectedItem->IsMaxTranscendence())
        DialogManager::Instance()->Close(*this);
    else
        UpdateView();
}

}
