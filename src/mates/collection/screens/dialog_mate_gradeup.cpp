/*
 * Shows a mate beside what one more grade would make of it, fills the material cells and merges at
 * a press. SetData must come before the opening, as OnOpened draws from the bound mate. A press
 * goes through TryMerge first and then plays the show, and the whole view is redrawn only at its
 * end. Until then animating keeps the dialog from closing and turns further presses away.
 */
#include "dialog_mate_gradeup.h"

#include "core/texts.h"
#include "effects/orv_sound.h"
#include "mates/collection/mate_merging.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogMateGradeup)

namespace {
constexpr float FlightSeconds = .225f, ShowSeconds = .8f;
}

void DialogMateGradeup::OnCreated() {
    buttonUpgrade->OnClick([this] { OnClickUpgrade(); });
}

void DialogMateGradeup::OnOpened() {
    // A show that was cut off never reached its end, so its flag and its effects are reset here.
    animating = false;
    for (const auto& effect : particles) effect->SetActive(false);

    if (BindedData) UpdateView();
}

// --- What is shown

void DialogMateGradeup::UpdateView() {
    nameText->Set(BindedData->Name());
    current->SetData(BindedData);
    for (const auto& node : _belowTopGrade) node->SetActive(!BindedData->IsMaxGrade());
    for (const auto& node : _atTopGrade) node->SetActive(BindedData->IsMaxGrade());

    UpdatePreview();
    UpdateMaterials();
}

void DialogMateGradeup::UpdatePreview() {
    if (BindedData->IsMaxGrade()) return descs->Show(*BindedData);

    auto nextGradeMate = Mate::Create(BindedData->id, BindedData->grade + 1);
    next->SetData(nextGradeMate);
    // This has to follow SetData, which draws the cell anew with its element.
    next->HideWhichElement();
    descs->ShowPreview(*nextGradeMate);
}

void DialogMateGradeup::UpdateMaterials() {
    MateMerging::Mates found = MateMerging::Materials(*BindedData);
    for (size_t place = 0; place < materials.size(); ++place) {
        PutBack(materials[place]->GetNode());
        materials[place]->SetData(place < found.size() ? found[place] : nullptr);
    }

    bool isShort = std::ssize(found) < MateMerging::MaterialCount;
    matCountText->Set(
        fmt::format("{} ({}/{})", ToLocalizedString("mate_material"), found.size(), MateMerging::MaterialCount));
    goNotUpgrade->SetActive(isShort);
    buttonUpgrade->SetGrey(isShort);
}

// --- A step

void DialogMateGradeup::OnClickUpgrade() {
    if (animating || !BindedData || BindedData->IsMaxGrade()) return;
    if (!MateMerging::TryMerge(*BindedData)) return GameUIController::ShowAlert("need_mate");

    animating = true;
    enabled.Start([this] { return PlayFXGradeup(); });
    OnUpgrade.Raise();
}

// The save has the step already: whatever cuts this off loses nothing but the show.
Routine DialogMateGradeup::PlayFXGradeup() {
    ORVSound::PlaySingleSound("yinxiao_gui_shengji");
    for (const auto& slot : materials) FlyInto(slot->GetNode(), current->GetNode(), FlightSeconds);
    co_await RealSeconds(FlightSeconds);

    current->UpdateView();
    current->Pop();
    for (const auto& effect : particles) Replay(*effect);
    // What is left of the .8 seconds after the flight: .575.
    co_await RealSeconds(ShowSeconds - FlightSeconds);

    // Until here the cells still held the materials of this merge; the redraw puts them back and
    // looks for those of the next.
    animating = false;
    UpdateView();
}

}
