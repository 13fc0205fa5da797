#pragma once

#include "engine/values/Nullable.h"

#include <cstdint>
#include <string_view>

namespace engine {

// The value of a text, or none when it is malformed or does not fit: Parse<int>(" -7 ").
// Blanks around it and a sign are fine; real numbers may have an exponent and "," between digits; flags are true and
// false in any letter case.
// For all whole numbers, float, double and bool.
template <class T>
Nullable<T> Parse(std::string_view text);

template <class T>
T ParseOr(std::string_view text, T otherwise) {
    return Parse<T>(text).ValueOr(otherwise);
}

// Digits in base 2, 8 or 16 (there also behind "0x") as the bits of a number; nothing gives 0.
// Throws for a wrong digit and for more bits than that.
uint64_t ParseBits(std::string_view text, int base, int bits);
// Without leading zeros, in lower case.
std::string BitsToText(uint64_t value, int base);

} // namespace engine
