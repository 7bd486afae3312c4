// Keeps one clip from drowning the rest: the more often it has just been heard, the softer it comes. However fast it
// is asked for, all of it together is about as loud as two a second.
#pragma once
#include <cmath>
#include <limits>
#include <optional>

namespace Orvane::inline Engine {

class RepeatDamper {
public:
    // The volume for a start at this moment, in seconds. None: it is left out.
    std::optional<float> Start(double now) {
        const double passed = now - _started;
        if (passed < ShortestPause) return {};

        _started = now;
        _heard = _heard * std::exp(-passed / Memory) + 1;
        return float(1 / std::sqrt(_heard));
    }

private:
    static constexpr double ShortestPause = 0.06;  // a blow that hits twenty is heard once; faster ones would buzz
    static constexpr double Memory = 0.5;          // seconds

    double _started = -std::numeric_limits<double>::infinity();
    double _heard = 0;  // how many starts are still in the ear
};
}
