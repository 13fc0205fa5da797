/*
 * Builds punches and shakes as lists of offsets from the start value, which SwingMotion visits one
 * after another. All offsets are computed when the tween is created, so further rounds repeat the
 * same movement. Swing sets the last offset to zero, which brings the object back to where it
 * began.
 */
#include "engine/tween/TransformTweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/values/Random.h"

namespace engine {

namespace {

// Moves through the given offsets from the start value, and ends at the start value.
class SwingMotion : public detail::ValueMotion<Vector3> {
public:
    // The base gets an empty end value, as the offsets alone define the movement.
    SwingMotion(std::vector<Vector3> offsets, detail::Closure get, detail::Closure set)
        : ValueMotion({}, std::move(get), std::move(set)), m_Offsets(std::move(offsets)) {}

    // Offsets already count from the start value, so being relative makes no difference.
    void Begin(bool) override { m_Start = Read(); }
    void Apply(float share, int) override {
        if (share >= 1) return m_Set.Call<Vector3>(m_Start);
        // The whole part selects the swing and the fraction is the progress within it. With 5
        // offsets, share 0.5 gives 2.5: halfway in time from offset 1 to offset 2.
        const float position = std::clamp(share, 0.0f, 1.0f) * m_Offsets.size();
        // Guards the index in case the product rounds up to the number of offsets.
        const size_t swing = std::min(static_cast<size_t>(position), m_Offsets.size() - 1);
        const Vector3 from = swing ? m_Offsets[swing - 1] : Vector3::Zero;
        m_Set.Call<Vector3>(m_Start + from + (m_Offsets[swing] - from) * Eased(Ease::OutQuad, position - swing));
    }
    // Start and end are the same, so there is no distance between them.
    float Length(bool) override { return 0; }

private:
    std::vector<Vector3> m_Offsets; // the last one is zero
};

template <auto Get, auto Set>
Tween Swing(Ref<Transform> target, std::vector<Vector3> offsets, float seconds) {
    // Needs at least one offset, which CountSwings ensures. The tween as a whole is linear because
    // each swing has its own easing.
    offsets.back() = Vector3::Zero;
    return Tween(target,
                 std::make_unique<SwingMotion>(std::move(offsets), detail::GetterOf<Get>(&*target),
                                               detail::SetterOf<Set, Vector3>(&*target)),
                 seconds)
        .SetEase(Ease::Linear);
}

// At least one swing out and one back: 10 per second for 0.5 seconds gives 5, but for 0.05 seconds
// it gives 0, raised to 2.
int CountSwings(int vibrato, float seconds) { return std::max(static_cast<int>(vibrato * seconds), 2); }

// Returns offsets that swing to and fro, and get smaller.
std::vector<Vector3> Punch(Vector3 punch, float seconds, int vibrato, float elasticity) {
    std::vector<Vector3> offsets(CountSwings(vibrato, seconds));
    // A punch of 10 with elasticity 1 and 5 swings gives 10, -8, 6, -4 and 2, and Swing turns the
    // last into 0. The elasticity scales only the odd, opposite swings.
    for (size_t i = 0; i < offsets.size(); ++i)
        offsets[i] = punch * ((i % 2 ? -elasticity : 1) * (1 - static_cast<float>(i) / offsets.size()));
    return offsets;
}

} // namespace

Tween TweenPunchPosition(Ref<Transform> target, Vector3 punch, float seconds, int vibrato, float elasticity) {
    return Swing<&Transform::LocalPosition, &Transform::SetLocalPosition>(
        target, Punch(punch, seconds, vibrato, elasticity), seconds);
}
Tween TweenPunchScale(Ref<Transform> target, Vector3 punch, float seconds, int vibrato, float elasticity) {
    return Swing<&Transform::LocalScale, &Transform::SetLocalScale>(target, Punch(punch, seconds, vibrato, elasticity),
                                                                    seconds);
}
Tween TweenPunchRotation(Ref<Transform> target, Vector3 punch, float seconds, int vibrato, float elasticity) {
    return Swing<&Transform::LocalEulerAngles, &Transform::SetLocalEulerAngles>(
        target, Punch(punch, seconds, vibrato, elasticity), seconds);
}

// Directions turn in the x-y plane, while z gets an independent random factor for each offset.
Tween TweenShake(Ref<Transform> target, float seconds, Vector3 strength, int vibrato, float randomness, bool fadeOut) {
    std::vector<Vector3> offsets(CountSwings(vibrato, seconds));
    float angle = Random::Range(0.0f, 360.0f);
    for (size_t i = 0; i < offsets.size(); ++i) {
        // Fading shrinks the offsets evenly: 4 of them get the sizes 1, 0.75, 0.5 and 0.25.
        const float size = fadeOut ? 1 - static_cast<float>(i) / offsets.size() : 1;
        const float radians = angle * 3.1415927f / 180;
        offsets[i] = strength * Vector3(std::cos(radians), std::sin(radians), Random::Range(-1.0f, 1.0f)) * size;
        // The angle may grow past 360, as sine and cosine repeat.
        angle += 180 + Random::Range(-randomness, randomness);
    }
    return Swing<&Transform::LocalPosition, &Transform::SetLocalPosition>(target, std::move(offsets), seconds);
}

} // namespace engine
