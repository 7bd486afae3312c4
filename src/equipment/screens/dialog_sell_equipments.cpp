#include "dialog_sell_equipments.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "equipment/equipment_sale.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogSellEquipments)

void DialogSellEquipments::OnCreated() {
    int grade = 0;
    for (auto& selector : gradeSelectSlots) {
        selector->SetGrade(++grade);
        selector->OnEventClickSlot = [this](SlotEquipmentItem& slot) { OnClickSelectGradeGroup(slot); };
    }

    equipmentInventoryModel->OnSlotClicked = [this](SlotEquipmentItem& slot) { OnSlotClicked(slot); };
    equipmentInventoryModel->OnUpdate = [this](SlotEquipmentItem& slot) {
        slot.SetSelected(_picked.contains(slot.Item));
    };
    _sell->OnClick([this] { OnClickSell(); });
}

void DialogSellEquipments::OnOpened() {
    HearWhileEnabled(PlayerDataController::Instance()->GetEquipmentInventory().OnUpdateInventory,
                     [this] { _isBagChanged = true; });

    equipmentInventoryModel->Reset();
    equipmentInventoryModel->SelectedEquipmentType = equipType;
    equipmentInventoryModel->selectedEquipmentClass = weaponClass;
    equipmentInventoryModel->InitModel();

    ClearPicks();
    UpdateView();
}

void DialogSellEquipments::OnLateFrame() {
    if (_isBagChanged) UpdateView();
}

void DialogSellEquipments::UpdateView() {
    _isBagChanged = false;
    equipmentInventoryModel->ArrangeForSell(ModelEquipmentInventory::Worn::LeftOut);
    equipmentInventoryModel->ProcessUpdate();

    std::vector<Piece> pieces = PickedPieces();
    uint64_t gold = 0;
    for (const Piece& piece : pieces) gold += piece->SellPrice();

    selectedCountText->Set(ToLocalizedString("local_48", pieces.size(), equipmentInventoryModel->InventorySize()));
    expectedRewardText->Set(Utils::GetThousandCommaText(gold));
    _sell->SetGrey(pieces.empty());
}

// Only those that are still listed.
std::vector<DialogSellEquipments::Piece> DialogSellEquipments::PickedPieces() const {
    std::vector<Piece> pieces = equipmentInventoryModel->items;
    std::erase_if(pieces, [this](const Piece& piece) { return !_picked.contains(piece); });
    return pieces;
}

void DialogSellEquipments::ClearPicks() {
    _picked.clear();
    for (auto& selector : gradeSelectSlots) selector->SetSelected(false);
}

void DialogSellEquipments::OnSlotClicked(const SlotEquipmentItem& slot) {
    if (!_picked.erase(slot.Item)) _picked.insert(slot.Item);
    Touches::Get().TurnOver(slot.GetNode());  // a double click would take it back
    UpdateView();
}

void DialogSellEquipments::OnClickSelectGradeGroup(SlotEquipmentItem& selector) {
    selector.SetSelected(!selector.IsSelected());
    Touches::Get().TurnOver(selector.GetNode());

    for (const Piece& piece : equipmentInventoryModel->items) {
        if (piece->grade != selector.Grade()) continue;

        if (selector.IsSelected())
            _picked.insert(piece);
        else
            _picked.erase(piece);
    }
    UpdateView();
}

void DialogSellEquipments::OnClickSell() {
    constexpr float coinVolume = 1, coinSeconds = 1.5f;
    std::vector<Piece> pieces = PickedPieces();
    if (pieces.empty()) return GameUIController::ShowAlert("local_49");

    uint64_t gold = SellEquipment(pieces);
    ClearPicks();
    UpdateView();

    GameUIController::ShowAlertText(Utils::GetThousandCommaText(gold) + " " + ToLocalizedString("local_50"));
    ORVSound::PlaySingleSound(UiSound::CoinsCounted, coinVolume, coinSeconds);
    ORVSound::PlaySound(UiSound::Trade);

    constexpr int flyingCoins = 12;
    GameUIController::SpawnFXGet("gold", flyingCoins, _sell->GetNode(), gold);
}
}
