// The event's shop: what was bought today, and when its gifts come again.
#include "biweekly_event_data_set.h"
#include "core/dates.h"
#include "core/timer.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"

namespace Orvane {
namespace {
// The rows are looked up anew on each call, by the event that the player's data names then, so
// they can differ from the cells that InitializeShopItemList made earlier.
auto OfferRows() {
    return SpecDataController::Instance()->GetBiweeklyEventShopSpecsByEventId(
        BiweeklyEventDataSet::OfPlayer()._eventId);
}

// A text that is no date gives a span of zero.
std::chrono::milliseconds SpanUntil(std::string_view date) {
    auto moment = Utils::TryConvertStringToDateTime(date);
    return moment ? Timer::GetRemainedSpan(*moment) : std::chrono::milliseconds();
}
}

// Both steps belong together: a new due date over the old cells would carry one day's buy counts
// into the next.
void BiweeklyEventShopData::InitializeShop() {
    InitializeShopDueDate();
    InitializeShopItemList();
}

void BiweeklyEventShopData::InitializeShopDueDate() { _shopDueDate = BiweeklyEventDataSet::OfPlayer().EndOfDay(); }

void BiweeklyEventShopData::InitializeShopItemList() {
    // The list gives up its share in the old cells here, so a pointer from GetShopCellById must
    // not be kept across this call.
    _shopItemList.clear();
    for (const BiweeklyEventShopSpecData* row : OfferRows()) {
        auto cell = std::make_shared<BiweeklyEventShopCellData>(row->id);
        cell->_adEndTime = "";
        _shopItemList.push_back(cell);
    }
    if (_shopItemList.empty()) LogError("There's empty spec data for InitializeShopItemList().");
}

// Any other day is over, also one that a wrong clock has begun.
bool BiweeklyEventShopData::CheckShopDueDateValid() const {
    return _shopDueDate == BiweeklyEventDataSet::OfPlayer().EndOfDay();
}

std::chrono::milliseconds BiweeklyEventShopData::GetShopLeftTimeToEnd() const { return SpanUntil(_shopDueDate); }

BiweeklyEventShopCellData* BiweeklyEventShopData::GetShopCellById(int id) const {
    auto cell = std::ranges::find(_shopItemList, id, &BiweeklyEventShopCellData::_id);
    return cell == _shopItemList.end() ? nullptr : cell->get();
}

void BiweeklyEventShopData::AddShopCellBuyCount(int id, int countToAdd) {
    if (auto* cell = GetShopCellById(id)) cell->_buyCount += countToAdd;
}

// The wait counts from now and replaces the former one: 600 at 12:00:00 stores the text of
// 12:10:00, whatever was left before.
void BiweeklyEventShopData::ResetItemAdTime(int id, int addTime) {
    if (auto* cell = GetShopCellById(id))
        cell->_adEndTime = Utils::ConvertDateTimeToString(Timer::Time() + std::chrono::seconds(addTime));
}

std::chrono::milliseconds BiweeklyEventShopData::GetAdLeftTime(int id) const {
    auto* cell = GetShopCellById(id);
    return cell ? SpanUntil(cell->_adEndTime) : std::chrono::milliseconds();
}

bool BiweeklyEventShopData::IsExistBuyableAdCell() const {
    return std::ranges::any_of(OfferRows(), [this](const BiweeklyEventShopSpecData* offer) {
        auto* product = SpecDataController::Instance()->GetShoptSpecData(offer->shop_id);
        auto* cell = GetShopCellById(offer->id);
        // This comes first because the lines below read the cell, and a row may have none.
        if (!cell || !product || product->price_type != "ad") return false;
        if (!CheckShopDueDateValid()) return true;  // yesterday's counts go as soon as somebody looks

        // A limit of 0 means no limit. With a limit of 2, a count of 1 still passes and a count of
        // 2 does not.
        return IsAdEndTime(offer->id) && (offer->limit_count == 0 || cell->_buyCount < offer->limit_count);
    });
}
}
