#pragma once

#include "engine/values/Vector2.h"

namespace engine {

// x to the right, y up, z away from the viewer.
struct Vector3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 xy, float z = 0) : x(xy.x), y(xy.y), z(z) {}
    static constexpr Vector3 All(float value) { return {value, value, value}; }
    constexpr explicit operator Vector2() const { return {x, y}; }

    static const Vector3 Zero, One, Up, Down, Left, Right, Forward, Back;

    constexpr float LengthSquared() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(LengthSquared()); }
    // Returns a vector of length 1, or zero if this one is too short to have a direction.
    Vector3 Normalized() const {
        const float length = Length();
        return length > 1e-5f ? *this / length : Vector3();
    }

    constexpr Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    constexpr Vector3& operator-=(Vector3 b) { return *this = *this - b; }
    constexpr Vector3& operator*=(float b) { return *this = *this * b; }
    constexpr Vector3& operator/=(float b) { return *this = *this / b; }

    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    friend constexpr Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    // Component-wise.
    friend constexpr Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend constexpr Vector3 operator/(Vector3 a, Vector3 b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }
    friend constexpr Vector3 operator*(Vector3 a, float b) { return {a.x * b, a.y * b, a.z * b}; }
    friend constexpr Vector3 operator*(float a, Vector3 b) { return b * a; }
    friend constexpr Vector3 operator/(Vector3 a, float b) { return {a.x / b, a.y / b, a.z / b}; }
    friend constexpr bool operator==(Vector3 a, Vector3 b) = default;
};

inline constexpr Vector3 Vector3::Zero{0, 0, 0}, Vector3::One{1, 1, 1}, Vector3::Up{0, 1, 0}, Vector3::Down{0, -1, 0},
    Vector3::Left{-1, 0, 0}, Vector3::Right{1, 0, 0}, Vector3::Forward{0, 0, 1}, Vector3::Back{0, 0, -1};

constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }
// True if equal apart from rounding errors; == is exact.
constexpr bool Same(Vector3 a, Vector3 b) { return (a - b).LengthSquared() < 1e-10f; }
// Interpolates linearly. t is limited to 0 to 1.
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * (t < 0 ? 0 : t > 1 ? 1 : t); }
// Moves a towards b, but by no more than step.
Vector3 MoveTowards(Vector3 a, Vector3 b, float step);
// The angle between both, from 0 to 180 degrees.
float Angle(Vector3 a, Vector3 b);
// Projects a onto the plane with this normal.
Vector3 ProjectOnPlane(Vector3 a, Vector3 normal);

} // namespace engine
