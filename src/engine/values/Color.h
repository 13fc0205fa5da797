#pragma once

#include "engine/values/Color32.h"

namespace engine {

// Red, green, blue and opacity; 1 is full, and larger values are kept.
struct Color {
    float r = 0;
    float g = 0;
    float b = 0;
    float a = 0;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    constexpr Color(Color32 c) : r(c.r / 255.0f), g(c.g / 255.0f), b(c.b / 255.0f), a(c.a / 255.0f) {}
    // Rounded, and held between 0 and 255.
    constexpr operator Color32() const { return {Byte(r), Byte(g), Byte(b), Byte(a)}; }

    static const Color White, Black, Clear, Red, Green, Blue;

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    friend constexpr Color operator+(const Color& a, const Color& b) {
        return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a};
    }
    friend constexpr Color operator-(const Color& a, const Color& b) {
        return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a};
    }
    // Member by member, as a tint works.
    friend constexpr Color operator*(const Color& a, const Color& b) {
        return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
    }
    friend constexpr Color operator*(const Color& a, float b) { return {a.r * b, a.g * b, a.b * b, a.a * b}; }
    friend constexpr bool operator==(const Color& a, const Color& b) = default;

private:
    static constexpr uint8_t Byte(float part) {
        return part > 0 ? part < 1 ? static_cast<uint8_t>(part * 255 + 0.5f) : 255 : 0;
    }
};

inline constexpr Color Color::White{1, 1, 1, 1}, Color::Black{0, 0, 0, 1}, Color::Clear{0, 0, 0, 0},
    Color::Red{1, 0, 0, 1}, Color::Green{0, 1, 0, 1}, Color::Blue{0, 0, 1, 1};

// Equal but for rounding errors; == is exact.
constexpr bool Same(const Color& a, const Color& b) {
    const Color d = a - b;
    return d.r * d.r + d.g * d.g + d.b * d.b + d.a * d.a < 1e-10f;
}
// t is held between 0 and 1.
constexpr Color Lerp(const Color& a, const Color& b, float t) { return a + (b - a) * (t < 0 ? 0 : t > 1 ? 1 : t); }

} // namespace engine
