// The server's time, UTC: what every timed rule of the game measures with. No setting of this machine moves it.
#pragma once
#include "engine/base/json.h"

namespace Orvane {

struct Timer {
    static DateTime Time();  // until the server has answered, what this machine says
    static std::string TimeString();

    static std::chrono::milliseconds GetRemainedSpan(DateTime time) { return time - Time(); }
    static double GetRemained(DateTime time);  // seconds; below 0 when it has passed
};
}
