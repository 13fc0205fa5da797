/*
 * A vector of three 32-bit integers that converts implicitly from a Vector2Int and to a Vector3,
 * while dropping z takes an explicit cast. Arithmetic works on each component alone. The hash at
 * the end covers the same three fields as ==, so cells can be keys of unordered containers.
 */
#pragma once

#include "engine/values/Vector2Int.h"
#include "engine/values/Vector3.h"

namespace engine {

// A cell of a grid with layers, as tile maps use it.
struct Vector3Int {
    int32_t x = 0;
    int32_t y = 0;
    int32_t z = 0;

    constexpr Vector3Int() = default;
    constexpr Vector3Int(int32_t x, int32_t y, int32_t z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3Int(Vector2Int xy, int32_t z = 0) : x(xy.x), y(xy.y), z(z) {}
    constexpr explicit operator Vector2Int() const { return {x, y}; }
    constexpr operator Vector3() const { return {static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)}; }

    static const Vector3Int Zero;

    constexpr Vector3Int& operator+=(Vector3Int b) { return *this = *this + b; }
    constexpr Vector3Int& operator-=(Vector3Int b) { return *this = *this - b; }

    constexpr Vector3Int operator-() const { return {-x, -y, -z}; }
    friend constexpr Vector3Int operator+(Vector3Int a, Vector3Int b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vector3Int operator-(Vector3Int a, Vector3Int b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vector3Int operator*(Vector3Int a, int32_t b) { return {a.x * b, a.y * b, a.z * b}; }
    friend constexpr bool operator==(Vector3Int a, Vector3Int b) = default;
};

// Defined out here because the type is still incomplete inside its own body.
inline constexpr Vector3Int Vector3Int::Zero{0, 0, 0};

} // namespace engine

template <>
struct std::hash<engine::Vector3Int> {
    size_t operator()(engine::Vector3Int v) const noexcept {
        // With h as the hash of {x, y}, z = 3 gives h * 31 + 3, and z = -1 adds 4294967295.
        return std::hash<engine::Vector2Int>()({v.x, v.y}) * 31 + static_cast<uint32_t>(v.z);
    }
};
