#include "dialog_mate_gradeup.h"

#include "core/texts.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "mates/collection/mate_merging.h"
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
    animating = false;
    for (const auto& effect : particles) effect->SetActive(false);

    DialogModel::OnOpened();
    if (BindedData) UpdateView();
}

void DialogMateGradeup::Close() {
    if (!animating) DialogModel::Close();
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
    next->HideWhichElement();
    descs->ShowPreview(*nextGradeMate);
}

void DialogMateGradeup::UpdateMaterials() {
    MateMerging::Mates found = MateMerging::Materials(*BindedData);
    for (size_t place = 0; place < materials.size(); ++place) {
        Node& cell = materials[place]->GetNode();
        Tweens::Get().KillAllOf(cell);
        cell.Shift({});
        cell.SetScale(1);
        materials[place]->SetData(place < found.size() ? found[place] : nullptr);
    }

    bool isShort = std::ssize(found) < MateMerging::MaterialCount;
    matCountText->Set(fmt::format("{} ({}/3)", ToLocalizedString("mate_material"), found.size()));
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
    for (const auto& slot : materials) FlyIntoMate(slot->GetNode());
    co_await RealSeconds(FlightSeconds);

    current->UpdateView();
    current->Pop();
    for (const auto& effect : particles) {
        effect->SetActive(false);
        effect->SetActive(true);
    }
    co_await RealSeconds(ShowSeconds - FlightSeconds);

    animating = false;
    UpdateView();
}

void DialogMateGradeup::FlyIntoMate(Node& material) {
    Vec2 way = current->GetNode().WorldPosition() - material.WorldPosition();
    auto fly = [node = Ref<Node>(material), way](float share) {
        node->Shift(way * share);
        node->SetScale(1 - share * share);
    };
    Animate(0.f, 1.f, FlightSeconds, fly).Ease(Ease::InQuad).Real().Of(material);
}
}
