// The platform's store, as the game needs it. It answers to the IAPController; offline/store.h stands in for it.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

enum class InitializationFailureReason { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };
enum class PurchaseFailureReason {
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    UserCancelled,
    PlayedElsewhere,  // the next start goes on with another device's game, and this one is left behind
    Unknown
};

// A product that has been paid for.
struct Purchase {
    std::string pid, transactionId;

    bool operator==(const Purchase&) const = default;
    FIELDS(pid, transactionId)
};

class StoreService {
public:
    static StoreService& Get() { return *_current; }

    virtual void Initialize(const std::vector<std::string>& pids) = 0;  // all of them can be bought again and again
    virtual void InitiatePurchase(const std::string& pid) = 0;
    virtual std::string MoneyLeft() = 0;              // for the player to spend there, written as its prices are
    virtual bool CanPay(const std::string& pid) = 0;  // and true where it cannot know
    virtual void ConfirmPendingPurchase(const Purchase& purchase) = 0;  // until then it is reported at every start

protected:
    StoreService() : _outer(std::exchange(_current, this)) {}
    ~StoreService() { _current = _outer; }
    StoreService(const StoreService&) = delete;

private:
    StoreService* _outer;
    static inline StoreService* _current = nullptr;
};
}
