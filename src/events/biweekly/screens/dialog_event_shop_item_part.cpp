#include "dialog_event_shop_item_part.h"

#include "analytics/ad_manager.h"
#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_event_view_base.h"
#include "events/biweekly/event_shop_rules.h"
#include "events/event_reward_base.h"
#include "events/screens/event_store.h"
#include "shop/package_purchases.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogEventShopItemPart)

using EventShopRules::eCellState;

void DialogEventShopItemPart::OnCreated() {
    for (const auto& button : {_buttonAd, _buttonOffTimer, _buttonIAP}) button->OnClick([this] { OnClickPurchase(); });
}

const ShopSpecData* DialogEventShopItemPart::Product() const {
    return SpecDataController::Instance()->GetShoptSpecData(_eventShopSpec.shop_id);
}

void DialogEventShopItemPart::Initialize(const BiweeklyEventShopSpecData* eventShopSpec) {
    _eventShopSpec = eventShopSpec ? *eventShopSpec : BiweeklyEventShopSpecData{};
    const ShopSpecData* product = eventShopSpec ? Product() : nullptr;
    GetNode().SetActive(product != nullptr);
    if (!product) return;

    _textName->SetKey(product->key_name);
    InitializeButtonUI();
    InitializeCellRewardList();

    _iconSale->SetActive(product->price_percent > 0);
    if (product->price_percent > 0)
        _textSale->Set(ToLocalizedString(product->price_per_local_type, product->price_percent));

    bool isLimited = product->price_type != "ad" && _eventShopSpec.limit_count > 0;
    int left = EventShopRules::CountLeft(_eventShopSpec);
    _textBuyLimit->GetNode().SetActive(isLimited);
    _textBuyLimit->SetSource([left] { return ToLocalizedString("biweekly_shop_text_item_buy_limit", left); });
}

void DialogEventShopItemPart::InitializeButtonUI() {
    eCellState state = EventShopRules::CheckCondition(_eventShopSpec);
    _buttonAd->GetNode().SetActive(state == eCellState::AdOn);
    _buttonOffTimer->GetNode().SetActive(state == eCellState::AdOff || state == eCellState::BuyCountLimit);
    _buttonIAP->GetNode().SetActive(state == eCellState::IAP);
    if (state == eCellState::IAP) _textPrice->Show(*Product());

    // A new shop day ends a gift's wait too.
    const auto& shop = *BiweeklyEventDataSet::OfPlayer()._eventShop;
    auto restOfDay = shop.GetShopLeftTimeToEnd();
    if (state == eCellState::BuyCountLimit) _textButtomTimer->Set(DialogEventViewBase::LeftTimeText(restOfDay));
    if (state == eCellState::AdOff)
        _textButtomTimer->Set(Utils::GetClockText(std::min(shop.GetAdLeftTime(_eventShopSpec.id), restOfDay)));
}

void DialogEventShopItemPart::InitializeCellRewardList() {
    int vipPoints = Utils::GetVipPointsThatCount(*Product());
    _iconVip->SetActive(vipPoints > 0);
    _textVip->Set(fmt::format("+{}", vipPoints));

    RewardDatas rewards = EventRewardBase::CreateForProduct(*Product());
    std::erase_if(rewards, [](const RewardData& reward) { return reward.itemType == eItemType::VipPoint; });
    PartReward::ShowAll(_cellRewardList, rewards);
}

void DialogEventShopItemPart::OnClickPurchase() {
    switch (EventShopRules::CheckCondition(_eventShopSpec)) {
        case eCellState::None:
            return;
        case eCellState::AdOff:
            return GameUIController::ShowAlert("biweekly_shop_alert_add_off");
        case eCellState::BuyCountLimit:
            return GameUIController::ShowAlert("biweekly_shop_alert_buy_count_limit");
        case eCellState::IAP:
            return EventStore::Order(*Product());
        case eCellState::AdOn:
            if (!EventStore::CheckOnline()) return;

            AdManager::WatchFor("buy_" + Product()->key, [offer = _eventShopSpec] { EventShopRules::TakeGift(offer); });
    }
}
}
