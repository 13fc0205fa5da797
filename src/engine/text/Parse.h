#pragma once

#include "engine/values/Nullable.h"

#include <cstdint>
#include <string_view>

namespace engine {

// Reads a number or flag, such as Parse<int>(" -7 "). Returns null if the text is malformed or the value doesn't fit.
// Blanks around it and a sign are allowed; real numbers may have an exponent and "," between digits; flags are "true"
// and "false" in any case. T may be any integer type, float, double or bool.
template <class T>
Nullable<T> Parse(std::string_view text);

template <class T>
T ParseOr(std::string_view text, T otherwise) {
    return Parse<T>(text).ValueOr(otherwise);
}

// Reads a number in base 2, 8 or 16 (there "0x" is allowed) as bits. An empty text is 0. Throws for a wrong digit, and
// if there are more bits than that.
uint64_t ParseBits(std::string_view text, int base, int bits);
// Writes a number in this base, in lower case and without leading zeros.
std::string BitsToText(uint64_t value, int base);

} // namespace engine
