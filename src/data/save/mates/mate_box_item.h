// A box with a mate in it. It is purified in a slot, for as long as its countdown runs, and then opened.
#pragma once
#include "engine/base/json.h"

namespace Orvane {

enum class CountDownState { NONE, WAIT, UPDATE, EXPIRE };

struct CountDownItem {
    CountDownState State() const;  // not started, running or over

    bool countDownStarted = false;
    int id = 0;                             // row of the table
    NullableText targetDateTimeString;      // its end, "yyyy/MM/dd HH:mm:ss"; empty until it is started
    NullableText lastAccleratedTimeString;  // from when on an advertisement may shorten it again

    FIELDS(countDownStarted, id, targetDateTimeString, lastAccleratedTimeString)
};

struct MateBoxItem : CountDownItem {
    int slotIndex = 0;  // 1 or 2; 0: not in a slot

    FIELDS_OF(CountDownItem, slotIndex)
};
}
