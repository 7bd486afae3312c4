/*
 * Draws one cell from its mate, its equip slot, its condition and the slot type. SetData and
 * SetConditionData store and redraw at once, while SetPresetId only stores and so belongs before
 * them. UpdateView does the portrait, then the grade, then the marks. A press in the collection
 * opens the detail dialog before onClickSlot is told.
 */
#include "mate_slot.h"

#include "data/save/player_data_controller.h"
#include "dialog_mate_collection_detail.h"
#include "engine/ui/motions.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateSlot)

void MateSlot::OnCreated() {
    OnClick([this] { OnClickSlot(); });
}

void MateSlot::SetData(std::shared_ptr<Mate> mate, std::optional<EquipSlot> slot) {
    BindedMate = std::move(mate);
    // A call without a slot clears the old one, so the cell does not stay locked.
    BindedSlot = slot;
    UpdateView();
}

void MateSlot::SetConditionData(MateCondition condition, std::shared_ptr<Mate> mate) {
    // Set first, because SetData draws at once. Later calls of SetData leave the condition in
    // place.
    mateCondition = condition;
    SetData(std::move(mate));
}

bool MateSlot::IsCovered() const {
    return slotType == eSlotType::COLLECTION && BindedMate &&
           !PlayerDataController::Instance()->IsMateAcquired(BindedMate->id);
}

bool MateSlot::IsLocked() const {
    return BindedSlot && PlayerDataController::Instance()->IsMateEquipSlotLocked(BindedSlot->slotId);
}

void MateSlot::UpdateView() {
    portrait->GetNode().SetActive(BindedMate != nullptr);
    if (BindedMate) portrait->SetPicture(GameResourceController::GetMateSprite(BindedMate->SpriteId()));
    portrait->color = IsCovered() ? Color::Hex(0x000000) : White;
    if (mateNameText) mateNameText->Set(BindedMate ? BindedMate->Name() : "");

    ShowGrade();
    ShowMarks();
}

void MateSlot::ShowGrade() {
    // A locked slot counts as grade 0, which gives it the empty background even with a mate bound.
    int grade = BindedMate && !IsLocked() ? BindedMate->grade : 0;
    bg->SetPicture(grade ? GameResourceController::GetGradedSlotBackgroundSprite(grade) : "cell-empty");

    // The condition comes first and overrules hideGradeIcon: a place that asks for grade 4 shows
    // the letter of 4, even if its mate is of grade 5.
    int letter = mateCondition ? mateCondition->grade : hideGradeIcon ? 0 : grade;
    gradeIcon->GetNode().SetActive(letter != 0);
    if (!letter) return;

    gradeIcon->SetPicture(GameResourceController::GetGradeAlfabatIcon(letter));
    gradeIcon->SetNaturalSize();
}

void MateSlot::ShowMarks() {
    int preset = presetId ? presetId : PlayerDataController::Instance()->GetSelectedMatePresetId();
    equipTag->SetActive(slotType == eSlotType::NORMAL && BindedMate && BindedMate->IsEquipped(preset));
    if (BindedMate) _equipLetter->SetColor(GameResourceController::GetMatePeerBottomPlateColor(BindedMate->grade));

    int element = BindedMate ? BindedMate->element : 0;
    elementImage->GetNode().SetActive(element != 0);
    if (element) elementImage->SetPicture(GameResourceController::GetMateElementIcon(element));

    areaImage->GetNode().SetActive(mateCondition.has_value());
    if (mateCondition) areaImage->SetPicture(GameResourceController::GetRegionIcon(mateCondition->region));

    // The plus marks a place that can be filled: it has no mate, and has either a condition or an
    // unlocked slot. An empty cell with neither stays bare.
    iconAdd->SetActive(!BindedMate && (mateCondition || (BindedSlot && !IsLocked())));
    iconLocked->SetActive(IsLocked());
}

void MateSlot::HideWhichElement() {
    elementImage->SetPicture(GameResourceController::GetMateElementIcon(int(eMateElemType::None)));
}

void MateSlot::Pop() { PopCell(*this); }

void MateSlot::OnClickSlot() {
    if (slotType == eSlotType::COLLECTION && BindedMate) {
        auto* detail =
            DialogManager::Instance()->GetDialog<DialogMateCollectionDetail>(DialogType::DialogMateCollectionDetail);
        detail->SetData(BindedMate->id);
        detail->Open();
    }

    if (auto tell = onClickSlot) tell(*this);  // a copy: it may fill this cell anew
}
}
