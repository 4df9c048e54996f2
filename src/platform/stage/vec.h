#pragma once

#include <algorithm>
#include <cmath>

/// A place, or the way from one place to another, in map units; x to the right, y up.
struct Vec2 {
    float x = 0;
    float y = 0;

    constexpr Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
    constexpr Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
    constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    constexpr bool operator==(const Vec2&) const = default;

    constexpr float Squared() const { return x * x + y * y; }
    float Length() const { return std::sqrt(Squared()); }
    /// The same direction with length 1; a length of 0 stays 0.
    Vec2 Unit() const {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vec2{};
    }
};

constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
constexpr float SquaredDistance(Vec2 a, Vec2 b) { return (a - b).Squared(); }

constexpr float Lerp(float from, float to, float share) { return from + (to - from) * std::clamp(share, 0.0f, 1.0f); }
constexpr Vec2 Lerp(Vec2 from, Vec2 to, float share) { return from + (to - from) * std::clamp(share, 0.0f, 1.0f); }

/// A step of at most `reach` toward `to`. The last step lands exactly on it: arrival can be tested with `==`.
inline Vec2 StepToward(Vec2 from, Vec2 to, float reach) {
    const Vec2 way = to - from;
    const float squared = way.Squared();
    if (squared == 0 || (reach >= 0 && squared <= reach * reach)) return to;
    return from + way / std::sqrt(squared) * reach;
}

/// Turns are degrees, counter-clockwise; 0 faces right.
inline constexpr float degreesPerRadian = 57.29577951f;

inline Vec2 Turned(Vec2 v, float degrees) {
    const float sine = std::sin(degrees / degreesPerRadian), cosine = std::cos(degrees / degreesPerRadian);
    return {v.x * cosine - v.y * sine, v.x * sine + v.y * cosine};
}

/// The turn that faces along `way`.
inline float TurnOf(Vec2 way) { return std::atan2(way.y, way.x) * degreesPerRadian; }

/// The shorter way from one turn to another, -180 to 180.
inline float TurnBetween(float from, float to) { return std::remainder(to - from, 360.0f); }

/// A share (clamped to 0..1) of the shorter way round.
inline float LerpTurn(float from, float to, float share) {
    return from + TurnBetween(from, to) * std::clamp(share, 0.0f, 1.0f);
}

/// Whole numbers round half to even: 2.5 is 2 and 3.5 is 4.
inline int Round(float value) { return static_cast<int>(std::nearbyint(value)); }
