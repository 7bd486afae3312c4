#include "biweekly_event_data_set.h"

#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr std::chrono::days BoostSpan(2);  // an event's last days count double

const BiweeklyEventSpecData* OpenEvent() {
    DateTime now = Timer::Time();
    for (const BiweeklyEventSpecData& row : SpecDataController::Instance()->GetBiweeklyEventSpecs())
        if (Utils::ConvertStringToDateTime(row.event_start) <= now &&
            now < Utils::ConvertStringToDateTime(row.event_end))
            return &row;
    return nullptr;
}

DateTime EndOfOpenEvent() {
    auto* event = OpenEvent();
    return event ? Utils::ConvertStringToDateTime(event->event_end) : DateTime(DateTime::max());
}
}

// --- The pass

void BiweeklyEventPassData::AddPoint(int point, int multiple, eBiweeklyEventPassPointRewardType pointRewardType,
                                     bool isShowPointUI) {
    const BiweeklyEventDataSet& event = PlayerDataController::Instance()->GetBiweeklyEventDataSet();
    if (!Utils::IsBiweeklyEventStageConditionOpen() || !event.IsRunning()) return;

    if (isShowPointUI) GameUIController::UpdateBiWeeklyPoint(pointRewardType, multiple);

    int left = point * multiple * (isBoostMode() ? 2 : 1);
    auto steps = SpecDataController::Instance()->GetBiweeklyEventPassSpecsByEventId(event._eventId);
    for (const BiweeklyEventPassSpecData* step : steps) {
        if (step->id != _step || _step >= std::ssize(steps)) continue;

        int taken = std::clamp(step->point - _obscuredPoint, 0, std::max(0, left));
        left -= taken;
        _obscuredPoint += taken;
        if (_obscuredPoint < step->point) break;

        _obscuredPoint -= step->point;
        ++_step;
    }

    int need = SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT");
    int chestsLeft =
        SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_DAILY_MAX_COUNT") - _chestRewardCount;
    if (left > 0 && _obscuredChestPoint < need * chestsLeft) _obscuredChestPoint += left;

    if (isShowPointUI) GameUIController::UpdateBiWeeklyPoint(pointRewardType, multiple);
    // TODO: the event's OnNeedUpdateUI.
}

bool BiweeklyEventPassData::isBoostMode() { return EndOfOpenEvent() - Timer::Time() < BoostSpan; }

bool BiweeklyEventPassData::CheckChestDueDateValid() const {
    auto due = Utils::TryConvertStringToDateTime(_chestDueDate);
    return due && *due >= Timer::Time();
}

void BiweeklyEventPassData::InitializeChest(bool isInitializePoint) {
    if (isInitializePoint) _obscuredChestPoint = 0;
    _chestRewardCount = 0;

    DateTime midnight(std::chrono::floor<std::chrono::days>(Timer::Time()) + std::chrono::days(1));
    _chestDueDate = Utils::ConvertDateTimeToString(std::min(midnight, EndOfOpenEvent()));
}

// --- The event

void BiweeklyEventDataSet::InitializeData() {
    CheckNowOpenedEvent();
    _curEventThemeType =
        _eventId == int(eBiweeklyThemeType::Firefly) ? eBiweeklyThemeType::Firefly : eBiweeklyThemeType::Stone;
}

bool BiweeklyEventDataSet::CheckNowOpenedEvent() {
    // TODO: end the event that is over and open the one that the calendar names, with its theme.
    return false;
}

int BiweeklyEventDataSet::GetNowOpenedKeyId() {
    auto* event = OpenEvent();
    return event ? event->id : -1;
}

void BiweeklyEventDataSet::AddCurrency(int addAmount) {
    if (!Utils::IsBiweeklyEventStageConditionOpen()) return;

    _obscuredCurrency = Plus(_obscuredCurrency, addAmount);
    _accCurrencyAcquired += addAmount;
    // TODO: raise OnNeedUpdateUI.
}
}
