/*
 * Fills the popup from one offer and hands a purchase up to the exchange page above it, which buys
 * the costume, closes the popup and refreshes itself.
 */
#include "detail_event_costume.h"

#include "data/tables/collection_rows.h"
#include "growth/screens/view_costume_set.h"
#include "growth/wardrobe.h"
#include "view_event_exchange.h"

namespace Orvane {
COMPONENT(DetailEventCostume)

void DetailEventCostume::OnCreated() {
    _hide->OnClick([this] { GetNode().SetActive(false); });
    _buy->OnClick(
        [this] { GetNode().FindAbove<ViewEventExchange>()->OnClickSkinBuy(*data, SeasonExchange::BoughtAt::Detail); });
}

void DetailEventCostume::SetData(const SeasonEventExchangeSpecData& offer) {
    // Only the address is kept, and the buy key reads it when pressed, so the row must live longer
    // than the popup shows it.
    data = &offer;
    GetNode().SetActive(true);

    const SkinSpecData& skin = SeasonExchange::SkinOf(offer);
    icon->Init(skin);
    _name->SetKey(skin.key);
    ViewCostumeSet::ShowEffect(*_worth, skin.stat_key_1, skin.stat_value_1);
    ViewCostumeSet::ShowEffect(*_effect, skin.stat_key_2, skin.stat_value_2);

    _owned->SetActive(Wardrobe::IsOwned(skin));
    _buy->GetNode().SetActive(!Wardrobe::IsOwned(skin));
    _buy->Show(offer);
}
}
