#include "engine/tween/Ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;
constexpr float Overshoot = 1.70158f;

// One function for each family, for easing in. Easing out and in-out mirror it.
using Shape = float (*)(float);

float Sine(float t) { return 1 - std::cos(t * Pi / 2); }
template <int Power>
float Raised(float t) {
    float result = t;
    for (int i = 1; i < Power; ++i) result *= t;
    return result;
}
float Expo(float t) { return std::exp2(10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(1 - t * t); }
float Elastic(float t) { return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f); }
float Back(float t) { return t * t * ((Overshoot + 1) * t - Overshoot); }
float Bounce(float t) {
    // Bounces backwards from the end: one long arc and three shorter ones.
    const float left = (1 - t) * 2.75f;
    const float arc = left < 1      ? left * left
                      : left < 2    ? (left - 1.5f) * (left - 1.5f) + 0.75f
                      : left < 2.5f ? (left - 2.25f) * (left - 2.25f) + 0.9375f
                                    : (left - 2.625f) * (left - 2.625f) + 0.984375f;
    return 1 - arc;
}

constexpr Shape Families[] = {Sine, Raised<2>, Raised<3>, Raised<4>, Raised<5>, Expo, Circ, Elastic, Back, Bounce};

// Goes to the end, back, and to the end again.
float Blink(float t) {
    const float way = t * 3;
    return way < 1 ? way : way < 2 ? 2 - way : way - 2;
}

float EasedFlash(Ease ease, float t) {
    // The flashes get stronger, fade towards the end value, or both.
    const float blink = Blink(t);
    switch (ease) {
        case Ease::InFlash:
            return blink * t;
        case Ease::OutFlash:
            return 1 - (1 - blink) * (1 - t);
        case Ease::InOutFlash:
            return t < 0.5f ? blink * t * 2 : 1 - (1 - blink) * (1 - t) * 2;
        default:
            return blink;
    }
}

} // namespace

float Eased(Ease ease, float t) {
    if (!(t > 0)) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    if (ease >= Ease::Flash && ease <= Ease::InOutFlash) return EasedFlash(ease, t);
    if (ease < Ease::InSine || ease > Ease::InOutFlash) ease = Ease::OutQuad;
    const int number = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const Shape in = Families[number / 3];
    switch (number % 3) {
        case 0:
            return in(t);
        case 1:
            return 1 - in(1 - t);
        default:
            return t < 0.5f ? in(t * 2) / 2 : 1 - in(2 - t * 2) / 2;
    }
}

} // namespace engine
