/*
 * Carries a purchase from the order to the confirmed delivery. BuyProduct notes the buyer's
 * callbacks under the product id and hands the order to the store, whose answer comes back through
 * ProcessPurchase or OnPurchaseFailed. A delivery grants the goods, records the payment in the
 * save, saves, and only then confirms to the store. An unconfirmed purchase can thus be reported
 * again, and the recorded payment keeps it from being granted twice. The prices that the store
 * sends at its start feed the price texts.
 */
#include "iap_controller.h"

#include "analytics/game_event_manager.h"
#include "analytics/outside_services.h"
#include "analytics/thinking_analytice_custom.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "engine/time/attempt.h"
#include "product_buy.h"
#include "ui/common_loading_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(IAPController)

namespace {
constexpr float LongestWaitSeconds = 10;
constexpr const char* PurchaseRevenueToken = "kr7wpa";
constexpr const char* Digits = "0123456789";

// "1,299.00", "4,99" or "1.200": only a sign before the last one or two digits is a decimal sign.
double ReadAmount(std::string_view written) {
    // Collects the digits without regard to signs; the division below puts the decimal sign back.
    // "1,299.00" gives 129900 and two decimals, so 1299; "1.200" has three digits after its sign
    // and stays 1200.
    double amount = 0;
    for (char sign : written)
        if (std::isdigit(sign)) amount = amount * 10 + (sign - '0');

    size_t lastSign = written.find_last_of(".,");
    size_t decimals = lastSign == written.npos ? 0 : written.size() - lastSign - 1;
    return decimals <= 2 ? amount / std::pow(10, decimals) : amount;
}

void LogInAppPurchaseEvent(const Purchase& purchase, float usd) {
    OutsideServices::Get().attribution.TrackRevenue(PurchaseRevenueToken, usd, "USD", purchase.transactionId);
}

void Deliver(const Purchase& purchase) {
    // The save's spare file is written before the store hears of the delivery, and the game may be killed between.
    auto player = PlayerDataController::Instance();
    auto& payments = player->GetPlayerData().profile.payments;
    const PlayerData::Payment payment{purchase.transactionId, purchase.pid};
    // Already granted, only not confirmed. Returning normally lets ProcessPurchase go on to save
    // and confirm it.
    if (std::ranges::count(payments, payment)) return;

    const ShopSpecData* row = SpecDataController::Instance()->GetShoptSpecData(purchase.pid);
    float usd = row ? row->GetPriceValue() : 0;
    ThinkingAnalyticeCustom::Recharge(purchase.transactionId, usd, purchase.pid);

    // Before the payment is recorded: if this throws, no record is left, and the next report of
    // the purchase tries the delivery again.
    Utils::ProductBuy(purchase.pid);
    // Without a transaction id there is nothing to recognise a repeat by, so the goods are granted
    // but neither recorded nor counted as a payment.
    if (purchase.transactionId.empty()) return;

    payments.push_back(payment);
    ThinkingAnalyticeCustom::Recharge_Success(purchase.transactionId, usd, purchase.pid);
    player->AddPayCount();  // only now: the report above tells the first payment apart
    player->AddTotalPayment(usd);
    LogInAppPurchaseEvent(purchase, usd);
    GameEventManager::InAppPurchase(purchase.pid);
}
}

// --- The catalogue

void IAPController::OnStarted() { MainController::Instance()->WhenInitialized(*this, Initialize); }

void IAPController::Initialize() {
    std::vector<std::string> pids;
    for (const ShopSpecData& row : SpecDataController::Instance()->GetShoptSpecDatas())
        if (!row.pid.empty()) pids.push_back(row.pid);
    StoreService::Get().Initialize(pids);
}

void IAPController::OnInitialized(Prices prices) {
    IsStoreInitialized = true;
    IsStoreInitFailed = false;
    _localizedPriceNameDic = std::move(prices);
}

void IAPController::OnInitializeFailed(InitializationFailureReason reason) {
    LogInfo("Billing failed to initialize!");
    // Two flags, because "not answered yet" differs from "failed": a failure sets the second, a
    // success clears it.
    IsStoreInitialized = false;
    IsStoreInitFailed = true;
    // Without store prices PriceText falls back to the table's dollars.
    _localizedPriceNameDic.clear();

    switch (reason) {
        case InitializationFailureReason::PurchasingUnavailable:
            return LogInfo("Billing disabled!");
        case InitializationFailureReason::NoProductsAvailable:
            return LogInfo("No products available for purchase!");
        case InitializationFailureReason::AppNotKnown:
            return LogError("Is your App correctly uploaded on the relevant publisher console?");
    }
}

void IAPController::Order(const std::string& productId, Success success, std::function<void()> afterFailure) {
    Instance()->BuyProduct(productId, std::move(success), [afterFailure](PurchaseFailureReason reason) {
        bool isPlayedElsewhere = reason == PurchaseFailureReason::PlayedElsewhere;
        GameUIController::ShowAlert(isPlayedElsewhere ? "save_played_elsewhere" : "iap_fail");
        if (afterFailure) afterFailure();
    });
}

std::string IAPController::PriceText(const ShopSpecData& product) {
    auto price = Instance() ? Instance()->GetPrice(product.pid) : std::nullopt;
    // The format drops trailing zeros: 4.99 becomes "$4.99", and 5.0 becomes "$5".
    return price.value_or(fmt::format("${:g}", product.price_value));
}

