#pragma once

#include "core/Prelude.h"

#include <compare>

// A number of up to 28 decimal digits, exact in base 10. Results with more digits are rounded, halves to the even
// neighbour. Throws if a result is too large.
class Decimal {
public:
    constexpr Decimal() = default;
    template <std::integral T>
    constexpr Decimal(T value)
        : m_Negative(value < 0), m_Digits(value < 0 ? 0 - static_cast<unsigned __int128>(value) : value) {}

    // Accepts surrounding blanks, a sign, and "," between digits. Returns nothing for other texts.
    static Nullable<Decimal> Parse(std::string_view text);
    Text ToString() const;
    Decimal Truncated() const;

    Decimal operator-() const;
    friend Decimal operator+(const Decimal& a, const Decimal& b);
    friend Decimal operator-(const Decimal& a, const Decimal& b) { return a + -b; }
    // Compares values: 1.0 equals 1.00.
    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);
    friend bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == 0; }

private:
    static Decimal FromDigits(bool negative, std::string digits, int decimals);
    std::string DigitsWith(int decimals) const;

    bool m_Negative = false;
    uint8_t m_Decimals = 0;
    unsigned __int128 m_Digits = 0; // below 2^96
};
