#pragma once

#include "engine/values/Vector2.h"

namespace engine {

// A rectangle by its lower left corner and its size.
struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    constexpr Rect() = default;
    constexpr Rect(float x, float y, float width, float height) : x(x), y(y), width(width), height(height) {}
    constexpr Rect(Vector2 corner, Vector2 size) : x(corner.x), y(corner.y), width(size.x), height(size.y) {}
    static constexpr Rect Between(Vector2 min, Vector2 max) { return {min, max - min}; }

    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {x + width, y + height}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }

    // True inside of the rectangle and on its left and lower edges.
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    constexpr bool Overlaps(const Rect& b) const {
        return b.x < x + width && x < b.x + b.width && b.y < y + height && y < b.y + b.height;
    }
    friend constexpr bool operator==(const Rect& a, const Rect& b) = default;
};

} // namespace engine
