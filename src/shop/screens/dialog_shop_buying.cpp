// The shop's buy flow.
#include "analytics/ad_manager.h"
#include "analytics/thinking_analytice_custom.h"
#include "backend/network_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "detail_shop_cage.h"
#include "dialog_curruncy_consume.h"
#include "dialog_shop.h"
#include "missions/image_tutorial.h"
#include "part_product.h"
#include "rewards/screens/dialog_reward.h"
#include "shop/iap_controller.h"
#include "shop/package_purchases.h"
#include "shop/product_buy.h"
#include "ui/button_currency.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {

void ReportStoreBuy(const ShopSpecData& row) {
    ThinkingAnalyticeCustom::Store_Buy(row.product_type, row.pid, ToLocalizedString(row.key_name), row.reward);
}

// The goods are handed over inside the payment's callback, and only if isPaid is true; otherwise
// the player sees an alert and nothing is delivered or reported.
void SpendGemsOn(const ShopSpecData& row, const std::string& detail, const std::string& category) {
    auto deliver = [&](bool isPaid) {
        if (!isPaid) return GameUIController::ShowAlert("local_17");

        Utils::ProductBuy(row.pid);
        ReportStoreBuy(row);
    };
    PlayerDataController::Instance()->UseCurrency(CurrencyType::GEM, uint64_t(row.GetPriceValue()), deliver,
                                                  "buy_" + row.key, detail, category);
}

// Only "gem" and "eq" products have a wait to restart. Their free marks go out at the same time,
// since the next free one is ad_timer away; other types pass through untouched.
void BeginAdWait(const ShopSpecData& row) {
    ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    if (row.product_type == "gem") {
        shop.ResetAdGemTime(row.ad_timer);
        MainController::Instance()->SetNotification(NotificationPath::FreeGems, false);
    } else if (row.product_type == "eq") {
        shop.ResetAdEqTime(row.ad_timer);
        MainController::Instance()->SetNotification(NotificationPath::FreeEquipment, false);
    }
}

// The window with the last draw's reward is closed before the next draw starts, as that draw
// brings a reward of its own.
void OnClickEqSummonRepeat(const std::string& pid) {
    DialogReward::Get().Close();
    Utils::ProductBuy(pid);
}
}

// The checks run from general to particular: network, the cell's own veto, whether the product is
// still sold, and only then the way of paying. A check that fails ends the buy before anything is
// charged.
void DialogShop::OnClickBuy(PartProduct& cell) {
    if (!Utils::NetWorkCheck(/*showDialog=*/true)) return;
    // OnStartBuy may be unset, which counts as consent; if it is set, returning false stops the
    // buy.
    if (cell.OnStartBuy && !cell.OnStartBuy()) return;

    const ShopSpecData& row = *cell.Spec();
    if (row.live == 0) {
        GameUIController::ShowAlert("shop_notLiveProduct");
        return cell.GetNode().SetActive(false);
    }

    // This must come before the buy, so that the listener is in place when the reward window
    // closes. Cells without a tutorial leave lastClicked as it was.
    if (auto* focus = cell.Find<ImageTutorial>()) {
        lastClicked = focus;
        _rewardClosing = DialogReward::Get().OnDialogClosed.Subscribe([this] { OnCloseDialogReward(); });
    }

    // Any price type other than "ad" and "gem" is taken for a store price.
    if (row.price_type == "ad")
        BuyForAd(cell);
    else if (row.price_type == "gem")
        BuyForGems(cell);
    else
        BuyInStore(cell);
}

void DialogShop::BuyForAd(const PartProduct& cell) {
    // Two gates stand before the ad: the stage from which free goods open, and then the wait since
    // the last one. Each has its own alert.
    if (PartProduct::IsFreeLocked())
        return GameUIController::ShowAlertText(ToLocalizedString("alert_unlock_stage", PartProduct::FreeFromStage()));
    if (!cell.IsAdEndTimeCheck()) return GameUIController::ShowAlert("shop_ad_time_wait");

    // The row is copied into the callback, so delivery doesn't depend on the cell once this method
    // has returned.
    auto deliver = [row = *cell.Spec()] {
        BeginAdWait(row);
        Utils::ProductBuy(row.pid);
        ReportStoreBuy(row);
    };
    AdManager::WatchFor("buy_" + cell.Spec()->key, deliver);
}

