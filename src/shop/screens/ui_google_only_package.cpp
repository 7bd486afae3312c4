/*
 * Shows or hides a panel of store-only packages by the dates of its first cell's row and by what
 * is bought. It works only when UpdateView is called.
 */
#include "ui_google_only_package.h"

#include "core/dates.h"
#include "core/timer.h"
#include "store_only_cell.h"

namespace Orvane {
COMPONENT(UIGoogleOnlyPackage)

void UIGoogleOnlyPackage::UpdateView() {
    const ShopSpecData* row = cellProducts.empty() ? nullptr : cellProducts.front()->Spec();
    auto start = row ? Utils::TryConvertStringToDateTime(row->start_date) : std::nullopt;
    auto end = row ? Utils::TryConvertStringToDateTime(row->end_date) : std::nullopt;

    DateTime now = Timer::Time();
    // A start date is required, while a missing end leaves the sale open. The end itself is
    // already outside.
    bool isOnSale = start && *start <= now && (!end || now < *end);
    bool isSoldOut = std::ranges::all_of(cellProducts, [](const auto& cell) { return cell->IsBought(); });
    GetNode().SetActive(isOnSale && !isSoldOut);
    // Past this point start has a value, which the date text relies on.
    if (!isOnSale) return;

    for (const auto& cell : cellProducts) cell->UpdateView();
    textDate->Set(end ? fmt::format("{} ~ {} (utc)", Utils::GetMonthAndDayText(*start), Utils::GetMonthAndDayText(*end))
                      : "");
}
}
