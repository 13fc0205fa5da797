/*
 * Builds tweens of position, scale, size and rotation. Most pass a getter and setter pair to
 * TweenProperty, which needs no class of its own. Rotations by angles adjust their start after
 * reading it, and looking at a point blends between two quaternions; these two have their own
 * motions.
 */
#include "engine/tween/TransformTweens.h"

#include "engine/tween/ValueMotion.h"

namespace engine {

namespace {

using detail::ValueMotion;

// Interpolates the three Euler angles separately. Get and Set decide between world and local
// angles.
template <auto Get, auto Set>
Tween TweenAngles(Ref<Transform> target, Vector3 degrees, float seconds, Turn turn) {
    class Motion : public ValueMotion<Vector3> {
    public:
        Motion(Transform* object, Vector3 end, Turn turn)
            : ValueMotion(end, detail::GetterOf<Get>(object), detail::SetterOf<Set, Vector3>(object)), m_Turn(turn) {}
        void Begin(bool relative) override {
            // Must come first, as it sets the m_Start and m_End that the correction below uses.
            ValueMotion::Begin(relative);
            // Relative angles stay as given, so a relative turn of 720 degrees makes two full
            // rounds, even with Turn::Short.
            if (relative || m_Turn == Turn::Full) return;
            // Moves the start by full turns, so that the shorter way to the end remains.
            const Vector3 way = m_End - m_Start;
            // std::remainder returns a way between -180 and 180. From 350 to 10 the way is -340,
            // which becomes 20, so the start moves to -10: the same rotation, but 20 degrees from
            // the end instead of 340. The end itself keeps the given number.
            m_Start = m_End - Vector3(std::remainder(way.x, 360.0f), std::remainder(way.y, 360.0f),
                                      std::remainder(way.z, 360.0f));
        }

    private:
        Turn m_Turn;
    };
    return Tween(target, std::make_unique<Motion>(&*target, degrees, turn), seconds);
}

// Turns directly from one orientation to another instead of changing each angle by itself.
class LookMotion : public Motion {
public:
    LookMotion(Transform* of, Vector3 point, Vector3 up) : m_Of(of), m_Point(point), m_Up(up) {}
    // Fixes the end rotation once, from the position at this time. If the object moves during the
    // tween, the end isn't adjusted. The point is always in world space, so being relative has no
    // effect.
    void Begin(bool) override {
        m_Start = m_Of->Rotation();
        m_End = Quaternion::LookRotation(m_Point - m_Of->Position(), m_Up);
    }
    // Ignores the number of rounds, so incremental loops repeat the same turn.
    void Apply(float share, int) override { m_Of->SetRotation(Slerp(m_Start, m_End, share)); }
    // Computes both rotations itself, and so doesn't depend on Begin having run.
    float Length(bool) override {
        return Angle(m_Of->Rotation(), Quaternion::LookRotation(m_Point - m_Of->Position(), m_Up));
    }

private:
    Transform* m_Of;
    Vector3 m_Point;
    Vector3 m_Up;
    Quaternion m_Start;
    Quaternion m_End;
};

} // namespace

// Expands to two template arguments: PROPERTY(Transform, Position) becomes &Transform::Position,
// &Transform::SetPosition. It works only for properties that follow this naming.
#define PROPERTY(Class, Name) &Class::Name, &Class::Set##Name

Tween TweenPosition(Ref<Transform> target, Vector3 end, float seconds) {
    return TweenProperty<PROPERTY(Transform, Position)>(target, end, seconds);
}
// The extra member pointer selects one component, so the end is a number rather than a vector. The
// other single-axis tweens do the same.
Tween TweenX(Ref<Transform> target, float end, float seconds) {
    return TweenProperty<PROPERTY(Transform, Position), &Vector3::x>(target, end, seconds);
}
Tween TweenY(Ref<Transform> target, float end, float seconds) {
    return TweenProperty<PROPERTY(Transform, Position), &Vector3::y>(target, end, seconds);
}
Tween TweenZ(Ref<Transform> target, float end, float seconds) {
    return TweenProperty<PROPERTY(Transform, Position), &Vector3::z>(target, end, seconds);
}

Tween TweenLocalPosition(Ref<Transform> target, Vector3 end, float seconds) {
    return TweenProperty<PROPERTY(Transform, LocalPosition)>(target, end, seconds);
}
Tween TweenLocalX(Ref<Transform> target, float end, float seconds) {
    return TweenProperty<PROPERTY(Transform, LocalPosition), &Vector3::x>(target, end, seconds);
}
Tween TweenLocalY(Ref<Transform> target, float end, float seconds) {
    return TweenProperty<PROPERTY(Transform, LocalPosition), &Vector3::y>(target, end, seconds);
}
Tween TweenLocalZ(Ref<Transform> target, float end, float seconds) {
    return TweenProperty<PROPERTY(Transform, LocalPosition), &Vector3::z>(target, end, seconds);
}

Tween TweenScale(Ref<Transform> target, Vector3 end, float seconds) {
    return TweenProperty<PROPERTY(Transform, LocalScale)>(target, end, seconds);
}
// Uses the same end for all three axes.
Tween TweenScale(Ref<Transform> target, float end, float seconds) {
    return TweenScale(target, Vector3::All(end), seconds);
}

Tween TweenAnchoredPosition(Ref<RectTransform> target, Vector2 end, float seconds) {
    return TweenProperty<PROPERTY(RectTransform, AnchoredPosition)>(target, end, seconds);
}
Tween TweenAnchoredX(Ref<RectTransform> target, float end, float seconds) {
    return TweenProperty<PROPERTY(RectTransform, AnchoredPosition), &Vector2::x>(target, end, seconds);
}
Tween TweenAnchoredY(Ref<RectTransform> target, float end, float seconds) {
    return TweenProperty<PROPERTY(RectTransform, AnchoredPosition), &Vector2::y>(target, end, seconds);
}
Tween TweenSize(Ref<RectTransform> target, Vector2 end, float seconds) {
    return TweenProperty<PROPERTY(RectTransform, SizeDelta)>(target, end, seconds);
}

Tween TweenRotation(Ref<Transform> target, Vector3 degrees, float seconds, Turn turn) {
    return TweenAngles<PROPERTY(Transform, EulerAngles)>(target, degrees, seconds, turn);
}
Tween TweenLocalRotation(Ref<Transform> target, Vector3 degrees, float seconds, Turn turn) {
    return TweenAngles<PROPERTY(Transform, LocalEulerAngles)>(target, degrees, seconds, turn);
}
// The motion keeps a plain pointer to the transform, and the tween gets the same object as its
// target.
Tween TweenLookAt(Ref<Transform> target, Vector3 point, float seconds, Vector3 up) {
    return Tween(target, std::make_unique<LookMotion>(&*target, point, up), seconds);
}

#undef PROPERTY

} // namespace engine
