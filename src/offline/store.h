// Stands in for the platform's store, and takes no money. It asks once, on a sheet of its own. A purchase stays pending
// in its file until the game confirms it, and is reported again at every start.
#pragma once
#include "shop/iap_controller.h"

namespace Orvane {

class StoreSheet;

class Store final : public StoreService {
public:
    static std::vector<Purchase> Pending();
    static int Sold();  // ever, on this device

    void Initialize(const std::vector<std::string>& pids) override;
    void InitiatePurchase(const std::string& pid) override;
    void ConfirmPendingPurchase(const Purchase& purchase) override;
    std::string MoneyLeft() override;
    bool CanPay(const std::string& pid) override;

private:
    static void Sell(const std::string& pid);

    IAPController::Prices _prices;
    Ref<StoreSheet> _sheet;
};
}
