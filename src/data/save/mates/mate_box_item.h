// A box with mates in it. It is purified in a slot, for as long as its countdown runs, and then opened.
#pragma once
#include "engine/base/json.h"
#include "engine/time/event.h"

namespace Orvane {

struct CageSpecData;

enum class CountDownState { NONE, WAIT, UPDATE, EXPIRE };

struct CountDownItem {
    CountDownState State() const;  // not started, running or over
    DateTime TargetDateTime() const;
    std::chrono::milliseconds RemainedTime() const;  // below 0 when it is over
    std::chrono::milliseconds RemainedTimeForAcclerate() const;
    bool CanWatchAd() const { return RemainedTimeForAcclerate().count() < 0; }

    bool countDownStarted = false;
    int id = 0;                             // row of the table
    NullableText targetDateTimeString;      // its end, "yyyy/MM/dd HH:mm:ss"; empty until it is started
    NullableText lastAccleratedTimeString;  // from when on an advertisement may shorten it again

    FIELDS(countDownStarted, id, targetDateTimeString, lastAccleratedTimeString)
};

struct MateBoxItem : CountDownItem {
    static constexpr int TutorialId = 9999;  // the first box of all
    static constexpr const char* Grade[] = {"", "C", "B", "A", "S", "SS", "SSS"};

    void StartPurifty(int slot);
    void AccleratePurify();  // for an advertisement
    void ImmediatePurify();
    uint64_t GetPrice() const;  // gems for the rest of its time

    void CheckState();
    Event<> OnStateChanged;  // since the last check
    bool IsNew = false;      // it has been started, and its slot has not shown that yet

    const CageSpecData& CageSpec() const;
    std::chrono::seconds PurificationTime() const;
    std::string Name() const;
    std::string Desc() const;
    std::string GradeRange() const;  // of its mates: "C~S"
    std::string TotalTime() const;   // of its purification: "30M"

    int slotIndex = 0;  // 1 or 2; 0: not in a slot

    FIELDS_OF(CountDownItem, slotIndex)

private:
    CountDownState last = CountDownState::NONE;
};
}
