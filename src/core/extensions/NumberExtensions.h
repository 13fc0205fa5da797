#pragma once

#include "core/Decimal.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/values/Numbers.h"
#include "engine/values/Vector2.h"

namespace engine {
class DateTime;
}

namespace Extensions {

// Limits a number to a range. If min > max, returns min for numbers below min, and max for others. A NaN stays a NaN.
template <class T>
T ToClamp(T v, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return v < min ? min : max < v ? max : v;
}
inline float ToClamp(float arg, Vector2 minmax) { return ToClamp(arg, minmax.x, minmax.y); }
template <class T>
T ToClamp01(T v) {
    return ToClamp(v, T(0), T(1));
}

// Wraps a number around within a range. Floating-point ranges include the upper end, integer ranges don't.
template <std::integral T>
T ToRepeat(T arg, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    if (min >= max) return arg <= max ? max : min;
    const __int128 width = static_cast<__int128>(max) - min, distance = (static_cast<__int128>(arg) - min) % width;
    return static_cast<T>(min + (distance < 0 ? distance + width : distance));
}
float ToRepeat(float arg, float min, float max);
double ToRepeat(double arg, double min, double max);
Decimal ToRepeat(Decimal arg, Decimal min, Decimal max);

inline bool Between(float arg, float min, float max) { return min <= arg && arg <= max; }
inline bool Between(float arg, Vector2 value) { return Between(arg, value.x, value.y); }
// Returns the position of arg between the two ends, from 0 to 1. `from` may be larger than `to`.
float BetweenRate(float arg, float from, float to);

// Returns the number of decimal digits before the point, or 1 for negative numbers.
template <std::integral T>
int Digit(T v) {
    int digits = 1;
    for (; v >= 10; v /= 10) ++digits;
    return digits;
}
int Digit(float v);
// Writes "1,234,567".
template <std::integral T>
Text ToDigitSeparator(T v) {
    return ToText(v, "#,0");
}
template <std::integral T>
Text ToCurrencyString(T v) {
    return ToDigitSeparator(v);
}
// These write the number's bits without leading zeros. Negative numbers are written in two's complement.
template <std::integral T>
Text ToBinary(T v) {
    return BitsToText(std::make_unsigned_t<T>(v), 2);
}
template <std::integral T>
Text ToOctal(T v) {
    return BitsToText(std::make_unsigned_t<T>(v), 8);
}
template <std::integral T>
Text ToHexadecimal(T v) {
    return BitsToText(std::make_unsigned_t<T>(v), 16);
}
// Returns the digits as character codes, the last digit first, padded with zeros to the given number of digits.
List<int> ToUTFArray(int arg, int zero_placeholder_digit = 0);
List<char16_t> ToCharArray(int arg, int zero_placeholder_digit = 0);

template <std::integral T>
bool IsEvenNumber(T v) {
    return (v & 1) == 0;
}
template <std::integral T>
bool IsOddNumber(T v) {
    return (v & 1) != 0;
}
template <class T>
T ToAbs(T v) {
    return v < T(0) ? static_cast<T>(-v) : v;
}
template <class T>
int Sign(T v) {
    return v < T(0) ? -1 : v > T(0) ? 1 : 0;
}
inline int Sign(float arg, float separate) { return arg < separate ? -1 : arg > separate ? 1 : 0; }

template <std::integral T>
float ToPercent(T v) {
    if constexpr (std::is_same_v<T, uint64_t>) return static_cast<float>(static_cast<double>(v)) * 0.01f;
    else return static_cast<float>(v) * 0.01f;
}
// Rounds halves to the even neighbour.
inline int ToPercent100(float arg) { return RoundToInt(arg * 100); }

// Returns the fractional part, with the sign of the number.
inline float ToDecimalPlace(float v) { return v - static_cast<float>(ToInt(v)); }
inline double ToDecimalPlace(double v) { return v - ToInt(v); }
Decimal ToDecimalPlace(const Decimal& v);
inline bool IsFloorEvenNumber(float arg) { return IsEvenNumber(FloorToInt(arg)); }
inline bool IsFloorOddNumber(float arg) { return IsOddNumber(FloorToInt(arg)); }
inline bool IsCeilEvenNumber(float arg) { return IsEvenNumber(CeilToInt(arg)); }
inline bool IsCeilOddNumber(float arg) { return IsOddNumber(CeilToInt(arg)); }
inline bool IsRoundEvenNumber(float arg) { return IsEvenNumber(RoundToInt(arg)); }
inline bool IsRoundOddNumber(float arg) { return IsOddNumber(RoundToInt(arg)); }

// True if two numbers differ only by a rounding error. The tolerance is relative, so it is practically 0 near 0.
bool Approximately(float arg, float value);
inline bool IsZero(float arg) { return Approximately(arg, 0); }
inline bool Less(float a, float b) { return a < b && !Approximately(a, b); }
inline bool LessEqual(float a, float b) { return a < b || Approximately(a, b); }
inline bool Greater(float a, float b) { return a > b && !Approximately(a, b); }
inline bool GreaterEqual(float a, float b) { return a > b || Approximately(a, b); }

// These convert between volume factors and decibels from -80 to 20.
float ToDecibel(float arg);
float FromDecibel(float arg);

// These convert between dates and Unix seconds.
DateTime ToDateTime(int64_t timestamp, bool is_local);
int64_t ToTimeStamp(const DateTime& time, bool is_local);

} // namespace Extensions
