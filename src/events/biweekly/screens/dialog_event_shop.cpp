#include "dialog_event_shop.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "events/biweekly/event_shop_rules.h"

namespace Orvane {
COMPONENT(DialogEventShop)

void DialogEventShop::RefreshUI() {
    int eventId = BiweeklyEventDataSet::OfPlayer()._eventId;
    auto offers = SpecDataController::Instance()->GetBiweeklyEventShopSpecsByEventId(eventId);
    if (offers.empty()) return LogError("Spec Data length is 0 in biweekly event shop. please check!");

    EventShopRules::RenewShopDay();
    for (size_t i = 0; i < _shopItemCell.size(); ++i)
        _shopItemCell[i]->Initialize(i < offers.size() ? offers[i] : nullptr);
}

void DialogEventShop::UpdateLeftTime() {
    if (!BiweeklyEventDataSet::OfPlayer()._eventShop->CheckShopDueDateValid()) return RefreshUI();

    for (const auto& cell : _shopItemCell)
        if (cell->IsActive()) cell->InitializeButtonUI();
}
}
