/*
 * Fills the panel from one mate and one preset and then shows it. The equip, unequip and upgrade
 * keys only raise events with the bound mate, so the work itself is done by whoever listens. Close
 * merely switches the node off; OnClosed is raised from OnDisabled.
 */
#include "dialog_mate_detail.h"

#include "data/save/player_data_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(DialogMateDetail)

namespace {
// Two of a kind never come along together: the one takes the other's place.
bool HasTwinAlong(const Mate& mate, int presetId) {
    return std::ranges::count(PlayerDataController::Instance()->GetEquippedMateDatas(presetId), mate.id, &Mate::id);
}
}

void DialogMateDetail::OnCreated() {
    // The keys read BindedData at the press, so they are wired once and follow whichever mate Open
    // has bound last.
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
    // An equipped mate may count as its own twin here, but then this key is hidden.
    buttonEquip->_label->SetKey(HasTwinAlong(*mate, presetId) ? "mates_relieve_twin" : "mates_take_along");
    buttonEquipped->GetNode().SetActive(mate->IsEquipped(presetId));
    GetNode().SetActive(true);
}
}
