#pragma once

#include "core/Prelude.h"
#include "engine/async/CancelToken.h"
#include "engine/async/Observable.h"
#include "engine/tween/Ease.h"
#include "engine/values/Vector4.h"

// The game's own easing functions. Their kinds are numbered differently from those of the engine's tweens. All
// functions go from s to e, and return exactly s for t01 <= 0 and e for t01 >= 1.
namespace EaseUtil {

ENUM(Ease, int32_t, Linear = 0, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InSinus, OutSinus, InOutSinus, InExpo, OutExpo,
     InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack);

// Returns s until the end for an unknown kind.
float Easing(Ease ease, float s, float e, float t01);
// Returns s until the end for kinds that the list above lacks.
float Easing(engine::Ease ease, float s, float e, float t01);

// Declares InSine(s, e, t01) and so on.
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

// Exchanges In and Out. Other kinds are returned unchanged.
Ease Reverse(Ease ease);
engine::Ease Reverse(engine::Ease ease);

// Sends an eased value in each frame for the given seconds, and finally the end value. Without a delay, the first value
// is sent while subscribing. If ct is cancelled, the stream stops without completing. It also stops when the
// subscription's owner is destroyed.
Observable<float> EaseAsync(Ease ease, float begin, float end, float time, float delay, bool ignore_timescale,
                            CancelToken ct);
Observable<float> EaseAsync(engine::Ease ease, float begin, float end, float time, float delay, bool ignore_timescale,
                            CancelToken ct);

} // namespace EaseUtil
