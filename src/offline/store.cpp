#include "store.h"

#include "core/texts.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "engine/stores/data_folder.h"
#include "store_sheet.h"

namespace Orvane {
namespace {
// It lies in the file store, so a confirmation reaches the disk with the save of the same frame, or neither does.
struct StoreFile {
    static constexpr const char* Key = "store_purchases";

    int sold = 0;
    std::vector<Purchase> pending;

    static StoreFile Read() {
        StoreFile file;
        JsonProblems problems;
        if (!FromJson(FileStore().GetText(Key, "{}"), file, problems)) LogWarning("The store's file cannot be read");
        return file;
    }

    void Write() const { FileStore().SetText(Key, ToJson(*this)); }

    FIELDS(sold, pending)
};

const ShopSpecData& Listing(std::string_view pid) { return *SpecDataController::Instance()->GetShoptSpecData(pid); }
}

std::vector<Purchase> Store::Pending() { return StoreFile::Read().pending; }

int Store::Sold() { return StoreFile::Read().sold; }

void Store::Initialize(const std::vector<std::string>& pids) {
    for (const std::string& pid : pids) _prices[pid] = fmt::format("${:g}", Listing(pid).price_value);
    IAPController::Instance()->OnInitialized(_prices);

    for (const Purchase& purchase : Pending()) IAPController::Instance()->ProcessPurchase(purchase);
}

void Store::InitiatePurchase(const std::string& pid) {
    auto game = IAPController::Instance();
    if (!_prices.contains(pid)) return game->OnPurchaseFailed(pid, PurchaseFailureReason::ProductUnavailable);
    if (_sheet && _sheet->IsActive())
        return game->OnPurchaseFailed(pid, PurchaseFailureReason::ExistingPurchasePending);

    if (!_sheet) _sheet = Prefabs::Get().Make("StoreCanvas", &GameLoop::Get().Root()).FindBelow<StoreSheet>();
    _sheet->Ask(ToLocalizedString(Listing(pid).key_name), _prices[pid], [pid, game](bool isBought) {
        isBought ? Sell(pid) : game->OnPurchaseFailed(pid, PurchaseFailureReason::UserCancelled);
    });
}

void Store::Sell(const std::string& pid) {
    StoreFile file = StoreFile::Read();
    Purchase purchase{pid, fmt::format("offline-{}", ++file.sold)};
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
