#pragma once

#include "core/Prelude.h"
#include "engine/values/Color.h"
#include "engine/values/Vector4.h"

namespace Types {

// A colour by hue, saturation, value and alpha, each from 0 to 1. In sums and products, the hue wraps around.
class HSV {
public:
    HSV(float hue, float saturation, float value, float alpha = 1);
    explicit HSV(Vector4 parts) : HSV(parts.x, parts.y, parts.z, parts.w) {}
    explicit HSV(const Color& color) : HSV(RGBToHSV(color)) {}
    explicit operator Vector4() const { return {Hue, Saturation, Value, Alpha}; }
    explicit operator Color() const { return HSVToRGB(*this); }

    float h() const { return Hue; }
    float s() const { return Saturation; }
    float v() const { return Value; }
    float a() const { return Alpha; }
    void SetH(float h) { Hue = Clamp01(h); }
    void SetS(float s) { Saturation = Clamp01(s); }
    void SetV(float v) { Value = Clamp01(v); }
    void SetA(float a) { Alpha = Clamp01(a); }
    // Returns hue, saturation, value or alpha, for the index 0 to 3.
    float operator[](int index) const { return const_cast<HSV&>(*this).Part(index); }
    void Set(int index, float part) { Part(index) = Clamp01(part); }

    // These ignore alpha: the colour is opaque, and an HSV made from a colour has alpha 0.
    static Color HSVToRGB(const HSV& hsv, bool hdr = true) { return HSVToRGB(hsv.Hue, hsv.Saturation, hsv.Value, hdr); }
    static Color HSVToRGB(float hue, float saturation, float value, bool hdr);
    static HSV RGBToHSV(const Color& color);

    friend HSV operator+(const HSV& a, const HSV& b);
    friend HSV operator-(const HSV& a, const HSV& b);
    friend HSV operator*(const HSV& a, const HSV& b);
    friend HSV operator*(const HSV& a, float b);
    friend HSV operator*(float a, const HSV& b) { return b * a; }
    friend HSV operator/(const HSV& a, float b);
    friend bool operator==(const HSV& a, const HSV& b) = default;

    // Formats each part, by default with three decimals.
    Text ToString(std::string_view format = "F3") const;

    void AfterRead() { *this = HSV(Hue, Saturation, Value, Alpha); }
    DESCRIBED(HSV);

private:
    static float Clamp01(float part) { return part > 0 ? std::min(part, 1.0f) : 0; }
    float& Part(int index);

    float Hue;
    float Saturation;
    float Value;
    float Alpha;
};

} // namespace Types

template <>
struct std::hash<Types::HSV> {
    size_t operator()(const Types::HSV& hsv) const noexcept;
};
