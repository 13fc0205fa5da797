/*
 * Converts colours to and from packed numbers and does arithmetic on their parts. Each reading
 * function shifts the wanted byte to the bottom for FromBytes, and each writing function passes
 * its bytes to Pack in order from the highest.
 */
#include "core/extensions/ColorExtensions.h"

#include "engine/values/Numbers.h"

namespace Extensions {

namespace {

Color FromBytes(uint32_t r, uint32_t g, uint32_t b, uint32_t a) {
    // The mask drops the higher bytes that the callers' shifts leave: 0xFF8000 >> 8 is 0xFF80, and
    // only 0x80 counts.
    const auto part = [](uint32_t byte) { return static_cast<float>(byte & 0xFF) / 255.0f; };
    return {part(r), part(g), part(b), part(a)};
}

uint32_t Pack(uint32_t first, uint32_t second, uint32_t third, uint32_t fourth) {
    return first << 24 | second << 16 | third << 8 | fourth;
}

// A part of 0.5 gives 127.5 and so becomes 127.
uint32_t ToByte(float part) { return static_cast<uint32_t>(ToInt(part * 255.0f)); }

} // namespace

Color ToRGBX(uint32_t val) { return FromBytes(val >> 24, val >> 16, val >> 8, 255); }
Color ToXRGB(uint32_t val) { return FromBytes(val >> 16, val >> 8, val, 255); }
Color ToRGB(uint32_t arg) { return ToXRGB(arg); }
Color ToRGBA(uint32_t val) { return FromBytes(val >> 24, val >> 16, val >> 8, val); }
Color ToARGB(uint32_t val) { return FromBytes(val >> 16, val >> 8, val, val >> 24); }

uint32_t ToRGBA(Color v) { return Pack(ToByte(v.r), ToByte(v.g), ToByte(v.b), ToByte(v.a)); }
uint32_t ToARGB(Color v) { return Pack(ToByte(v.a), ToByte(v.r), ToByte(v.g), ToByte(v.b)); }
uint32_t ToRGBA(Color32 v) { return Pack(v.r, v.g, v.b, v.a); }
uint32_t ToARGB(Color32 v) { return Pack(v.a, v.r, v.g, v.b); }

Color NormalizeRGB(Color v) {
    const float length = std::sqrt(v.r * v.r + v.g * v.g + v.b * v.b);
    return {v.r / length, v.g / length, v.b / length, v.a};
}

Color Pow(Color v, float p) { return {std::pow(v.r, p), std::pow(v.g, p), std::pow(v.b, p), std::pow(v.a, p)}; }

Color Lerp(const List<Color>& v, float t) {
    if (v.IsEmpty()) return Color::Clear;
    const float place = Clamp(t, 0, static_cast<float>(v.Count() - 1));
    const int below = ToInt(place);
    // At the last colour, the minimum keeps the upper index inside the list, and the share is 0.
    return engine::Lerp(v[below], v[std::min(below + 1, v.Count() - 1)], place - static_cast<float>(below));
}

Color MoveTowards(Color v, Color arg, float t) {
    // With t = 0.5, 0.2 moves towards 1 to 0.7, while 0.9 stops exactly at 1.
    const auto step = [t](float from, float to) { return from + Clamp(to - from, -t, t); };
    return {step(v.r, arg.r), step(v.g, arg.g), step(v.b, arg.b), step(v.a, arg.a)};
}

} // namespace Extensions
