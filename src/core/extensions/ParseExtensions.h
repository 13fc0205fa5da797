/*
 * Turns texts into values in two ways. TryParse reports a failure through its result, and
 * ParseOrDefault builds on it to put a default in place of the failed value; the functions named
 * after a type only fix the template's type. FromBase has no default and lets exceptions through,
 * since it reads raw bits instead of a signed number.
 */
#pragma once

#include "core/Decimal.h"
#include "engine/text/Parse.h"

namespace engine {
// A declaration is enough for the reference parameter below, but a caller needs the full type to
// create a date.
class DateTime;
}

namespace Extensions {

// Reads a value. On failure, sets it to the type's zero and returns false: if (TryParse(args[0], id)) …
template <class T>
bool TryParse(const Text& arg, T& retval) {
    const Nullable<T> value = Parse<T>(arg);
    // Written on both paths, so whatever retval held before is lost on failure, too.
    retval = value.ValueOr(T());
    return value.HasValue();
}
// For their exact types, these win over the template. Keep them above ParseOrDefault: for a
// built-in type such as char16_t, its call finds only the overloads declared before it.
bool TryParse(const Text& arg, char16_t& retval);
bool TryParse(const Text& arg, Decimal& retval);
bool TryParse(const Text& arg, DateTime& retval);

template <class T>
T ParseOrDefault(const Text& arg, T default_value) {
    // A number has no value yet at this point. This works because every TryParse sets it before
    // returning.
    T value;
    // The default stands in for failures only, so a text that reads as zero gives zero.
    return TryParse(arg, value) ? value : default_value;
}
inline char16_t ParseOrDefaultChar(const Text& arg, char16_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline int8_t ParseOrDefaultSByte(const Text& arg, int8_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline uint8_t ParseOrDefaultByte(const Text& arg, uint8_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline int16_t ParseOrDefaultShort(const Text& arg, int16_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline uint16_t ParseOrDefaultUShort(const Text& arg, uint16_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline int32_t ParseOrDefaultInt(const Text& arg, int32_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline uint32_t ParseOrDefaultUInt(const Text& arg, uint32_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline int64_t ParseOrDefaultLong(const Text& arg, int64_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline uint64_t ParseOrDefaultULong(const Text& arg, uint64_t default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline float ParseOrDefaultFloat(const Text& arg, float default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
inline double ParseOrDefaultDouble(const Text& arg, double default_value = 0) {
    return ParseOrDefault(arg, default_value);
}
// There is no preset default here, so the caller has to name one.
inline Decimal ParseOrDefaultDecimal(const Text& arg, Decimal default_value) {
    return ParseOrDefault(arg, default_value);
}
inline bool ParseOrDefaultBoolean(const Text& arg, bool default_value = false) {
    return ParseOrDefault(arg, default_value);
}

// These read the bits of a number from digits in this base. They throw for an invalid digit and for too many digits.
template <class T>
T FromBase(const Text& arg, int base) {
    // The size of T sets the limit of bits, 16 for an int16_t, so the cast drops none of them.
    return static_cast<T>(ParseBits(arg, base, 8 * sizeof(T)));
}
inline uint8_t BinaryToByte(const Text& arg) { return FromBase<uint8_t>(arg, 2); }
inline uint8_t OctalToByte(const Text& arg) { return FromBase<uint8_t>(arg, 8); }
inline uint8_t HexadecimalToByte(const Text& arg) { return FromBase<uint8_t>(arg, 16); }
// The highest bit becomes the sign in the signed types: HexadecimalToInt16("FFFF") gives -1, and
// "7FFF" gives 32767.
inline int16_t BinaryToInt16(const Text& arg) { return FromBase<int16_t>(arg, 2); }
inline int16_t OctalToInt16(const Text& arg) { return FromBase<int16_t>(arg, 8); }
inline int16_t HexadecimalToInt16(const Text& arg) { return FromBase<int16_t>(arg, 16); }
inline int32_t BinaryToInt32(const Text& arg) { return FromBase<int32_t>(arg, 2); }
inline int32_t OctalToInt32(const Text& arg) { return FromBase<int32_t>(arg, 8); }
inline int32_t HexadecimalToInt32(const Text& arg) { return FromBase<int32_t>(arg, 16); }
inline int64_t BinaryToInt64(const Text& arg) { return FromBase<int64_t>(arg, 2); }
inline int64_t OctalToInt64(const Text& arg) { return FromBase<int64_t>(arg, 8); }
inline int64_t HexadecimalToInt64(const Text& arg) { return FromBase<int64_t>(arg, 16); }

} // namespace Extensions
