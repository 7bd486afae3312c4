#include "view_item_event_exchange.h"

#include "data/tables/collection_rows.h"
#include "growth/screens/dialog_role.h"
#include "growth/wardrobe.h"
#include "ui/dialog_manager.h"
#include "ui/screens/bar_bottom.h"
#include "view_event_exchange.h"

namespace Orvane {
COMPONENT(ViewItemEventExchange)

void ViewItemEventExchange::OnCreated() {
    auto exchange = [this] { return GetNode().FindAbove<ViewEventExchange>(); };
    _card->OnTryOn([=, this] { exchange()->ShowPreview(data->reward_id); });
    _showDetail->OnClick([=, this] { exchange()->ShowDetail(*data); });
    goBuyButton->OnClick([=, this] { exchange()->OnClickSkinBuy(*data, SeasonExchange::BoughtAt::Row); });
    goHaveButton->OnClick([this] { OnClickGotoCostume(); });
}

void ViewItemEventExchange::SetData(const SeasonEventExchangeSpecData& offer) {
    data = &offer;

    const SkinSpecData& skin = SeasonExchange::SkinOf(offer);
    _card->Show(skin);

    goHaveButton->GetNode().SetActive(Wardrobe::IsOwned(skin));
    goBuyButton->GetNode().SetActive(!Wardrobe::IsOwned(skin));
    goBuyButton->Show(offer);
}

void ViewItemEventExchange::OnClickGotoCostume() const {
    auto dialogs = DialogManager::Instance();
    dialogs->Close(DialogType::DialogSeasonSpring);
    BarBottom::LeadTo(BarBottom::RoleTab);

    auto& hero = *dialogs->GetDialog<DialogRole>(DialogType::DialogRole);
    if (!hero.IsOpened()) return;

    hero.SetPage(DialogRole::Tab::Skin);
    if (!DialogRole::IsLocked(DialogRole::Tab::Skin)) hero.CostumeTabMove(SeasonExchange::SkinOf(*data));
}
}
