// A counter that refills with time, such as the free entries of a side dungeon.
#pragma once
#include "engine/base/json.h"

namespace Orvane {

struct PeriodicItem {
    NullableText key;            // "GOLD_DUNGEON": the options of its limit and its interval begin with it
    int count = 0;               // units there are now
    int adFreeCount = 1;         // entries that an advertisement has paid for
    NullableText targetTimeStr;  // when the next unit is due, "yyyy/MM/dd HH:mm:ss"

    FIELDS(key, count, adFreeCount, targetTimeStr)
};
}
