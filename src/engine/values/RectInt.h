#pragma once

#include "engine/values/Rect.h"
#include "engine/values/Vector2Int.h"

namespace engine {

// A range of cells by its lower left one and its size.
struct RectInt {
    int32_t x = 0;
    int32_t y = 0;
    int32_t width = 0;
    int32_t height = 0;

    constexpr RectInt() = default;
    constexpr RectInt(int32_t x, int32_t y, int32_t width, int32_t height) : x(x), y(y), width(width), height(height) {}
    constexpr operator Rect() const { return {Vector2(Min()), Vector2(Vector2Int(width, height))}; }

    constexpr Vector2Int Min() const { return {x, y}; }
    // The corner beyond the last cell.
    constexpr Vector2Int Max() const { return {x + width, y + height}; }
    constexpr bool Contains(Vector2Int cell) const {
        return cell.x >= x && cell.y >= y && cell.x < x + width && cell.y < y + height;
    }
    friend constexpr bool operator==(const RectInt& a, const RectInt& b) = default;
};

} // namespace engine
