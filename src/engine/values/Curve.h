#pragma once

#include "engine/describe/Enum.h"

namespace engine {

// How a curve continues outside of its keys.
ENUM(CurveWrap, int32_t, Clamp = 0, Loop, PingPong);

// A point of a curve with the slopes on its two sides; an infinite slope makes a step.
struct CurveKey {
    float time = 0;
    float value = 0;
    float inTangent = 0;
    float outTangent = 0;
    friend bool operator==(const CurveKey&, const CurveKey&) = default;
};

// A smooth line through keys, evaluated anywhere. One without keys is 0 everywhere.
struct Curve {
    List<CurveKey> keys; // by rising time
    CurveWrap before = CurveWrap::Clamp;
    CurveWrap after = CurveWrap::Clamp;

    static Curve Linear(float fromTime, float from, float toTime, float to);
    // A curve that is flat at both ends.
    static Curve EaseInOut(float fromTime, float from, float toTime, float to);
    static Curve Constant(float value) { return Linear(0, value, 1, value); }

    float Evaluate(float time) const;
    // The time of the last key.
    float Length() const { return keys.IsEmpty() ? 0 : keys.Last().time; }
    // Keeps the keys in order of time.
    void Add(const CurveKey& key);

    friend bool operator==(const Curve&, const Curve&) = default;
};

} // namespace engine
