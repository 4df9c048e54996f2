#pragma once

#include <cstdint>

/// Red, green, blue and alpha from 0 to 1.
struct Colour {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    constexpr bool operator==(const Colour&) const = default;
    constexpr Colour operator*(const Colour& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Colour Alpha(float alpha) const { return {r, g, b, alpha}; }

    /// 0xRRGGBB
    static constexpr Colour Hex(uint32_t rgb, float alpha = 1) {
        return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
                static_cast<float>(rgb & 255) / 255, alpha};
    }
};

constexpr Colour Mix(const Colour& a, const Colour& b, float share) {
    return {a.r + (b.r - a.r) * share, a.g + (b.g - a.g) * share, a.b + (b.b - a.b) * share, a.a + (b.a - a.a) * share};
}
