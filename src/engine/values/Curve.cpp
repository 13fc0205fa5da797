/*
 * Evaluates keyed curves: a time outside the keys is first folded back into their range, then a
 * binary search finds the two neighbouring keys, and a cubic joins them. This relies on keys
 * sorted by time, which Add maintains.
 */
#include "engine/values/Curve.h"

#include <cmath>

namespace engine {

namespace {

float Between(const CurveKey& a, const CurveKey& b, float time) {
    if (std::isinf(a.outTangent) || std::isinf(b.inTangent)) return a.value;
    const float span = b.time - a.time;
    const float t = (time - a.time) / span, t2 = t * t, t3 = t2 * t;
    // Cubic Hermite form; the slopes are per unit of time, so span scales them to t, which runs
    // from 0 to 1.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.outTangent + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * span * b.inTangent;
}

} // namespace

Curve Curve::Linear(float fromTime, float from, float toTime, float to) {
    const float slope = toTime == fromTime ? 0 : (to - from) / (toTime - fromTime);
    return {{{fromTime, from, slope, slope}, {toTime, to, slope, slope}}};
}

Curve Curve::EaseInOut(float fromTime, float from, float toTime, float to) {
    return {{{fromTime, from}, {toTime, to}}};
}

float Curve::Evaluate(float time) const {
    if (keys.IsEmpty()) return 0;
    const CurveKey& first = keys.First();
    const CurveKey& last = keys.Last();
    const float span = last.time - first.time;
    if (time < first.time || time > last.time) {
        const CurveWrap wrap = time < first.time ? before : after;
        // A zero span or an infinite time would make fmod return NaN.
        if (wrap == CurveWrap::Clamp || !(span > 0) || std::isinf(time))
            return time < first.time ? first.value : last.value;
        const float period = wrap == CurveWrap::Loop ? span : 2 * span;
        float offset = std::fmod(time - first.time, period);
        if (offset < 0) offset += period;
        // PingPong runs backwards in the second half: with keys from 0 to 2, time 3 gives offset 3
        // of period 4, and so time 1.
        time = first.time + (offset > span ? period - offset : offset);
    }

    int low = 0, high = keys.Count(); // binary search for the last key that isn't later
    while (high - low > 1) {
        const int middle = (low + high) / 2;
        (keys[middle].time <= time ? low : high) = middle;
    }
    // At the time of the last key there is no right neighbour.
    return high == keys.Count() ? keys[low].value : Between(keys[low], keys[high], time);
}

void Curve::Add(const CurveKey& key) {
    int place = keys.Count();
    while (place > 0 && keys[place - 1].time > key.time) --place;
    keys.Insert(place, key);
}

} // namespace engine
