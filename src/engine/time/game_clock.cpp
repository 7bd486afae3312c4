/*
 * Clocks nest: a new one becomes current and its destructor restores the one before, so they must
 * end in reverse order.
 */
#include "game_clock.h"

#include <time.h>

namespace Orvane::inline Engine {

GameClock::GameClock(std::optional<DateTime> date) : _date(date), _outer(std::exchange(_current, this)) {}

GameClock::~GameClock() { _current = _outer; }

DateTime GameClock::Date() const {
    if (!_date) return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now());
    // Half a millisecond is added so that the cast rounds: 0.0166 s gives 17, not 16.
    return Moment(*_date) + std::chrono::milliseconds(int64_t(_uncutNow * 1000 + .5));
}

int64_t GameClock::DeviceMilliseconds() const {
    if (_date) return int64_t(_uncutNow * 1000 + .5);
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return int64_t(time.tv_sec) * 1000 + time.tv_nsec / 1'000'000;
}
}
