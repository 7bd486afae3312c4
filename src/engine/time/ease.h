// Easing curves: how a tween gets from its start to its end.
#pragma once

namespace Orvane::inline Engine {

enum class Ease {
    OutQuad,
    Linear,
    InQuad,
    InOutQuad,
    InSine,
    OutSine,
    InOutSine,
    InCubic,
    OutCubic,
    InOutCubic,
    InExpo,
    OutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    OutElastic,
    OutBounce,
};

float Eased(Ease ease, float t);  // 0 gives 0, 1 gives 1; some go beyond both on their way
}
