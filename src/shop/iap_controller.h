// The store bridge: all in-app purchases go through it. It knows the store's prices, and delivers what was bought.
//
//   IAPController::Order(row.pid, [shown] { ... });
//
// The goods, what the success callback adds to the save, and the store's confirmation are written together.
#pragma once
#include <functional>
#include <map>
#include <optional>

#include "core/mono_singleton.h"
#include "store_service.h"

namespace Orvane {

struct ShopSpecData;

class IAPController : public MonoSingleton<IAPController> {
public:
    using Success = std::function<void()>;
    using Failure = std::function<void(PurchaseFailureReason)>;
    using Prices = std::map<std::string, std::string, std::less<>>;  // by product, as the store writes them

    // Exactly one of the callbacks comes, the second also for a purchase that does not start: then it gives false.
    bool BuyProduct(const std::string& productId, Success success, Failure fail);
    // The same for a key: the player is told when it fails.
    static void Order(const std::string& productId, Success success, std::function<void()> afterFailure = {});
    static bool IsBuying();  // what is on offer must not change meanwhile

    static std::string PriceText(const ShopSpecData& product);  // the store's, or the table's while the store has none
    // None until the store is ready, and for what it does not sell.
    std::optional<std::string> GetPrice(std::string_view pid) const;
    std::optional<std::string> GetPriceBeforeDiscount(std::string_view pid,
                                                      float discountPercent) const;      // 0.8: 80 % off
    static std::string GetPrettyLocalizedPriceString(std::string localizedPriceString);  // "$ 4.99"

    static void RestorePurchases();

    bool IsStoreInitialized = false, IsStoreInitFailed = false;

    // What the store tells
    void OnInitialized(Prices prices);
    void OnInitializeFailed(InitializationFailureReason reason);
    void ProcessPurchase(const Purchase& purchase);
    void OnPurchaseFailed(const std::string& pid, PurchaseFailureReason reason);
    static void OnDeferred(const std::string& pid);

protected:
    void OnStarted() override;

private:
    struct Buyer {
        Success success;
        Failure fail;
    };
    static void Initialize();
    Buyer TakeBuyer(const std::string& pid);

    std::map<std::string, Buyer> _buyers;  // of the purchases that are under way, by product
    Prices _localizedPriceNameDic;
    FIELDS()
};
}
