/*
 * Holds four floats with arithmetic on each component, built from two to four numbers or from a
 * Vector3; components left out are 0. Narrowing to Vector3 or Vector2 must be written as a cast,
 * since it loses values. The comparison with tolerance rests on LengthSquared().
 */
#pragma once

#include "engine/values/Vector3.h"

namespace engine {

// Four numbers, mostly for shaders.
struct Vector4 {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    constexpr Vector4() = default;
    constexpr Vector4(float x, float y, float z = 0, float w = 0) : x(x), y(y), z(z), w(w) {}
    constexpr Vector4(Vector3 xyz, float w = 0) : x(xyz.x), y(xyz.y), z(xyz.z), w(w) {}
    constexpr explicit operator Vector3() const { return {x, y, z}; }
    constexpr explicit operator Vector2() const { return {x, y}; }

    // Same() compares this with 1e-10: a gap of 0.000005 in one component gives 2.5e-11 and
    // passes, 0.00002 gives 4e-10 and fails.
    constexpr float LengthSquared() const { return x * x + y * y + z * z + w * w; }
    float Length() const { return std::sqrt(LengthSquared()); }

    friend constexpr Vector4 operator+(Vector4 a, Vector4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
    friend constexpr Vector4 operator-(Vector4 a, Vector4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
    friend constexpr Vector4 operator*(Vector4 a, float b) { return {a.x * b, a.y * b, a.z * b, a.w * b}; }
    friend constexpr Vector4 operator/(Vector4 a, float b) { return {a.x / b, a.y / b, a.z / b, a.w / b}; }
    friend constexpr bool operator==(Vector4 a, Vector4 b) = default;
};

// True if equal apart from rounding errors; == is exact.
constexpr bool Same(Vector4 a, Vector4 b) { return (a - b).LengthSquared() < 1e-10f; }
// Interpolates linearly. t is limited to 0 to 1.
constexpr Vector4 Lerp(Vector4 a, Vector4 b, float t) { return a + (b - a) * (t < 0 ? 0 : t > 1 ? 1 : t); }

} // namespace engine
