#pragma once

#include "core/Prelude.h"
#include "engine/values/Quaternion.h"

namespace engine {
class RectTransform;
class Transform;
} // namespace engine

namespace Types {

// A position, angles and a scale for a transform. EnableType tells which of them are set.
class Posture {
public:
    // These can be combined.
    ENUM(TransformType, int32_t, Position = 2, Angles = 4, Scale = 8);

    int32_t EnableType = 0;

    // Setting a part also marks it in EnableType.
    Vector3 Position() const { return m_Position; }
    void SetPosition(Vector3 position) { Carry(TransformType::Position, m_Position, position); }
    Vector3 EularAngles() const { return m_EularAngles; }
    void SetEularAngles(Vector3 degrees) { Carry(TransformType::Angles, m_EularAngles, degrees); }
    Vector3 Scale() const { return m_Scale; }
    void SetScale(Vector3 scale) { Carry(TransformType::Scale, m_Scale, scale); }
    Quaternion Rotation() const { return Quaternion::Euler(m_EularAngles); }
    void SetRotation(const Quaternion& rotation) { SetEularAngles(rotation.EulerAngles()); }

    // Reads all three parts from the local transform. For a rectangle, the position is its anchored position.
    static Posture FromLocalTransform(Ref<Transform> from);
    static Posture FromLocalTransform(Ref<RectTransform> from);
    // Sets the local position, even if the posture was read from a rectangle.
    void Apply(Ref<Transform> t) const;
    // True if the parts that are set equal those of the transform, up to rounding errors.
    bool EqualsLocal(Ref<Transform> t) const;
    bool EqualsGlobal(Ref<Transform> t) const;

    bool Carries(TransformType part) const { return (EnableType & static_cast<int32_t>(part)) != 0; }

private:
    void Carry(TransformType part, Vector3& member, Vector3 value) {
        member = value;
        EnableType |= static_cast<int32_t>(part);
    }
    bool Equals(Vector3 position, Vector3 angles, Vector3 scale) const;

    Vector3 m_Position;
    Vector3 m_EularAngles;
    Vector3 m_Scale = Vector3::One;
};

} // namespace Types