void DialogShop::BuyForGems(const PartProduct& cell) {
    const ShopSpecData& row = *cell.Spec();

    // A draw looks at the bag first, and takes its gems itself.
    if (row.key_name.starts_with("eqDraw")) {
        // Sending a draw through SpendGemsOn as well would charge its price twice.
        ReportStoreBuy(row);
        return Utils::ProductBuy(row.pid);
    }
    // Mate boxes are charged without the question below, and carry their own labels in the
    // analytics.
    if (row.key_name.starts_with("cage")) return SpendGemsOn(row, "Mate_Buy_" + row.key, "Mate_Shop_Buy");

    auto* question = DialogManager::Instance()->GetDialog<DialogCurruncyConsume>(DialogType::DialogCurruncyConsume);
    question->Open();
    // Capturing `row` copies the whole record, not the reference, so the answer may come long
    // after this method has ended. The gems are taken only when the callback runs.
    question->Init([row] { SpendGemsOn(row, "Currency_" + row.key_name, "Currency_Shop_Buy"); },
                   int(row.GetPriceValue()), row.GetReward(), cell.Thumbnail(), ToLocalizedString(row.key_name));
}

void DialogShop::BuyInStore(PartProduct& cell) {
    const ShopSpecData& row = *cell.Spec();
    const ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    // A pack whose id is noted as bought in either timed slot isn't ordered again.
    if (row.id == shop._packPurchaseComplete1 || row.id == shop._packPurchaseComplete2) return;

    // The same callback serves success and failure, so OnEndBuy can't tell the two apart. The cell
    // is tested again inside because it may be gone when the store answers.
    auto tellCell = [cell = Ref<PartProduct>(&cell)] {
        if (cell && cell->OnEndBuy) cell->OnEndBuy();
    };
    IAPController::Order(row.pid, tellCell, /*afterFailure=*/tellCell);
}

void DialogShop::OnClickCage(PartProduct& cell) {
    if (!Utils::NetWorkCheck(/*showDialog=*/true)) return;

    const ShopSpecData& row = *cell.Spec();
    // The box is found through the product's first reward, whose itemIdx is the key of its cage
    // row.
    const CageSpecData& box = *SpecDataController::Instance()->GetCageSpec(Utils::BoxReward(row.item_1).itemIdx);
    _cageDetail->Init(box, Utils::GetThousandCommaText(int64_t(row.GetPriceValue())), cell);
}

void DialogShop::OnCloseDialogReward() {
    // Emptying lastClicked first makes the tutorial advance once per buy. The subscription
    // outlives this call, and later closings find nothing here and return.
    Ref<ImageTutorial> focus = std::exchange(lastClicked, {});
    if (!focus) return;

    // The shop is brought up to date before the tutorial takes its next step.
    UpdateView();
    focus->OnClickNext();
}

// Gives the draw buttons of the reward window their price, text and action from the shop table.
// Rows are numbered from 1, so button 0 belongs to "eqDraw1" and button 2 to "eqDraw3".
void DialogShop::UpdateRewardDialogButtons() {
    constexpr float secondsBetweenDraws = 2;
    const auto& buttons = DialogReward::Get().currencyButtons;

    for (size_t i = 0; i < buttons.size(); ++i) {
        const ShopSpecData& row = *SpecDataController::Instance()->GetShoptSpecData(fmt::format("eqDraw{}", i + 1));
        ButtonCurrency& button = *buttons[i];
        button.minDelay = secondsBetweenDraws;
        // The pid is held by value, because the button keeps this callback after the loop has
        // moved on.
        button.OnEventSubCurrency = [pid = row.pid](ButtonCurrency&) { OnClickEqSummonRepeat(pid); };
        button.UpdateButton(uint64_t(row.GetPriceValue()));
        button.UpdateButtonText(ToLocalizedString("shop_draw", row.reward));
    }

    // Who can pay the largest draw needs no smallest.
    bool canDrawMany = buttons[2]->ButtonState() == ButtonCurrency::State::Enabled;
    // The first and third buttons exclude each other, and the second is left alone. The choice
    // relies on the state the third button has after UpdateButton ran in the loop, so it must stay
    // below it, and the list needs at least three buttons.
    buttons[0]->GetNode().SetActive(!canDrawMany);
    buttons[2]->GetNode().SetActive(canDrawMany);
}
}
