#include "event_store.h"

#include "backend/network_manager.h"
#include "shop/iap_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane::EventStore {

std::string PriceText(const ShopSpecData& product) {
    auto store = IAPController::Instance();
    auto price = store ? store->GetPrice(product.pid) : std::nullopt;
    return price.value_or(fmt::format("${}", product.price_value));
}

bool CheckOnline() {
    if (Utils::NetWorkCheck(/*showDialog=*/true)) return true;

    GameUIController::ShowAlert("exit_save_desc2");
    return false;
}

void Order(const ShopSpecData& product, std::function<void()> onDelivered) {
    if (!CheckOnline()) return;

    IAPController::Instance()->BuyProduct(product.pid, std::move(onDelivered),
                                          [](PurchaseFailureReason) { GameUIController::ShowAlert("iap_fail"); });
}
}
