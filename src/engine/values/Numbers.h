#pragma once

#include <cstdint>
#include <type_traits>

namespace engine {

[[noreturn]] void ThrowDivision();

// Integer division, rounded toward zero. Throws if the divisor is 0; the smallest number divided by -1 wraps.
template <class T>
constexpr T Div(T a, std::type_identity_t<T> b) {
    static_assert(std::is_integral_v<T>);
    if (b == 0) ThrowDivision();
    if constexpr (std::is_signed_v<T>)
        if (b == T(-1)) return static_cast<T>(std::make_unsigned_t<T>(0) - static_cast<std::make_unsigned_t<T>>(a));
    return static_cast<T>(a / b);
}
// Returns the remainder of Div. Throws if the divisor is 0.
template <class T>
constexpr T Mod(T a, std::type_identity_t<T> b) {
    static_assert(std::is_integral_v<T>);
    if (b == 0) ThrowDivision();
    if constexpr (std::is_signed_v<T>)
        if (b == T(-1)) return 0;
    return static_cast<T>(a % b);
}

// Truncates toward zero. Values that don't fit, and NaN, give the smallest number of the type.
constexpr int32_t ToInt(double value) {
    return value > -2147483649.0 && value < 2147483648.0 ? static_cast<int32_t>(value) : INT32_MIN;
}
constexpr int64_t ToLong(double value) {
    return value >= -0x1p63 && value < 0x1p63 ? static_cast<int64_t>(value) : INT64_MIN;
}

// Rounds down. Values that don't fit are treated as in ToInt.
int32_t FloorToInt(double value);
int32_t CeilToInt(double value);
// Rounds half to even.
int32_t RoundToInt(double value);

// Returns value, limited to the range. If min is greater than max: min if value is below it, else max. NaN stays NaN.
template <class T>
constexpr T Clamp(T value, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return value < min ? min : value > max ? max : value;
}
constexpr float Clamp01(float value) { return Clamp(value, 0, 1); }

// t is held between 0 and 1.
constexpr float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }

} // namespace engine
