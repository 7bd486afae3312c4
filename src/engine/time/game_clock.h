// The clocks: the battle's, the player's and the calendar's. Nothing in the game reads the machine's clock itself.
#pragma once
#include "engine/base/json.h"
#include "time_scale.h"

namespace Orvane::inline Engine {

class GameClock {
public:
    // Stepped by hand, the calendar begins at `date` and moves only with the frames. Otherwise it is the machine's.
    explicit GameClock(std::optional<DateTime> date = {});
    ~GameClock();
    GameClock(const GameClock&) = delete;
    static GameClock& Get() { return *_current; }

    double Now() const { return _now; }          // seconds of the battle's clock: pauses and changes its speed
    double RealNow() const { return _realNow; }  // seconds of frames since the start
    float Delta() const { return _delta; }       // of this frame, or of the fixed step that runs now
    float RealDelta() const { return _realDelta; }
    DateTime Date() const;               // UTC
    int64_t DeviceMilliseconds() const;  // goes on while the machine sleeps, and nobody can set it
    bool IsSteppedByHand() const { return _date.has_value(); }

    TimeScale scale;

private:
    friend class GameLoop;
    double _now = 0, _realNow = 0;
    double _uncutNow = 0;  // like _realNow, but a long frame counts in full
    float _delta = 0, _realDelta = 0;
    std::optional<DateTime> _date;
    GameClock* _outer;
    static inline GameClock* _current = nullptr;
};
}
