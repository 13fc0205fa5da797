/*
 * Pairs two 32-bit integers with component-wise arithmetic, equality, a text form and a hash, so
 * that positions can serve as keys in hashed containers.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/text/Format.h"
#include "engine/values/Numbers.h"

// A position on the board.
struct IntVector2 {
    int32_t x = 0;
    int32_t y = 0;

    friend IntVector2 operator+(IntVector2 a, IntVector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend IntVector2 operator-(IntVector2 a, IntVector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend IntVector2 operator*(IntVector2 a, IntVector2 b) { return {a.x * b.x, a.y * b.y}; }
    // Rounds toward zero. Throws if x or y of b is 0.
    friend IntVector2 operator/(IntVector2 a, IntVector2 b) { return {Div(a.x, b.x), Div(a.y, b.y)}; }
    friend bool operator==(IntVector2 a, IntVector2 b) = default;

    Text ToString() const { return Format("X={0} Y={1}", x, y); }
    // Different positions may share a hash: (1, 0) and (0, 65535) both give 65535, so a lookup
    // still needs operator== to tell them apart.
    int32_t GetHashCode() const { return x * 65535 + y; }
};

template <>
struct std::hash<IntVector2> {
    size_t operator()(IntVector2 v) const noexcept { return static_cast<size_t>(v.GetHashCode()); }
};
