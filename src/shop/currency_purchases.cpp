/*
 * Turns a shop row into a reward, pays it into the save and hands what was paid to a reward
 * display.
 */
#include "currency_purchases.h"

#include "core/texts.h"
#include "data/save/events/biweekly_pass_points.h"
#include "package_purchases.h"
#include "rewards/reward_payments.h"
#include "ui/game_ui_controller.h"

namespace Orvane::Utils {
namespace {
RewardDatas PayCurrency(eItemType type, const ShopSpecData& row) {
    RewardData reward{.itemType = type, .cnt = row.reward};
    return RewardPayments(reward, row.key, "Shop");
}

void CurrencyBuy(eItemType type, const ShopSpecData& row) {
    // PayCurrency runs as an argument, so the currency is in the save before the dialog is asked
    // to show it.
    GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString(row.key_name), "", PayCurrency(type, row));
}
}

void GemBuy(const ShopSpecData& row) {
    ShowPurchase(row, eRewardDialogType::Shop, row.key_name, PayCurrency(eItemType::Jewel, row));
}

void GoldBuy(const ShopSpecData& row) { CurrencyBuy(eItemType::Gold, row); }

void ScrollBuy(const ShopSpecData& row) { CurrencyBuy(eItemType::EnhanceScroll, row); }

void AbilityStoneBuy(const ShopSpecData& row) { CurrencyBuy(eItemType::AbilityPoint, row); }

void RelicStoneBuy(const ShopSpecData& row) { CurrencyBuy(eItemType::Stone, row); }

// The row's key_name does double duty here: it names the item type to pay and is the text key of
// the dialog's title.
void KeyBuy(const ShopSpecData& row) { CurrencyBuy(GetStringToItemType(row.key_name), row); }

void MateBuy(const ShopSpecData& row) {
    // One equal entry for each box: with item_cnt_1 = 10 the list holds ten, and the pass below
    // counts ten as well.
    MateBoxOpen(RewardDatas(row.item_cnt_1, BoxReward(row.item_1)));
    TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::MateCageOpen, row.item_cnt_1);
}
}
