/*
 * Fills a shop cell from one table row and keeps the wait of a free offer up to date. Init stores
 * the id, and the rest asks Spec, which looks the row up by it and may return null. RefreshUI
 * draws what changes only with the row, while ShowWait runs every frame for the timer and its
 * icons. A press hands the cell itself to DialogShop, which carries on with the purchase.
 */
#include "part_product.h"

#include "analytics/button_log.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_shop.h"
#include "shop/package_purchases.h"
#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(PartProduct)

namespace {
// The number stands larger than the words below it.
std::string ValueTag(float percent, float font) {
    constexpr float larger = 1.2f;
    std::string tag = ToLocalizedString("shop_priceValue", percent);
    // The text is split at the line feed below, so a carriage return would end up inside the size
    // tag.
    std::erase(tag, '\r');

    // Without a line break find gives npos, which min turns into the full length: the whole text
    // is enlarged and the second part is empty. A font of 30 gives a first line of 36.
    size_t lineEnd = std::min(tag.find('\n'), tag.size());
    return fmt::format("<size={}>{}</size>{}", int(font * larger), tag.substr(0, lineEnd), tag.substr(lineEnd));
}
}

void PartProduct::OnCreated() {
    if (_btnBuy) _btnBuy->OnClick([this] { OnClickBuy(); });
    if (_btnDetail) _btnDetail->OnClick([this] { DialogShop::Instance()->OnClickCage(*this); });
    if (_imgThum && !_spriteThum.empty()) _imgThum->SetPicture(_spriteThum);

    // Uses the id set in the template. With 0 it draws nothing, and the cell waits for an owner to
    // call Init.
    Init(_id);
}

void PartProduct::OnEnabled() {
    if (!Spec()) return;

    RefreshVipUI(_id);
    ShowWait();
}

void PartProduct::OnFrame() {
    if (Spec()) ShowWait();
}

void PartProduct::Init(int id) {
    // Stored before the check, because Spec reads it.
    _id = id;
    if (!Spec()) return;

    RefreshUI();
    AddGameEventButton();
}

void PartProduct::AddGameEventButton() {
    if (!_btnBuy) return;

    // Init can run many times on one cell, as the step-up package does for its tabs, so an
    // existing counter is reused and only its product changes.
    auto* counter = _btnBuy->Find<GameEventButton>();
    if (!counter) counter = &_btnBuy->GetNode().Add(MakeComponent<GameEventButton>());
    counter->buttonDesc = "product_" + Spec()->pid;
    counter->category = "shop";
}

const ShopSpecData* PartProduct::Spec() const {
    auto tables = SpecDataController::Instance();
    // Id 0 means no row, and the tables may not exist yet.
    return _id && tables ? tables->GetShoptSpecData(_id) : nullptr;
}

void PartProduct::OnClickBuy() {
    if (Spec()) DialogShop::Instance()->OnClickBuy(*this);
}

void PartProduct::RefreshUI() {
    const ShopSpecData* row = Spec();
    if (!row) return;

    RefreshVipUI(_id);
    if (_txtName) _txtName->SetKey(row->key_name);
    // Virtual: a subclass adds its own price texts here, and they follow every refresh.
    PriceSettings();
    ShowValueTag();

    if (!_txtRewardCnt) return;
    // The function holds copies of the format and the count, so it depends on neither the cell nor
    // the row.
    _txtRewardCnt->SetSource([format = _rewardLocalTextFormat, reward = row->reward] {
        std::string count = Utils::GetThousandCommaText(reward);
        return format.empty() ? count : ToLocalizedString(format, count);
    });
}

void PartProduct::PriceSettings() {
    const ShopSpecData* row = Spec();
    if (!row || !_txtPrice) return;

    if (_goGemIcon) _goGemIcon->SetActive(row->price_type == "gem");
    _txtPrice->Show(*row);
}

void PartProduct::ShowValueTag() {
    std::string key = Spec()->price_per_local_type;
    float percent = Spec()->price_percent;
    bool hasTag = !key.empty() && percent != 0;
    if (_goPricePercent) _goPricePercent->SetActive(hasTag);
    if (!_txtPricePercent) return;
    // Clears what an earlier row may have left in a cell that is used again.
    if (!hasTag) return _txtPricePercent->Set("");

    _txtPricePercent->SetSource([key, percent, font = _txtPricePercent->Style().size] {
        return key == "shop_priceValue" ? ValueTag(percent, font) : ToLocalizedString(key, percent);
    });
}

void PartProduct::RefreshVipUI(int specId) {
    const ShopSpecData* row = SpecDataController::Instance()->GetShoptSpecData(specId);
    // The id is the caller's and may have no row; the badge is optional too.
    if (!_goVip || !row) return;

    int points = Utils::GetVipPointsThatCount(*row);
    _goVip->SetActive(points > 0);
    if (_txtVip) _txtVip->Set("+" + Utils::GetThousandCommaText(points));
}

// --- What is free

DateTime PartProduct::AdEndTime() const {
    // The wait is shared by kind, not kept for each cell: rows of type eq read one end time, and
    // all others read the gem one.
    const ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    return Spec()->product_type == "eq" ? shop.GetAdEqEndTime() : shop.GetAdGemEndTime();
}

bool PartProduct::IsAdEndTimeCheck() const { return AdEndTime() < Timer::Time(); }

bool PartProduct::IsFreeLocked() { return HeroStat().ad_remove < 1; }

int PartProduct::FreeFromStage() { return SpecDataController::GetOptionValue("SEASONPASS_OPEN_STAGE"); }

void PartProduct::ShowWait() {
    // Both callers have checked that there is a row. An ad_timer of 0 means that the product has
    // no wait to show.
    if (!_txtTimer || Spec()->ad_timer == 0) return;

    bool isLocked = IsFreeLocked();
    // The lock outranks the wait: a locked offer shows the lock and its stage even when its time
    // has run out.
    bool isReady = !isLocked && IsAdEndTimeCheck();
    if (_goAdBtnOn) _goAdBtnOn->SetActive(isReady);
    if (_goAdBtnOff) _goAdBtnOff->SetActive(!isReady);
    if (_clockIcon) {
        _clockIcon->GetNode().SetActive(!isReady);
        _clockIcon->SetPicture(isLocked ? "icons/lock" : "icons/clock");
    }

    if (isReady) return _txtTimer->Set(ToLocalizedString("Free"));
    if (isLocked) return _txtTimer->Set(ToLocalizedString("shop_from_stage", FreeFromStage()));

    _txtTimer->Set(ClockUntil(AdEndTime()));
}

// --- Texts

std::string ClockUntil(DateTime end) {
    // Rounds up, so that 0.4 seconds left still reads as one second and not as zero.
    return Utils::GetClockText(std::chrono::ceil<std::chrono::seconds>(end - Timer::Time()) % std::chrono::days(1));
}

void ShowDays(Text& label, std::chrono::seconds length) {
    // Whole division drops a started day: 36 hours give 1, which takes the singular text.
    label.SetSource([days = length / std::chrono::days(1)] {
        return days == 1 ? ToLocalizedString("shop_daily_card_day") : ToLocalizedString("shop_daily_card_days", days);
    });
}

void ShowTimesTheValue(Text& tag, int times) {
    tag.SetSource([times] {
        return fmt::format("<size=40>X{}</size>\n{}", times, ToLocalizedString("google_only_package_price_value"));
    });
}
}
