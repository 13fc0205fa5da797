/*
 * Defines sizes in whole and in real numbers, with arithmetic taken from WholePair and RealPair.
 * Widening to SizeF is implicit, while the way back is a named method because it loses the
 * fraction.
 */
#pragma once

#include "core/types/Pair.h"
#include "engine/values/Vector2Int.h"

namespace engine {
struct Rect;
struct RectInt;
} // namespace engine

namespace Types {

// Point.h includes this header, so points can only be declared here. That is enough for the
// signatures of Combine, but callers need the full types.
struct Point;
struct PointF;

struct Size : WholePair<Size> {
    // The base classes unpack Width first and Height second, so the order must match the
    // constructor.
    int32_t Width = 0;
    int32_t Height = 0;

    constexpr Size() = default;
    constexpr Size(int32_t width, int32_t height) : Width(width), Height(height) {}
    constexpr Size(Vector2Int size) : Size(size.x, size.y) {}
    constexpr operator Vector2Int() const { return {Width, Height}; }

    static const Size Empty;

    // Returns a rectangle of this size at the point.
    RectInt Combine(Point point) const;
    Rect Combine(PointF point) const;

    DESCRIBED(Size);
};

struct SizeF : RealPair<SizeF> {
    float Width = 0;
    float Height = 0;

    constexpr SizeF() = default;
    constexpr SizeF(float width, float height) : Width(width), Height(height) {}
    constexpr SizeF(Size size) : SizeF(static_cast<float>(size.Width), static_cast<float>(size.Height)) {}
    constexpr SizeF(Vector2 size) : SizeF(size.x, size.y) {}
    constexpr operator Vector2() const { return {Width, Height}; }
    // Cuts off fractions instead of rounding: 2.9 by 3.1 becomes 2 by 3.
    Size ToSize() const { return Size::Trancate(*this); }

    static const SizeF Empty;

    Rect Combine(PointF point) const;

    DESCRIBED(SizeF);
};

// These follow the classes because their types must be complete here.
inline constexpr Size Size::Empty;
inline constexpr SizeF SizeF::Empty;

} // namespace Types