std::optional<std::string> IAPController::GetPrice(std::string_view pid) const {
    auto price = _localizedPriceNameDic.find(pid);
    if (price == _localizedPriceNameDic.end()) return {};
    return price->second;
}

std::optional<std::string> IAPController::GetPriceBeforeDiscount(std::string_view pid, float discountPercent) const {
    auto price = GetPrice(pid);
    size_t from = price ? price->find_first_of(Digits) : std::string::npos;
    // The discount is a fraction, not a percentage: 1 would divide by zero below. Such a discount,
    // or a price without digits, leaves the price as it is.
    if (from == std::string::npos || discountPercent >= 1) return price;

    size_t length = price->find_last_of(Digits) + 1 - from;
    // Only the stretch from the first to the last digit is replaced, so the currency sign keeps
    // its place. "$4.99" at a discount of 0.5 gives 9.98, rounded to "$10".
    double before = ReadAmount(price->substr(from, length)) / (1 - discountPercent);
    return price->replace(from, length, Utils::GetThousandCommaText(std::llround(before)));
}

std::string IAPController::GetPrettyLocalizedPriceString(std::string price) {
    // Bytes of the form 10xxxxxx continue a UTF-8 letter. "₩" takes three bytes yet counts as one
    // sign, so "₩5500" becomes "₩ 5500", while "US$5" stays as it is.
    auto isWithinLetter = [](char byte) { return (byte & 0xC0) == 0x80; };
    size_t amount = price.find_first_of(Digits);
    if (amount == 0 || amount == price.npos) return price;

    bool hasOneSign = std::all_of(price.begin() + 1, price.begin() + amount, isWithinLetter);
    return hasOneSign ? price.insert(amount, " ") : price;
}

// --- Buying

bool IAPController::BuyProduct(const std::string& productId, Success success, Failure fail) {
    // Every refusal comes before a buyer is noted, so it leaves nothing to clean up; the caller
    // hears of it through both fail and the result.
    auto refuse = [&](PurchaseFailureReason reason) {
        if (fail) fail(reason);
        return false;
    };
    if (NakamaStorageApi::Instance()->IsPlayedElsewhere) return refuse(PurchaseFailureReason::PlayedElsewhere);
    if (!Utils::NetWorkCheck(/*showDialog=*/true) || !IsStoreInitialized)
        return refuse(PurchaseFailureReason::PurchasingUnavailable);
    // The buyers are kept by product id, so a second order of the same product would overwrite the
    // callbacks of the first.
    if (_buyers.contains(productId)) return refuse(PurchaseFailureReason::ExistingPurchasePending);

    // A purchase that the store reports at the next start needs what was rolled or chosen for it.
    PlayerDataController::Instance()->SaveIfAllowed();

    CommonLoadingController::SetActive(true, LongestWaitSeconds);
    // Noted before the store is called, so that even an immediate answer finds its buyer.
    _buyers[productId] = {std::move(success), std::move(fail)};
    StoreService::Get().InitiatePurchase(productId);
    return true;
}

bool IAPController::IsBuying() { return Instance() && !Instance()->_buyers.empty(); }

IAPController::Buyer IAPController::TakeBuyer(const std::string& pid) {
    // Taking removes the entry, so the callbacks run once at most and the product can be ordered
    // again. A purchase reported after a restart has no buyer and gets empty callbacks.
    auto buyer = _buyers.extract(pid);
    return buyer ? std::move(buyer.mapped()) : Buyer{};
}

void IAPController::ProcessPurchase(const Purchase& purchase) {
    CommonLoadingController::SetActive(false);
    try {
        Deliver(purchase);
    } catch (const std::exception& error) {
        LogError("{} stays pending: {}", purchase.pid, error.what());
        // Returns without confirming, so the purchase stays open at the store although the buyer
        // is told of a failure.
        return OnPurchaseFailed(purchase.pid, PurchaseFailureReason::Unknown);
    }

    // The goods are there now, so a screen's trouble must not leave the purchase to be delivered again.
    if (auto success = TakeBuyer(purchase.pid).success)
        Attempt("what follows the purchase of " + purchase.pid, success);

    // What cannot be saved has not been delivered.
    auto player = PlayerDataController::Instance();
    if (!player->MayWrite()) return;

    // The save goes first. If the game dies between the two calls, the store reports the purchase
    // again, Deliver finds the recorded payment, and only the confirmation is made up for. The
    // other way round, paid goods could be lost.
    player->Save();
    StoreService::Get().ConfirmPendingPurchase(purchase);
}

void IAPController::OnPurchaseFailed(const std::string& pid, PurchaseFailureReason reason) {
    LogInfo("Purchase failed: {}", pid);
    LogInfo("{}", NameOf(reason));
    CommonLoadingController::SetActive(false);

    // The buyer is taken out before fail runs, so that fail may order the same product again.
    if (auto fail = TakeBuyer(pid).fail) fail(reason);
}

// The buyer stays noted, so a later success or failure still reaches its callbacks. Until then
// another order of this product is refused.
void IAPController::OnDeferred(const std::string& pid) { LogInfo("Purchase deferred: {}", pid); }

void IAPController::RestorePurchases() {
    LogInfo("RestorePurchases FAIL. Not supported on this platform. Current = Linux");
}
}
