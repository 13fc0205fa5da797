/*
 * Wraps numbers around a range, takes them apart into digits, compares floats with a tolerance,
 * and converts volumes and dates. The float and double forms of ToRepeat share one template, while
 * Decimal has its own loop. ToCharArray builds on ToUTFArray, which takes its length from Digit.
 * Nothing here keeps state between calls.
 */
#include "core/extensions/NumberExtensions.h"

#include "engine/values/DateTime.h"

#include <limits>

namespace Extensions {

namespace {

template <class T>
T Repeated(T arg, T min, T max) {
    // A width of zero could make the fmod below return a NaN, and a negative one would make the
    // loops step away from the range.
    if (min >= max) return arg <= max ? max : min;
    const T width = max - min;
    // The loops below would take very long for a distant number, and forever if a step is too small to change it.
    if (std::abs(arg - min) > 100 * width || ((arg < min || arg > max) && (arg + width == arg || arg - width == arg)))
        arg = min + std::fmod(arg - min, width);
    while (arg < min) arg += width;
    while (arg > max) arg -= width;
    // A number on either end stays there: for 0 to 360, 370 gives 10, -10 gives 350, and 360 stays
    // 360.
    return arg;
}

} // namespace

float ToRepeat(float arg, float min, float max) { return Repeated(arg, min, max); }
double ToRepeat(double arg, double min, double max) { return Repeated(arg, min, max); }

Decimal ToRepeat(Decimal arg, Decimal min, Decimal max) {
    if (min >= max) return arg <= max ? max : min;
    // Doubles the steps, so that a distant number soon gets into the range.
    const Decimal width = max - min;
    // For 95 in the range 0 to 10, 85 is missing, so the step grows to 80 and leaves 15; the next
    // round takes 10 and ends at 5. A step is either the width or at most the missing distance, so
    // it can't jump over the range.
    while (arg < min || arg > max) {
        const bool isBelow = arg < min;
        const Decimal missing = isBelow ? min - arg : arg - max;
        Decimal step = width;
        while (step <= missing - step) step = step + step;
        arg = isBelow ? arg + step : arg - step;
    }
    return arg;
}

// Equal ends would divide by zero, so they give the middle. With swapped ends both differences
// change their sign: 7 between 10 and 0 gives -3 / -10 = 0.3.
float BetweenRate(float arg, float from, float to) { return from == to ? 0.5f : Clamp01((arg - from) / (to - from)); }

// The logarithm is taken as a double, because a float one would round up just below a power of ten
// and count a digit too many.
int Digit(float v) { return v == 0 || v < 0 ? 1 : 1 + static_cast<int>(std::log10(static_cast<double>(v))); }

List<int> ToUTFArray(int arg, int zero_placeholder_digit) {
    List<int> codes = List<int>::Empty();
    // Once the digits run out, arg is 0 and the remaining rounds add zeros: 42 with 4 digits gives
    // '2', '4', '0', '0'.
    for (int i = std::max(Digit(arg), zero_placeholder_digit); i > 0; --i, arg /= 10) codes.Add('0' + arg % 10);
    return codes;
}

List<char16_t> ToCharArray(int arg, int zero_placeholder_digit) {
    List<char16_t> characters = List<char16_t>::Empty();
    for (const int code : ToUTFArray(arg, zero_placeholder_digit)) characters.Add(static_cast<char16_t>(code));
    return characters;
}

Decimal ToDecimalPlace(const Decimal& v) {
    const Decimal whole = v.Truncated();
    if (ToAbs(whole) >= 2147483648u) ThrowError(ErrorKind::Overflow, "the whole part does not fit");
    return v - whole;
}

bool Approximately(float arg, float value) {
    const float tolerance =
        std::max(1e-6f * std::max(std::abs(arg), std::abs(value)), 8 * std::numeric_limits<float>::denorm_min());
    // The equality test is needed for infinities: the difference of two equal ones is a NaN, which
    // is below no tolerance.
    return arg == value || std::abs(value - arg) < tolerance;
}

float ToDecibel(float arg) { return arg > 10 ? 20 : arg > 0 ? 20 * std::log10(arg) : -80; }
// -80 itself still gives 0.0001; only lower values give 0.
float FromDecibel(float arg) { return arg > 20 ? 10 : arg < -80 ? 0 : std::pow(10.0f, arg / 20); }

DateTime ToDateTime(int64_t timestamp, bool is_local) {
    const DateTime time = DateTime::FromUnixSeconds(timestamp);
    return is_local ? time.ToLocal() : time;
}

// With is_local, the time is taken as local and must become UTC before its seconds are counted.
int64_t ToTimeStamp(const DateTime& time, bool is_local) { return (is_local ? time.ToUtc() : time).UnixSeconds(); }

} // namespace Extensions
