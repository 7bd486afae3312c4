#include "store.h"

#include <cmath>

#include "backend/nakama_storage_api.h"
#include "core/texts.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "engine/stores/data_folder.h"
#include "store_sheet.h"

namespace Orvane {
namespace {
// It lies in the file store, so no confirmation reaches the disk without the save of the same frame.
struct StoreFile {
    static constexpr const char* Key = "store_purchases";

    int sold = 0;
    std::vector<Purchase> pending;
    int64_t cents = 0;  // of play money, in the purse
    DateTime filled;    // a month before the last day that is paid, as purses once got a month's money ahead

    static StoreFile Read() {
        StoreFile file;
        JsonProblems problems;
        if (!FromJson(FileStore().GetText(Key, "{}"), file, problems)) LogWarning("The store's file cannot be read");
        return file;
    }

    static StoreFile Filled() {
        StoreFile file = Read();
        file.FillPurse();
        return file;
    }

    // By the days that have passed: a clock that swings within a month brings nothing, and one that was years ahead
    // costs no more than a month's wait.
    void FillPurse() {
        constexpr std::chrono::days day(1), month(30);
        int64_t allowance = 100 * SpecDataController::GetOptionValue("STORE_PLAY_MONEY_EACH_MONTH");
        int64_t most = 100 * SpecDataController::GetOptionValue("STORE_PLAY_MONEY_MOST");

        DateTime now = GameClock::Get().Date();
        if (filled == DateTime()) filled = now - month;  // a new purse waits for its first day's share
        filled = std::min(filled, now);
        int64_t days = std::max<int64_t>(0, (now - filled - month) / day);
        filled = filled + days * day;
        cents = std::max(cents, std::min(most, cents + days * allowance / (month / day)));
    }

    void Write() const { FileStore().SetText(Key, ToJson(*this)); }

    FIELDS(sold, pending, cents, filled)
};

const ShopSpecData& Listing(std::string_view pid) { return *SpecDataController::Instance()->GetShoptSpecData(pid); }

int64_t PriceInCents(std::string_view pid) { return std::llround(Listing(pid).price_value * 100); }

std::string Written(double dollars) { return fmt::format("${:.2f}", dollars); }
}

std::vector<Purchase> Store::Pending() { return StoreFile::Read().pending; }

int Store::Sold() { return StoreFile::Read().sold; }

void Store::Initialize(const std::vector<std::string>& pids) {
    for (const std::string& pid : pids) _prices[pid] = Written(Listing(pid).price_value);
    IAPController::Instance()->OnInitialized(_prices);

    StoreFile::Filled().Write();  // also for who has never bought anything

    for (const Purchase& purchase : Pending()) IAPController::Instance()->ProcessPurchase(purchase);
}

void Store::InitiatePurchase(const std::string& pid) {
    auto game = IAPController::Instance();
    if (!_prices.contains(pid)) return game->OnPurchaseFailed(pid, PurchaseFailureReason::ProductUnavailable);
    if (_sheet && _sheet->IsAsking())
        return game->OnPurchaseFailed(pid, PurchaseFailureReason::ExistingPurchasePending);

    if (!_sheet) _sheet = Prefabs::Get().Make("StoreCanvas", &GameLoop::Get().Root()).FindBelow<StoreSheet>();
    StoreSheet::Offer offer{.product = ToLocalizedString(Listing(pid).key_name),
                            .price = _prices[pid],
                            .purse = MoneyLeft(),
                            .isAffordable = CanPay(pid)};
    _sheet->Ask(offer, [pid, game](bool isBought) {
        // Meanwhile the game may have heard of another device.
        if (NakamaStorageApi::Instance()->IsPlayedElsewhere)
            return game->OnPurchaseFailed(pid, PurchaseFailureReason::PlayedElsewhere);

        isBought ? Sell(pid) : game->OnPurchaseFailed(pid, PurchaseFailureReason::UserCancelled);
    });
}

std::string Store::MoneyLeft() { return Written(double(StoreFile::Filled().cents) / 100); }

bool Store::CanPay(const std::string& pid) { return PriceInCents(pid) <= StoreFile::Filled().cents; }

void Store::Sell(const std::string& pid) {
    StoreFile file = StoreFile::Filled();
    file.cents -= PriceInCents(pid);
    int64_t moment = GameClock::Get().Date().time_since_epoch().count();  // other devices count their orders, too
    Purchase purchase{pid, fmt::format("offline-{}-{}", moment, ++file.sold)};
    file.pending.push_back(purchase);
    file.Write();

    IAPController::Instance()->ProcessPurchase(purchase);
}

void Store::ConfirmPendingPurchase(const Purchase& purchase) {
    StoreFile file = StoreFile::Read();
    std::erase(file.pending, purchase);
    file.Write();
}
}
