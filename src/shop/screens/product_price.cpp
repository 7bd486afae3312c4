/*
 * Writes a product's price and colours it by whether the player can pay. Show sets the product,
 * and from then on Refresh repeats both steps: at once when the gems change, and every second for
 * the store, whose prices and balance are polled here.
 */
#include "product_price.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "shop/iap_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(ProductPrice)

namespace {
bool IsInStore(const ShopSpecData& product) { return product.price_type == "iap"; }

std::string Written(const ShopSpecData& product) {
    return IsInStore(product) ? IAPController::PriceText(product)
                              : Utils::GetThousandCommaText(int64_t(product.price_value));
}

bool CanPay(const ShopSpecData& product) {
    if (IsInStore(product)) return StoreService::Get().CanPay(product.pid);
    return PlayerDataController::Instance()->CurrencyIsEnough(CurrencyType::GEM, uint64_t(product.price_value));
}
}

void ProductPrice::Show(const ShopSpecData& product) {
    // Only the address is kept and read again at each refresh, so the row has to outlive this
    // label. A table row fits, a temporary does not.
    _product = &product;
    Refresh();
}

void ProductPrice::OnEnabled() {
    Text::OnEnabled();
    auto player = PlayerDataController::Instance();
    if (!player) return;

    HearWhileEnabled(player->OnUpdateCurrency, [this](CurrencyType type) {
        if (type == CurrencyType::GEM) Refresh();
    });
    enabled.Start([this] { return FollowStore(); });
}

// The store may name its prices late, and its purse fills by the day.
Routine ProductPrice::FollowStore() {
    for (;;) {
        Refresh();
        co_await RealSeconds(1);
    }
}

void ProductPrice::Refresh() {
    // The loop may already run before Show has given a product.
    if (!_product) return;
    SetSource([product = _product] { return Written(*product); });
    SetColor(GameResourceController::GetPriceColor(CanPay(*_product)));
}
}
