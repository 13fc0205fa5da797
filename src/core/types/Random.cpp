/*
 * Derives its random values from four state words, which GetNext mixes and moves on by one step.
 * Step makes the result non-negative, and the other methods reduce it to their range by a
 * remainder. Because each draw advances the shared state, the number and order of draws decide
 * what a seed yields; adding or swapping one changes the later results. The engine's own generator
 * only supplies a seed when none is given.
 */
#include "core/types/Random.h"

#include "engine/values/Numbers.h"
#include "engine/values/Random.h"

#include <numbers>

namespace Types {

namespace {
constexpr float FullTurn = 2 * std::numbers::pi_v<float>;
}

Random::Random() {
    // With the seed 0, the generator would only return 0.
    int seed;
    do seed = engine::Random::Range(INT32_MIN, INT32_MAX);
    while (seed == 0);
    InitState(seed);
}

void Random::InitState(int seed) {
    // The shift comes from the seed's lowest five bits with the fifth flipped, so it stays from 0
    // to 31. Seed 1 shifts by 17 to 131072, which gives x = 2, y = 3, z = 1 and w = 1.
    const int32_t shifted = static_cast<int32_t>(static_cast<uint32_t>(seed) << ((seed ^ 16) & 31));
    x = shifted >> 16;
    y = seed + x;
    z = y ^ x;
    w = seed;
}

// The oldest word, x, is mixed into the newest, w, and the others move down one place. The first
// line must read x before it is overwritten. The result can be negative.
int Random::GetNext() {
    const int32_t t = x ^ static_cast<int32_t>(static_cast<uint32_t>(x) << 11);
    x = y;
    y = z;
    z = w;
    // Both right shifts are arithmetic. The sequence of numbers depends on this.
    w = w ^ (w >> 19) ^ t ^ (t >> 8);
    return w;
}

// Returns half of the next number, from 0 to 2147483647.
uint32_t Random::Step() { return static_cast<uint32_t>(GetNext()) >> 1; }

// The remainder runs from 0 to 100001. A step of 0 gives 1.00001, 1 gives 0 and 2 gives 0.00001.
// The sum stays below 2^32, so it doesn't wrap.
float Random::value() { return (Step() + 100001u) % 100002u / FLOAT_DIGIT; }

// A step of 1 gives -1, and 0 gives 1.00001. The remainder becomes an int before the subtraction,
// since an unsigned number would wrap below 0.
float Random::Signed() { return (static_cast<int>((Step() + 200001u) % 200002u) - 100000) / FLOAT_DIGIT; }

// For 1 to 6, a step of 0 gives 2 and a step of 5 gives 1. The 64-bit arithmetic is needed because
// the size of the full int range doesn't fit into 32 bits.
int Random::Range(int min, int max) { return static_cast<int>(min + Mod(int64_t(Step()) + 1, int64_t(max) - min + 1)); }

float Random::Range(float min, float max) {
    // Works in steps of 1 / FLOAT_DIGIT. For 0 to 1, start is 0 and span is 100001, so the result
    // is the same as that of value().
    const int64_t start = ToLong(min * FLOAT_DIGIT), span = ToLong(max * FLOAT_DIGIT) + 1 - start;
    return static_cast<float>(Mod(int64_t(Step()) + span, span + 1) + start) / FLOAT_DIGIT;
}

int Random::RangeUntil(int min, int max, const std::function<bool(int)>& can_break_loop, uint32_t max_loop) {
    for (uint32_t draws = 1;; ++draws) {
        const int drawn = Range(min, max);
        // At the limit, the last number is returned even though it was refused, so a caller that
        // sets a limit must check the result. Without a condition, the first number is returned.
        if (!can_break_loop || can_break_loop(drawn) || draws == max_loop) return drawn;
    }
}

Text Random::GetRandomString(int length) {
    static constexpr std::string_view Characters = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    std::string text;
    // Uses one draw for each character; a step of 0 gives "1". A length of 0 or less gives an
    // empty text and draws nothing.
    for (int i = 0; i < length; ++i) text += Characters[(Step() + 63) % Characters.size()];
    return Text(std::move(text));
}

// Draws the parts in separate statements, since the order in which arguments are evaluated is undefined.
Vector2 Random::insideUnitCircle() {
    const float first = Signed(), second = Signed();
    return {first, second};
}

Vector3 Random::insideUnitSphere() {
    const float first = Signed(), second = Signed(), third = Signed();
    return {first, second, third};
}

// Turns one random direction part of the way towards another. This takes seven draws: three for
// each direction, then one for the share.
Vector3 Random::onUnitSphere() {
    const Vector3 from = insideUnitSphere().Normalized(), to = insideUnitSphere().Normalized();
    const float share = value();
    // A zero vector has no direction, so no rotation can be formed from it.
    if (from == Vector3::Zero || to == Vector3::Zero) return Lerp(from, to, share);
    return Slerp(Quaternion::Identity, Quaternion::FromTo(from, to), share) * from;
}

Quaternion Random::rotation() {
    const Quaternion uniform = rotationUniform();
    return {uniform.x, uniform.y, uniform.z, 1};
}

// Splits a length of 1 between two circles and picks an angle on each. With u = 0.25, the squares
// of near and far are 0.75 and 0.25, which add up to 1, so the result is a unit quaternion.
Quaternion Random::rotationUniform() {
    const float u = value(), first = FullTurn * value(), second = FullTurn * value();
    // value() can be slightly above 1.
    const float near = std::sqrt(std::max(1 - u, 0.0f)), far = std::sqrt(u);
    return {near * std::sin(first), near * std::cos(first), far * std::sin(second), far * std::cos(second)};
}

Color Random::ColorHSV(float hueMin, float hueMax, float saturationMin, float saturationMax, float valueMin,
                       float valueMax, float alphaMin, float alphaMax) {
    // Hue, saturation and brightness are drawn in this order, and alpha last. A range with equal
    // ends still uses its draw, so the sequence doesn't depend on the ranges.
    const float hue = Lerp(hueMin, hueMax, value()), saturation = Lerp(saturationMin, saturationMax, value()),
                brightness = Lerp(valueMin, valueMax, value());
    return HSV::HSVToRGB(hue, saturation, brightness, true).WithAlpha(Lerp(alphaMin, alphaMax, value()));
}

} // namespace Types
