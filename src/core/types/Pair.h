/*
 * Gives two-number types their arithmetic, comparison and text without knowing their field names.
 * The base casts itself to the derived type and unpacks it by structured binding, so a derived
 * type needs exactly two fields, in the order of its two-number constructor. WholePair adds
 * integer division and conversions from real numbers, and RealPair adds real division.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/text/Format.h"
#include "engine/values/Numbers.h"

namespace Types {

// Base of points and sizes: two numbers with common arithmetic.
template <class Self, class Number>
struct Pair {
    // Compares with a default-made object, so for points and sizes both numbers must be 0: (0, 5)
    // isn't empty.
    bool IsEmpty() const { return Me() == Self(); }

    friend Self operator+(Self a, Self b) { return Each(a, b, std::plus<Number>()); }
    friend Self operator-(Self a, Self b) { return Each(a, b, std::minus<Number>()); }
    friend Self operator*(Self a, Self b) { return Each(a, b, std::multiplies<Number>()); }
    // Widens the number to a pair, so that both parts are scaled by it.
    friend Self operator*(Self a, Number b) { return a * Self(b, b); }
    friend Self operator*(Number a, Self b) { return b * a; }
    // Floats are compared exactly, without a tolerance.
    friend bool operator==(Self a, Self b) {
        const auto [a1, a2] = a;
        const auto [b1, b2] = b;
        return a1 == b1 && a2 == b2;
    }

protected:
    const Self& Me() const { return static_cast<const Self&>(*this); }
    // Combines first with first and second with second. A third field in Self would stop the
    // unpacking from compiling.
    template <class Operation>
    static Self Each(Self a, Self b, Operation operation) {
        const auto [a1, a2] = a;
        const auto [b1, b2] = b;
        return Self(operation(a1, b1), operation(a2, b2));
    }
    Text Written(std::string_view format) const {
        const auto [a, b] = Me();
        return Format("({0}, {1})", ToText(a, format), ToText(b, format));
    }
};

template <class Self>
struct WholePair : Pair<Self, int32_t> {
    // Returns 0 when dividing by 0.
    friend Self operator/(Self a, int32_t b) { return b == 0 ? Self() : WholePair::Each(a, Self(b, b), Div<int32_t>); }

    // These convert from floating-point pairs. Round rounds halves down, and negative numbers towards 0.
    template <class Real>
    static Self Ceiling(Real value) {
        const auto [a, b] = value;
        return Self(CeilToInt(a), CeilToInt(b));
    }
    // Adds 1 only if more than half is left after the whole part: 2.5 gives 2, 2.6 gives 3. What
    // is left of a negative number is never above 0, so -1.7 gives -1.
    template <class Real>
    static Self Round(Real value) {
        const auto [a, b] = value;
        return Self(ToInt(a) + (a - ToInt(a) > 0.5f), ToInt(b) + (b - ToInt(b) > 0.5f));
    }
    // Drops the fraction: (2.9, -2.9) gives (2, -2).
    template <class Real>
    static Self Trancate(Real value) {
        const auto [a, b] = value;
        return Self(ToInt(a), ToInt(b));
    }

    Text ToString() const { return this->Written(""); }
};

template <class Self>
struct RealPair : Pair<Self, float> {
    // Division by 0 has no special case here, unlike in WholePair: floats give infinity or NaN.
    friend Self operator/(Self a, float b) { return RealPair::Each(a, Self(b, b), std::divides<float>()); }

    Text ToString(std::string_view format = "F3") const { return this->Written(format); }
};

} // namespace Types
