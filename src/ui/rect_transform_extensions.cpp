#include "rect_transform_extensions.h"

namespace Orvane::RectTransformExtensions {
namespace {
float LowInset(Node& rect, Axis axis) {
    const Placement& place = rect.GetBox().Placed();
    return place.at[axis] - place.size[axis] * place.pivot[axis];
}

float HighInset(Node& rect, Axis axis) { return -LowInset(rect, axis) - rect.GetBox().Placed().size[axis]; }

void SetInsets(Node& rect, Axis axis, float low, float high) {
    rect.EditPlacement([&](Placement& place) {
        place.size[axis] = -low - high;
        place.at[axis] = low + place.size[axis] * place.pivot[axis];
    });
}
}

float GetLeft(Node& rect) { return LowInset(rect, Axis::X); }

float GetRight(Node& rect) { return HighInset(rect, Axis::X); }

float GetTop(Node& rect) { return HighInset(rect, Axis::Y); }

float GetBottom(Node& rect) { return LowInset(rect, Axis::Y); }

void SetLeft(Node& rect, float inset) { SetInsets(rect, Axis::X, inset, GetRight(rect)); }

void SetRight(Node& rect, float inset) { SetInsets(rect, Axis::X, GetLeft(rect), inset); }

void SetTop(Node& rect, float inset) { SetInsets(rect, Axis::Y, GetBottom(rect), inset); }

void SetBottom(Node& rect, float inset) { SetInsets(rect, Axis::Y, inset, GetTop(rect)); }
}
