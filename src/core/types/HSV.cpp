/*
 * Converts colors between RGB and hue, saturation and value, and calculates with the latter. Hue
 * runs from 0 to 1 around the whole color circle, so the conversions work in sixths of it. The
 * results of the operators pass through the constructor, which clamps all four parts. The
 * operators therefore wrap the hue first, while the other parts stop at 0 or 1.
 */
#include "core/types/HSV.h"

#include "engine/text/Format.h"

namespace Types {

DESCRIBE(HSV, POSITIONAL, FIELD(Hue), FIELD(Saturation), FIELD(Value), FIELD(Alpha));

namespace {

// Wraps a hue into the circle: 1.3 gives 0.3, and -0.2 gives 0.8.
float Fraction(float hue) { return hue - std::floor(hue); }

} // namespace

HSV::HSV(float hue, float saturation, float value, float alpha)
    : Hue(Clamp01(hue)), Saturation(Clamp01(saturation)), Value(Clamp01(value)), Alpha(Clamp01(alpha)) {}

// A write through the returned reference isn't clamped.
float& HSV::Part(int index) {
    switch (index) {
        case 0: return Hue;
        case 1: return Saturation;
        case 2: return Value;
        case 3: return Alpha;
        default: ThrowError(ErrorKind::Index, "Invalid HSV index!");
    }
}

// Hue 0.25, saturation 0.5 and value 0.8 give sector 1 and within 0.5, so p is 0.4 and q is 0.6.
// The color is (0.6, 0.8, 0.4).
Color HSV::HSVToRGB(float hue, float saturation, float value, bool hdr) {
    if (value == 0) return Color::Black;
    const float sector = std::floor(hue * 6), within = hue * 6 - sector;
    const float p = value * (1 - saturation), q = value * (1 - saturation * within),
                t = value * (1 - saturation * (1 - within));
    Color color = Color::Black;
    if (saturation == 0) {
        // Gray doesn't depend on the hue, so here the hue may even be out of range.
        color = {value, value, value};
    } else if (sector >= -1 && sector <= 6) {
        // Hue 1 gives sector 6, which wraps to 0, so it is red like hue 0. Sector -1 wraps to 5.
        // Hues further out stay black.
        switch ((static_cast<int>(sector) + 6) % 6) {
            case 0: color = {value, t, p}; break;
            case 1: color = {q, value, p}; break;
            case 2: color = {p, value, t}; break;
            case 3: color = {p, q, value}; break;
            case 4: color = {t, p, value}; break;
            case 5: color = {value, p, q}; break;
        }
    }
    return hdr ? color : Color(Clamp01(color.r), Clamp01(color.g), Clamp01(color.b));
}

HSV HSV::RGBToHSV(const Color& color) {
    const auto [r, g, b, a] = color;
    // The offset is the dominant channel's place on the circle in sixths, and the other two
    // channels shift the hue from there. For (0.6, 0.8, 0.4), green dominates: (2 + (0.4 - 0.6) /
    // 0.4) / 6 = 0.25.
    const auto from = [](float offset, float dominant, float one, float two) {
        const float value = std::min(dominant, 1.0f);
        if (!(value > 0)) return HSV(0, 0, 0, 0);
        const float difference = value - std::min(one, two);
        const float hue = (offset + (difference != 0 ? (one - two) / difference : one - two)) / 6;
        // The hue is negative for a red with more blue than green, and adding 1 brings it back
        // into range.
        return HSV(hue < 0 ? hue + 1 : hue, difference != 0 ? difference / value : 0, value, 0);
    };
    // If red ties with another channel for the highest, red counts as dominant. Between green and
    // blue, it is green.
    return b > g && b > r ? from(4, b, r, g) : g > r ? from(2, g, b, r) : from(0, r, g, b);
}

HSV operator+(const HSV& a, const HSV& b) {
    return {Fraction(a.Hue + b.Hue), a.Saturation + b.Saturation, a.Value + b.Value, a.Alpha + b.Alpha};
}
HSV operator-(const HSV& a, const HSV& b) {
    return {Fraction(a.Hue - b.Hue), a.Saturation - b.Saturation, a.Value - b.Value, a.Alpha - b.Alpha};
}
HSV operator*(const HSV& a, const HSV& b) {
    return {Fraction(a.Hue * b.Hue), a.Saturation * b.Saturation, a.Value * b.Value, a.Alpha * b.Alpha};
}
HSV operator*(const HSV& a, float b) { return {Fraction(a.Hue * b), a.Saturation * b, a.Value * b, a.Alpha * b}; }
HSV operator/(const HSV& a, float b) { return {Fraction(a.Hue / b), a.Saturation / b, a.Value / b, a.Alpha / b}; }

Text HSV::ToString(std::string_view format) const {
    return Format("({0}, {1}, {2}, {3})", ToText(Hue, format), ToText(Saturation, format), ToText(Value, format),
                  ToText(Alpha, format));
}

} // namespace Types

size_t std::hash<Types::HSV>::operator()(const Types::HSV& hsv) const noexcept {
    const std::hash<float> hash;
    // The shifts make the order of the parts count. Without them, swapping hue and saturation
    // would give the same hash.
    return hash(hsv.h()) ^ hash(hsv.s()) << 2 ^ hash(hsv.v()) >> 2 ^ hash(hsv.a()) >> 1;
}
