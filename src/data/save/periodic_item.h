// A counter that refills with time, such as the free entries of a side dungeon. The TimerManager adds a unit when it is
// due.
#pragma once
#include <memory>

#include "engine/base/json.h"

namespace Orvane {

struct PeriodicItem : std::enable_shared_from_this<PeriodicItem> {
    NullableText key;            // "GOLD_DUNGEON": the options of its limit and its interval begin with it
    int count = 0;               // units there are now
    int adFreeCount = 1;         // entries that an advertisement has paid for
    NullableText targetTimeStr;  // when the next unit is due, "yyyy/MM/dd HH:mm:ss"
    DateTime targetTime;

    void Init(const std::string& itemKey);  // and full
    bool Use();                             // false: there is none
    bool Use(DateTime now);
    bool Add();     // false: it is full
    void Enroll();  // after loading: it goes on refilling

    int Max() const;
    double Interval() const;  // seconds
    bool IsFull() const { return count >= Max(); }

    FIELDS(key, count, adFreeCount, targetTimeStr)

private:
    void SetTarget(DateTime last);
};
}
