#pragma once

#include <cmath>

namespace engine {

// A point, size or direction in the plane.
struct Vector2 {
    float x = 0;
    float y = 0;

    constexpr Vector2() = default;
    constexpr Vector2(float x, float y) : x(x), y(y) {}
    static constexpr Vector2 All(float value) { return {value, value}; }

    static const Vector2 Zero, One, Up, Down, Left, Right;

    constexpr float LengthSquared() const { return x * x + y * y; }
    float Length() const { return std::sqrt(LengthSquared()); }
    // Returns a vector of length 1, or zero if this one is too short to have a direction.
    Vector2 Normalized() const {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vector2();
    }

    constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    constexpr Vector2& operator*=(float b) { return *this = *this * b; }
    constexpr Vector2& operator/=(float b) { return *this = *this / b; }

    constexpr Vector2 operator-() const { return {-x, -y}; }
    friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    // Component-wise.
    friend constexpr Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr Vector2 operator/(Vector2 a, Vector2 b) { return {a.x / b.x, a.y / b.y}; }
    friend constexpr Vector2 operator*(Vector2 a, float b) { return {a.x * b, a.y * b}; }
    friend constexpr Vector2 operator*(float a, Vector2 b) { return b * a; }
    friend constexpr Vector2 operator/(Vector2 a, float b) { return {a.x / b, a.y / b}; }
    friend constexpr bool operator==(Vector2 a, Vector2 b) = default;
};

inline constexpr Vector2 Vector2::Zero{0, 0}, Vector2::One{1, 1}, Vector2::Up{0, 1}, Vector2::Down{0, -1},
    Vector2::Left{-1, 0}, Vector2::Right{1, 0};

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
inline float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
// True if equal apart from rounding errors; == is exact.
constexpr bool Same(Vector2 a, Vector2 b) { return (a - b).LengthSquared() < 1e-10f; }
// Interpolates linearly. t is limited to 0 to 1.
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * (t < 0 ? 0 : t > 1 ? 1 : t); }
// Moves a towards b, but by no more than step.
Vector2 MoveTowards(Vector2 a, Vector2 b, float step);
// The angle between both, from 0 to 180 degrees.
float Angle(Vector2 a, Vector2 b);
// The angle from a to b, from -180 to 180 degrees, counter-clockwise.
float SignedAngle(Vector2 a, Vector2 b);

} // namespace engine
