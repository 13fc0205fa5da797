#include "core/EaseUtil.h"

#include "core/define/Common.h"
#include "engine/async/Task.h"
#include "engine/frame/Time.h"

namespace EaseUtil {

namespace {

constexpr float Degree = 0.017453292f;
constexpr float HalfPi = 1.5707964f;
constexpr float Overshoot = 1.70158f;
constexpr float InOutOvershoot = Overshoot * 1.525f;

constexpr Ease Unknown = static_cast<Ease>(-1);

// Converts the engine's number. Its families are in the same order, with three kinds each, but the engine has no sinus.
Ease FromEngine(engine::Ease ease) {
    const int number = static_cast<int>(ease);
    if (number < 1 || number > 28 || (number >= 23 && number <= 25)) return Unknown;
    const int sinus = number >= 17 ? 3 : 0, elastic = number > 25 ? 3 : 0;
    return static_cast<Ease>(number - 1 + sinus - elastic);
}

// Calculates the eased value for t between 0 and 1. c is the difference between the end value and s.
float Value(Ease ease, float s, float c, float t) {
    const float u = 2 * t, d = c / 2, v = t - 1, w = u - 2;
    switch (ease) {
        case Ease::Linear: return c * t + s;
        case Ease::InSine: return c * (std::sin((90 * t + 270) * Degree) + 1) + s;
        case Ease::OutSine: return c * std::sin(90 * t * Degree) + s;
        case Ease::InOutSine:
        case Ease::InOutSinus:
            return u < 1 ? d * (std::sin((90 * u + 270) * Degree) + 1) + s
                         : d + d * std::sin((u - 1) * 90 * Degree) + s;
        case Ease::InQuad: return c * t * t + s;
        case Ease::OutQuad: return s - c * t * (t - 2);
        case Ease::InOutQuad: return u < 1 ? d * u * u + s : s - d * ((u - 1) * (u - 3) - 1);
        case Ease::InCubic: return c * t * t * t + s;
        case Ease::OutCubic: return c * (v * v * v + 1) + s;
        case Ease::InOutCubic: return u < 1 ? d * u * u * u + s : d * (w * w * w + 2) + s;
        case Ease::InQuart: return c * t * t * t * t + s;
        case Ease::OutQuart: return s - c * (v * v * v * v - 1);
        case Ease::InOutQuart: return u < 1 ? d * u * u * u * u + s : s - d * (w * w * w * w - 2);
        case Ease::InQuint: return c * t * t * t * t * t + s;
        case Ease::OutQuint: return c * (v * v * v * v * v + 1) + s;
        case Ease::InOutQuint: return u < 1 ? d * u * u * u * u * u + s : d * (w * w * w * w * w + 2) + s;
        case Ease::InSinus: return c - c * std::cos(t * HalfPi) + s;
        case Ease::OutSinus: return c * std::sin(t * HalfPi) + s;
        case Ease::InExpo: return c * std::exp2(10 * (t - 1)) + s;
        case Ease::OutExpo: return c * (1 - std::exp2(-10 * t)) + s;
        case Ease::InOutExpo: {
            const float a = u - 1;
            return d * (u < 1 ? std::exp2(10 * a) : 2 - std::exp2(-10 * a)) + s;
        }
        case Ease::InCirc: return s - c * (std::sqrt(1 - t * t) - 1);
        case Ease::OutCirc: return c * std::sqrt(1 - v * v) + s;
        case Ease::InOutCirc: return u < 1 ? s - d * (std::sqrt(1 - u * u) - 1) : d * (std::sqrt(1 - w * w) + 1) + s;
        case Ease::InBack: return c * t * t * ((Overshoot + 1) * t - Overshoot) + s;
        case Ease::OutBack: return c * (v * v * ((Overshoot + 1) * v + Overshoot) + 1) + s;
        case Ease::InOutBack:
            return u < 1 ? d * u * u * ((InOutOvershoot + 1) * u - InOutOvershoot) + s
                         : d * (w * w * ((InOutOvershoot + 1) * w + InOutOvershoot) + 2) + s;
        default: return s;
    }
}

template <class T>
T LinearOf(const T& s, const T& e, float t01) {
    return t01 <= 0 ? s : t01 >= 1 ? e : (e - s) * t01 + s;
}

struct Run {
    Ease Kind;
    float Begin, End, Time, Delay;
    bool Real;
};

Task<> SendValues(Subscriber<float> to, Run run, CancelToken ct) {
    if (run.Delay > 0) {
        const double delay = Define::Common::ConvertSecondToMillsecond(run.Delay) / 1000.0;
        co_await (run.Real ? RealSeconds(delay) : Seconds(delay)).Unless(ct);
    }
    const float time = std::max(run.Time, 0.0f);
    for (float elapsed = 0; elapsed <= time; elapsed += run.Real ? Time::RealDelta() : Time::Delta()) {
        to.Next(Easing(run.Kind, run.Begin, run.End, time > 0 ? elapsed / time : 0));
        co_await Frame().Unless(ct);
    }
    to.Next(run.End);
    to.Complete();
}

} // namespace

float Easing(Ease ease, float s, float e, float t01) {
    return t01 <= 0 ? s : t01 >= 1 ? e : Value(ease, s, e - s, t01);
}
float Easing(engine::Ease ease, float s, float e, float t01) { return Easing(FromEngine(ease), s, e, t01); }

double Linear(double s, double e, float t01) { return LinearOf(s, e, t01); }
Vector2 Linear(Vector2 s, Vector2 e, float t01) { return LinearOf(s, e, t01); }
Vector3 Linear(Vector3 s, Vector3 e, float t01) { return LinearOf(s, e, t01); }
Vector4 Linear(Vector4 s, Vector4 e, float t01) { return LinearOf(s, e, t01); }

Ease Reverse(Ease ease) {
    const int number = static_cast<int>(ease);
    if (number < 1 || number > 27 || number % 3 == 0) return ease;
    return static_cast<Ease>(number % 3 == 1 ? number + 1 : number - 1);
}

engine::Ease Reverse(engine::Ease ease) {
    const Ease own = FromEngine(ease), reversed = Reverse(own);
    return static_cast<engine::Ease>(static_cast<int>(ease) + static_cast<int>(reversed) - static_cast<int>(own));
}

Observable<float> EaseAsync(Ease ease, float begin, float end, float time, float delay, bool ignore_timescale,
                            CancelToken ct) {
    return Observable<float>::From([=](Subscriber<float> to) {
        StartTask(to.GetOwner().GetObject(), SendValues(to, {ease, begin, end, time, delay, ignore_timescale}, ct));
    });
}

Observable<float> EaseAsync(engine::Ease ease, float begin, float end, float time, float delay, bool ignore_timescale,
                            CancelToken ct) {
    return EaseAsync(FromEngine(ease), begin, end, time, delay, ignore_timescale, ct);
}

} // namespace EaseUtil
