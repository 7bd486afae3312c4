// How many frames are played before the next picture. A machine that draws few pictures plays as many frames as any
// other: in longer ones, arrows would fly past their enemies.
#pragma once
#include <algorithm>
#include <cmath>
#include "game_loop.h"

namespace Orvane::inline Engine {

class FrameCount {
public:
    // For so many seconds since the last picture's frames, which have taken `played` seconds of them.
    int For(double passed, double played) {
        // One long picture is a hiccup, or a pause: nobody wants to see it made up for.
        double longest = 2 * std::max(_usual, GameLoop::FrameLength);
        _usual = std::max(std::min(passed, longest), slowFall * _usual);
        // Half of the time is for drawing. Else a machine that is slow at both would fall behind more and more.
        double affordable = _last * passed / 2 / played;
        double due = passed > longest ? 1 : std::min(passed / GameLoop::FrameLength, affordable);
        return _last = std::max(1, int(std::lround(due)));
    }

private:
    static constexpr double slowFall = .9;  // on a busy machine, long pictures come between short ones

    double _usual = 0;  // seconds between pictures
    int _last = 1;
};
}
