// Points, rectangles, placements and colours. x grows to the right, y upwards; angles are degrees, counter-clockwise.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <optional>
#include <string>
#include <string_view>

namespace Orvane::inline Engine {

enum class Axis { X, Y };
constexpr float DegreesPerRadian = 57.29578f;

struct Vec2 {
    float x = 0, y = 0;

    constexpr float& operator[](Axis axis) { return axis == Axis::X ? x : y; }
    constexpr float operator[](Axis axis) const { return axis == Axis::X ? x : y; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    constexpr Vec2& operator*=(float k) { return *this = *this * k; }
    constexpr bool operator==(const Vec2&) const = default;

    constexpr float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    float Angle() const { return std::atan2(y, x) * DegreesPerRadian; }
    // Of length 1; a vector too short to have a direction becomes zero.
    Vec2 Normalized() const {
        float length = Length();
        return length > 1e-5f ? *this / length : Vec2{};
    }
    Vec2 AtMost(float length) const { return Length() > length ? Normalized() * length : *this; }
    Vec2 Rotated(float degrees) const {
        float sine = std::sin(degrees / DegreesPerRadian), cosine = std::cos(degrees / DegreesPerRadian);
        return {x * cosine - y * sine, x * sine + y * cosine};
    }
};
constexpr Vec2 operator*(float k, Vec2 v) { return v * k; }
constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Distance(Vec2 a, Vec2 b) { return (b - a).Length(); }

struct Rect {
    float x = 0, y = 0, w = 0, h = 0;  // x, y: lower left corner

    static constexpr Rect Around(Vec2 centre, Vec2 size) {
        return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
    }
    constexpr bool operator==(const Rect&) const = default;
    constexpr float Right() const { return x + w; }
    constexpr float Top() const { return y + h; }
    constexpr Vec2 Centre() const { return {x + w / 2, y + h / 2}; }
    constexpr Vec2 Size() const { return {w, h}; }
    constexpr bool IsEmpty() const { return !(w > 0 && h > 0); }
    constexpr bool Holds(Vec2 p) const { return p.x >= x && p.x < x + w && p.y >= y && p.y < y + h; }
    constexpr bool Holds(const Rect& o) const {
        return o.x >= x && o.y >= y && o.Right() <= Right() && o.Top() <= Top();
    }
    constexpr bool Meets(const Rect& o) const { return x < o.Right() && o.x < Right() && y < o.Top() && o.y < Top(); }
    // The part that both have; without one its width or height is 0.
    constexpr Rect Cut(const Rect& o) const {
        float left = std::max(x, o.x), low = std::max(y, o.y);
        return {left, low, std::max(0.f, std::min(Right(), o.Right()) - left),
                std::max(0.f, std::min(Top(), o.Top()) - low)};
    }
};

// Where something lies in its parent: moved, turned, scaled, mirrored. `parent * child` places the child's points.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1;  // the columns (a, b) and (c, d) are where the axes go
    float x = 0, y = 0;

    static Affine Of(Vec2 at, float degrees = 0, Vec2 scale = {1, 1}) {
        if (degrees == 0) return {scale.x, 0, 0, scale.y, at.x, at.y};
        Vec2 turned = Vec2{1, 0}.Rotated(degrees);
        return {turned.x * scale.x, turned.y * scale.x, -turned.y * scale.y, turned.x * scale.y, at.x, at.y};
    }
    constexpr bool operator==(const Affine&) const = default;
    constexpr Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    constexpr Affine operator*(const Affine& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b,     a * o.c + c * o.d,
                b * o.c + d * o.d, a * o.x + c * o.y + x, b * o.x + d * o.y + y};
    }
    constexpr bool IsTurned() const { return b != 0 || c != 0; }
    constexpr bool IsFlat() const { return a * d == b * c; }  // scaled to nothing
    // What is scaled to nothing has no way back: all its points then count as its origin.
    constexpr Affine Inverse() const {
        if (IsFlat()) return {0, 0, 0, 0, 0, 0};
        float area = a * d - b * c;
        return {d / area, -b / area, -c / area, a / area, (c * y - d * x) / area, (b * x - a * y) / area};
    }
    // The smallest upright rectangle around the placed one.
    constexpr Rect Bounds(const Rect& r) const {
        float w = std::abs(a) * r.w + std::abs(c) * r.h, h = std::abs(b) * r.w + std::abs(d) * r.h;
        return Rect::Around(*this * r.Centre(), {w, h});
    }
};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr Color operator+(Color o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    constexpr Color operator-(Color o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color operator*(float k) const { return {r * k, g * k, b * k, a * k}; }
    constexpr bool operator==(const Color&) const = default;
};
constexpr Color White{1, 1, 1, 1}, Transparent{0, 0, 0, 0};

// From an interval's start to its end; t is not cut to 0…1, so that eases may overshoot.
template <class T> constexpr T Lerp(const T& from, const T& to, float t) { return from + (to - from) * t; }

// "#rrggbb", "#rrggbbaa" or one of a few names, with or without quotation marks; none for anything else.
std::optional<Color> ParseColor(std::string_view text);
std::string ToText(Color color);  // "#rrggbb", with alpha only where it is not 1
}
