#pragma once

#include "core/Prelude.h"
#include "engine/async/CancelToken.h"
#include "engine/async/Observable.h"
#include "engine/tween/Ease.h"
#include "engine/values/Vector4.h"

// The game's own eases, which number their kinds in another way than the engine's tweens. All functions lead from s to
// e, and give exactly these at and beyond the ends of t01.
namespace EaseUtil {

ENUM(Ease, int32_t, Linear = 0, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InSinus, OutSinus, InOutSinus, InExpo, OutExpo,
     InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack);

// An unknown kind stays at s until the end.
float Easing(Ease ease, float s, float e, float t01);
// Knows the kinds that this list has too; the others stay at s until the end.
float Easing(engine::Ease ease, float s, float e, float t01);

// InSine(s, e, t01) and so on.
#define EASE(Kind) \
    inline float Kind(float s, float e, float t01) { return Easing(Ease::Kind, s, e, t01); }
#define EASES(Family) EASE(In##Family) EASE(Out##Family) EASE(InOut##Family) static_assert(true)
EASES(Sine);
EASES(Quad);
EASES(Cubic);
EASES(Quart);
EASES(Quint);
EASES(Sinus);
EASES(Expo);
EASES(Circ);
EASES(Back);
#undef EASES
#undef EASE

inline float Linear(float s, float e, float t01) { return Easing(Ease::Linear, s, e, t01); }
double Linear(double s, double e, float t01);
Vector2 Linear(Vector2 s, Vector2 e, float t01);
Vector3 Linear(Vector3 s, Vector3 e, float t01);
Vector4 Linear(Vector4 s, Vector4 e, float t01);

// In and Out exchanged; the other kinds stay as they are.
Ease Reverse(Ease ease);
engine::Ease Reverse(engine::Ease ease);

// The eased values of time seconds, one in each frame, and end as the last one. Without a delay the first comes while
// subscribing. Cancelled by ct it falls silent without an ending. It belongs to the owner of the subscription.
Observable<float> EaseAsync(Ease ease, float begin, float end, float time, float delay, bool ignore_timescale,
                            CancelToken ct);
Observable<float> EaseAsync(engine::Ease ease, float begin, float end, float time, float delay, bool ignore_timescale,
                            CancelToken ct);

} // namespace EaseUtil
