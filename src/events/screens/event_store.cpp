/*
 * Puts a connection check before each order: without a network the player is alerted, nothing is
 * ordered and onDelivered is dropped uncalled.
 */
#include "event_store.h"

#include "backend/network_manager.h"
#include "shop/iap_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane::EventStore {

bool CheckOnline() {
    if (Utils::NetWorkCheck(/*showDialog=*/true)) return true;

    GameUIController::ShowAlert("exit_save_desc2");
    return false;
}

void Order(const ShopSpecData& product, std::function<void()> onDelivered) {
    if (!CheckOnline()) return;

    IAPController::Order(product.pid, std::move(onDelivered));
}
}
