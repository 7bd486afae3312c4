// A gradient: sizes or colours at evenly spaced stops, interpolated between them.
#pragma once
#include <algorithm>
#include <vector>
#include "engine/base/geometry.h"

namespace Orvane::inline Engine {

// `t` from 0 at the first value to 1 at the last one.
template <class T> T SampleGradient(const std::vector<T>& values, float t) {
    float place = std::clamp(t, 0.f, 1.f) * float(values.size() - 1);
    size_t at = size_t(place), next = std::min(at + 1, values.size() - 1);
    return Lerp(values[at], values[next], place - float(at));
}
}
