/*
 * Time falls back to GameClock's date while there is no TimerManager or its clock is not set;
 * TimeString and GetRemained build on it.
 */
#include "timer.h"

#include "dates.h"
#include "timer_manager.h"

namespace Orvane {

DateTime Timer::Time() {
    auto manager = TimerManager::Instance();
    return manager && manager->IsClockSet() ? manager->ServerTime() : GameClock::Get().Date();
}

std::string Timer::TimeString() { return Utils::ConvertDateTimeToString(Time()); }

double Timer::GetRemained(DateTime time) { return std::chrono::duration<double>(GetRemainedSpan(time)).count(); }
}
