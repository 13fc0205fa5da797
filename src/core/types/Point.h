/*
 * Defines points in whole and in real numbers, with arithmetic taken from WholePair and RealPair.
 * Engine vectors and the wider point type convert implicitly, so points can be passed directly to
 * engine calls. Conversions that change the meaning, from a size or a packed number, must be
 * written out.
 */
#pragma once

#include "core/types/Size.h"

namespace Types {

struct Point : WholePair<Point> {
    // X must stay before Y: the base classes unpack the fields in this order and pass them to the
    // constructor in the same order.
    int32_t X = 0;
    int32_t Y = 0;

    constexpr Point() = default;
    constexpr Point(int32_t x, int32_t y) : X(x), Y(y) {}
    constexpr explicit Point(Size sz) : Point(sz.Width, sz.Height) {}
    // Unpacks two 16-bit numbers, with x in the lower half.
    constexpr explicit Point(int32_t dw) : Point(dw & 0xFFFF, static_cast<int32_t>(static_cast<uint32_t>(dw) >> 16)) {}
    constexpr Point(Vector2Int point) : Point(point.x, point.y) {}
    constexpr operator Vector2Int() const { return {X, Y}; }

    static const Point Empty;

    // Changes this point itself, whereas the operators return a new one.
    void Offset(Point p) { *this = *this + p; }
    void Offset(int32_t dx, int32_t dy) { Offset({dx, dy}); }
    // Returns a rectangle of this size whose origin is this point.
    RectInt Combine(Size size) const;
    Rect Combine(SizeF size) const;

    DESCRIBED(Point);
};

struct PointF : RealPair<PointF> {
    float X = 0;
    float Y = 0;

    constexpr PointF() = default;
    constexpr PointF(float x, float y) : X(x), Y(y) {}
    // Floats hold whole numbers exactly only up to 16777216; beyond that, coordinates may be
    // rounded.
    constexpr PointF(Point point) : PointF(static_cast<float>(point.X), static_cast<float>(point.Y)) {}
    constexpr PointF(Vector2 point) : PointF(point.x, point.y) {}
    constexpr operator Vector2() const { return {X, Y}; }

    static const PointF Empty;

    Rect Combine(SizeF size) const;

    DESCRIBED(PointF);
};

// Defined after the class, because a constant of the class's own type needs the complete type.
// Being inline, it can be included in several source files.
inline constexpr Point Point::Empty;
inline constexpr PointF PointF::Empty;

} // namespace Types
