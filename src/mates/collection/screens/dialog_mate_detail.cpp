#include "dialog_mate_detail.h"

#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(DialogMateDetail)

void DialogMateDetail::OnCreated() {
    buttonEquip->OnClick([this] { OnClickEquipMate.Raise(BindedData); });
    buttonEquipped->OnClick([this] { OnClickUnEquipMate.Raise(BindedData); });
    buttonUpgrade->OnClick([this] { OnClickUpgrade.Raise(BindedData); });
    buttonCloseDialog->OnClick([this] { Close(); });
}

void DialogMateDetail::OnDisabled() { OnClosed.Raise(); }

void DialogMateDetail::Open(std::shared_ptr<Mate> mate, int presetId) {
    BindedData = mate;
    mateIcon->SetData(mate);
    mateNameText->Set(mate->Name());
    placeIcon->SetPicture(GameResourceController::GetRegionIcon(mate->Area()));
    _placeName->Set(mate->AreaName());
    mateDescs->Show(*mate);

    maxGrade->SetActive(mate->IsMaxGrade());
    buttonUpgrade->GetNode().SetActive(!mate->IsMaxGrade());
    buttonEquip->GetNode().SetActive(!mate->IsEquipped(presetId));
    buttonEquipped->GetNode().SetActive(mate->IsEquipped(presetId));
    GetNode().SetActive(true);
}
}
