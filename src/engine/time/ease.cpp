/*
 * Maps progress from 0 to 1 onto eased progress. Eased picks one base curve and one of three
 * wrappers: In plays it as written, Out turns it round, InOut joins both at half size. This works
 * because the curves run from 0 to 1.
 */
#include "ease.h"

#include <cmath>
#include <numbers>

namespace Orvane::inline Engine {
namespace {
constexpr float HalfTurn = std::numbers::pi_v<float>;

// Each curve as it starts slowly; played backwards it ends slowly.
float Quad(float t) { return t * t; }

float Cubic(float t) { return t * t * t; }

float Sine(float t) { return 1 - std::cos(t * HalfTurn / 2); }

// At 0 the power would still be 2^-10, about 0.001, so the start is pinned to exactly 0.
float Expo(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }

float Circ(float t) { return 1 - std::sqrt(1 - t * t); }

// Negative until t is about 0.63, with its lowest point near -0.1 at t = 0.42.
float Back(float t) { return t * t * (2.70158f * t - 1.70158f); }

float Elastic(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)) * std::cos((1 - t) * HalfTurn * 20 / 3); }

// Measured back from the end, each hop is a parabola of equal steepness; `middle` is its centre,
// `floor` its lift. At t = 0 the last hop gives 1 - 0.015625 - 0.984375 = 0.
float Bounce(float t) {
    float from = 1 - t, height = 7.5625f;
    if (from < 1 / 2.75f) return 1 - height * from * from;
    float middle = from < 2 / 2.75f ? 1.5f : from < 2.5f / 2.75f ? 2.25f : 2.625f;
    float floor = from < 2 / 2.75f ? .75f : from < 2.5f / 2.75f ? .9375f : .984375f;
    from -= middle / 2.75f;
    return 1 - height * from * from - floor;
}

using Easing = float (*)(float);

float In(Easing curve, float t) { return curve(t); }

float Out(Easing curve, float t) { return 1 - curve(1 - t); }

// The halves meet at 0.5: Quad gives 0.125 at t = 0.25 and 0.875 at 0.75.
float InOut(Easing curve, float t) { return t < .5f ? curve(2 * t) / 2 : 1 - curve(2 - 2 * t) / 2; }
}

float Eased(Ease ease, float t) {
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::InQuad:
            return In(Quad, t);
        case Ease::OutQuad:
            return Out(Quad, t);
        case Ease::InOutQuad:
            return InOut(Quad, t);
        case Ease::InSine:
            return In(Sine, t);
        case Ease::OutSine:
            return Out(Sine, t);
        case Ease::InOutSine:
            return InOut(Sine, t);
        case Ease::InCubic:
            return In(Cubic, t);
        case Ease::OutCubic:
            return Out(Cubic, t);
        case Ease::InOutCubic:
            return InOut(Cubic, t);
        case Ease::InExpo:
            return In(Expo, t);
        case Ease::OutExpo:
            return Out(Expo, t);
        case Ease::InCirc:
            return In(Circ, t);
        case Ease::OutCirc:
            return Out(Circ, t);
        case Ease::InOutCirc:
            return InOut(Circ, t);
        case Ease::InBack:
            return In(Back, t);
        case Ease::OutBack:
            return Out(Back, t);
        case Ease::InOutBack:
            return InOut(Back, t);
        case Ease::OutElastic:
            return Out(Elastic, t);
        case Ease::OutBounce:
            return Out(Bounce, t);
    }
    return t;
}
}
