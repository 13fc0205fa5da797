/*
 * Provides whole-number grid coordinates with exact arithmetic and comparison, an implicit
 * conversion to Vector2, and a hash so that cells can be keys in hashed containers.
 */
#pragma once

#include "engine/values/Vector2.h"

#include <cstdint>
#include <functional>

namespace engine {

// A cell of a grid.
struct Vector2Int {
    int32_t x = 0;
    int32_t y = 0;

    constexpr Vector2Int() = default;
    constexpr Vector2Int(int32_t x, int32_t y) : x(x), y(y) {}
    // Exact for coordinates up to 2^24 in size; beyond that, float can round to a neighbouring
    // cell.
    constexpr operator Vector2() const { return {static_cast<float>(x), static_cast<float>(y)}; }

    static const Vector2Int Zero, One, Up, Down, Left, Right;

    constexpr Vector2Int& operator+=(Vector2Int b) { return *this = *this + b; }
    constexpr Vector2Int& operator-=(Vector2Int b) { return *this = *this - b; }

    constexpr Vector2Int operator-() const { return {-x, -y}; }
    friend constexpr Vector2Int operator+(Vector2Int a, Vector2Int b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vector2Int operator-(Vector2Int a, Vector2Int b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vector2Int operator*(Vector2Int a, int32_t b) { return {a.x * b, a.y * b}; }
    friend constexpr bool operator==(Vector2Int a, Vector2Int b) = default;
};

// Defined out here because the type is still incomplete inside its own body.
inline constexpr Vector2Int Vector2Int::Zero{0, 0}, Vector2Int::One{1, 1}, Vector2Int::Up{0, 1},
    Vector2Int::Down{0, -1}, Vector2Int::Left{-1, 0}, Vector2Int::Right{1, 0};

} // namespace engine

template <>
struct std::hash<engine::Vector2Int> {
    size_t operator()(engine::Vector2Int v) const noexcept {
        // Puts x into the upper and y into the lower 32 bits. Without the cast to unsigned, a
        // negative y would extend its sign over the half of x. (1, -1) gives 0x1FFFFFFFF.
        return static_cast<size_t>(static_cast<uint32_t>(v.x)) << 32 | static_cast<uint32_t>(v.y);
    }
};
