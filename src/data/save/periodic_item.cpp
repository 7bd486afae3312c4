/*
 * Takes units from a counter and gives them back as time passes. Use puts an item that is no
 * longer full on the TimerManager's list, and Enroll does so after loading. RefillNext then picks
 * the item due soonest and lets Add raise it, until it is full and leaves the list.
 */
#include "periodic_item.h"

#include <algorithm>

#include "core/dates.h"
#include "core/timer.h"
#include "core/timer_manager.h"
#include "data/save/dungeons/dungeon_time.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"

namespace Orvane {

int PeriodicItem::Max() const { return SpecDataController::GetOptionValue(key + "_FREE_ENTER_COUNT"); }

double PeriodicItem::Interval() const { return Utils::GetDungeonTime(key + "_TOKEN_INTERVAL_SEC"); }

void PeriodicItem::Init(const std::string& itemKey) {
    key = itemKey;
    count = Max();
    adFreeCount = 1;
}

bool PeriodicItem::Use() { return Use(Timer::Time()); }

bool PeriodicItem::Use(DateTime now) {
    // Must come before the count drops: only a full item starts a new wait. With a limit of 2 and
    // 600 seconds, uses at 12:00 and 12:05 both leave 12:10 as the due time.
    if (IsFull()) SetTarget(now);
    if (count < 1) return false;
    --count;
    adFreeCount = 1;
    TimerManager::AddPeriodicEvents(shared_from_this());
    return true;
}

bool PeriodicItem::Add() {
    if (IsFull()) return false;
    ++count;
    adFreeCount = 1;
    SetTarget(targetTime);
    return true;
}

// One interval after the last unit was due, however late it came.
void PeriodicItem::SetTarget(DateTime last) {
    targetTime = last + std::chrono::milliseconds(ToWhole<int64_t>(Interval() * 1000));
    targetTimeStr = Utils::ConvertDateTimeToString(targetTime);
}

void PeriodicItem::Enroll() {
    // Only the text is saved, so the time is rebuilt from it; an unreadable text makes the unit
    // due now.
    if (!targetTimeStr.empty()) targetTime = Utils::TryConvertStringToDateTime(targetTimeStr).value_or(Timer::Time());
    TimerManager::AddPeriodicEvents(shared_from_this());
}

void TimerManager::AddPeriodicEvents(std::shared_ptr<PeriodicItem> item) {
    auto& items = Instance()->_periodicItems;
    if (!item->IsFull() && !std::ranges::count(items, item)) items.push_back(std::move(item));
}

void TimerManager::RefillNext() {
    auto next = std::ranges::min_element(_periodicItems, {}, &PeriodicItem::targetTime);
    if (next == _periodicItems.end() || Timer::GetRemained((*next)->targetTime) > 0) return;
    // One unit a call: after a long absence the due time is still past, so later calls catch up.
    if (!(*next)->Add() || (*next)->IsFull()) _periodicItems.erase(next);
}
}
