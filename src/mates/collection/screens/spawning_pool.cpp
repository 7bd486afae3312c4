/*
 * Ties the parts of the page together by events. A slot's wish to buy is passed upward, a chosen
 * box goes to the detail panel, and an update of the mate boxes redraws slots and inventory
 * through UpdateView.
 */
#include "spawning_pool.h"

#include "data/save/mates/mate_data_set.h"
#include "data/save/player_data_controller.h"
#include "mate_box_detail.h"
#include "mate_box_inventory_model.h"
#include "slot_model_purification.h"

namespace Orvane {
COMPONENT(SpawningPool)

void SpawningPool::OnCreated() {
    for (const auto& slot : purificationSlotModels)
        Hear(slot->OnClickBuyPurificationSlot, [this] { OnClickBuyPurificationSlot.Raise(); });

    Hear(boxModel->OnMateBoxSelected, [this](std::shared_ptr<MateBoxItem> box) { mateBoxDetail->SetSelected(box); });
    // Otherwise the box would stay selected after its panel had closed.
    Hear(mateBoxDetail->onClosed, [this] { boxModel->Select(nullptr); });
}

void SpawningPool::OnEnabled() {
    HearWhileEnabled(PlayerDataController::Instance()->GetMateDataSet().OnUpdateMateBox, [this] { UpdateView(); });
}

void SpawningPool::OnDisabled() { mateBoxDetail->Close(); }

void SpawningPool::UpdateView() {
    for (const auto& slot : purificationSlotModels) slot->UpdateView();
    boxModel->UpdateModel();
}
}
