#include "view_item_event_package.h"

#include "analytics/ad_manager.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_season_spring.h"
#include "event_store.h"
#include "events/season_event_system.h"
#include "events/season_packages.h"
#include "shop/iap_controller.h"
#include "shop/package_purchases.h"
#include "shop/product_buy.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(ViewItemEventPackage)

namespace {
constexpr size_t FullSizeCells = 3;  // more of them have to shrink beside the button
constexpr float SmallCell = 76;

ShopProduct& ShopRecord() { return PlayerDataController::Instance()->GetShopProduct(); }
}

void ViewItemEventPackage::OnCreated() {
    for (const auto& key : {_buy, _take}) key->OnClick([this] { OnClickBuy(); });
}

bool ViewItemEventPackage::IsForAd() const { return shopData && shopData->price_type == "ad"; }

void ViewItemEventPackage::InitData() {
    shopData = SpecDataController::Instance()->GetShoptSpecData(specID);
    GetNode().SetActive(shopData != nullptr);
    if (!shopData) return;

    _picture->SetPicture("fair_packages/" + shopData->key);
    _name->SetKey(shopData->key_name);

    RewardDatas rewards = SeasonPackages::Contents(*shopData);
    PartReward::ShowAll(listReward, rewards);
    if (rewards.size() > FullSizeCells)
        for (const auto& cell : listReward) cell->Resize(SmallCell, /*nameWidth=*/0, /*nameFont=*/0);

    int vipPoints = Utils::GetVipPointsThatCount(*shopData);
    goVip->SetActive(vipPoints > 0);
    textVip->Set("+" + Utils::GetThousandCommaText(vipPoints));
    _mileageBadge->SetActive(shopData->reward > 0);
    _mileage->Set("+" + Utils::GetThousandCommaText(shopData->reward));

    UpdatePrice();
    if (IsForAd()) UpdateTimer();
}

void ViewItemEventPackage::UpdatePrice() {
    _buy->GetNode().SetActive(!IsForAd());
    _take->GetNode().SetActive(IsForAd());
    if (IsForAd()) return;

    const std::string& saleKey = shopData->price_per_local_type;
    textSale->Set(saleKey.empty() ? "" : ToLocalizedString(saleKey, shopData->price_percent));

    textPrice->Show(*shopData);
}

void ViewItemEventPackage::OnFrame() {
    if (IsForAd()) UpdateTimer();
}

void ViewItemEventPackage::UpdateTimer() {
    bool isReady = ShopRecord().IsAdEventProductEndTimeCheck();
    if (isReady && goTimer->IsSwitchedOn()) SeasonEventSystem::CheckNoti();

    goAds->SetActive(isReady);
    goTimer->SetActive(!isReady);
    _take->SetGrey(!isReady);
    if (isReady) return;

    textTimer->Set(Utils::GetClockText(Timer::GetRemainedSpan(ShopRecord().GetAdEventSpringEndTime())));
}

void ViewItemEventPackage::OnClickBuy() {
    if (!EventStore::CheckOnline()) return;

    // The product dispatcher delivers, so that a purchase needs no screen to arrive.
    auto refresh = [fair = Ref<DialogSeasonSpring>(GetNode().FindAbove<DialogSeasonSpring>())] { fair->RefreshUI(); };
    if (!IsForAd()) return IAPController::Order(shopData->pid, refresh);

    if (!ShopRecord().IsAdEventProductEndTimeCheck()) return GameUIController::ShowAlert("shop_ad_time_wait");

    auto deliver = [row = *shopData, refresh] {
        ShopRecord().ResetAdEventProductTime(row.ad_timer);
        Utils::ProductBuy(row.pid);
        refresh();
    };
    AdManager::WatchFor("buy_" + shopData->key, deliver);
}
}
