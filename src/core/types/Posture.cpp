/*
 * Copies position, angles and scale between transforms and postures, and compares them. Reading
 * goes through the setters, which mark each part as set; applying and comparing skip the parts
 * without a mark. A posture with no marks therefore changes nothing and equals any transform that
 * isn't null.
 */
#include "core/types/Posture.h"

#include "core/extensions/NumberExtensions.h"
#include "engine/objects/RectTransform.h"

namespace Types {

Posture Posture::FromLocalTransform(Ref<Transform> from) {
    Posture posture;
    posture.SetPosition(from->LocalPosition());
    posture.SetEularAngles(from->LocalEulerAngles());
    posture.SetScale(from->LocalScale());
    return posture;
}

Posture Posture::FromLocalTransform(Ref<RectTransform> from) {
    // The cast selects the overload for plain transforms. Without it, this function would call
    // itself without end.
    Posture posture = FromLocalTransform(Ref<Transform>(from));
    // Replaces the local position just read, while angles and scale stay.
    posture.SetPosition(from->AnchoredPosition());
    return posture;
}

void Posture::Apply(Ref<Transform> t) const {
    if (Carries(TransformType::Position)) t->SetLocalPosition(m_Position);
    if (Carries(TransformType::Angles)) t->SetLocalEulerAngles(m_EularAngles);
    if (Carries(TransformType::Scale)) t->SetLocalScale(m_Scale);
}

bool Posture::EqualsLocal(Ref<Transform> t) const {
    return t && Equals(t->LocalPosition(), t->LocalEulerAngles(), t->LocalScale());
}

// Compares with world values, so a posture read by FromLocalTransform generally matches only where
// the parents add no offset, turn or scale.
bool Posture::EqualsGlobal(Ref<Transform> t) const {
    return t && Equals(t->Position(), t->EulerAngles(), t->WorldScale());
}

bool Posture::Equals(Vector3 position, Vector3 angles, Vector3 scale) const {
    // A part that isn't set fits anything. Angles are compared as plain numbers, so 0 and 360
    // degrees differ.
    const auto fits = [&](TransformType part, Vector3 a, Vector3 b) {
        return !Carries(part) || (Approximately(a.x, b.x) && Approximately(a.y, b.y) && Approximately(a.z, b.z));
    };
    return fits(TransformType::Position, m_Position, position) && fits(TransformType::Angles, m_EularAngles, angles) &&
           fits(TransformType::Scale, m_Scale, scale);
}

} // namespace Types
