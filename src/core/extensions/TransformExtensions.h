#pragma once

#include "core/extensions/Change.h"

// Functions that change one property of a component's transform. The names are Set, Add, Sub, Mul, Div, Rem (remainder)
// or Pow, followed by the property:
//     SetLocalPosition(m_Icon, 3, 4);     AddEulerAngles(m_Needle, Axis::Z, 6);     MulLocalScale(m_Icon, 2);
// If only x and y are given, Set changes z to 0, and the other functions leave z alone. Div and Rem treat 0 as 1. An
// axis that the property doesn't have is ignored.
namespace Extensions {

EXTENSION_CHANGES(LocalPosition, PointParts)
EXTENSION_CHANGES(Position, PointParts)
EXTENSION_CHANGES(LocalEulerAngles, SpaceParts)
EXTENSION_CHANGES(EulerAngles, SpaceParts)
EXTENSION_CHANGES(LocalScale, ScaleParts)
// Changes the four numbers of the quaternion individually.
EXTENSION_CHANGES(LocalRotation, RotationParts)
EXTENSION_CHANGES(Rotation, RotationParts)

template <class... Given>
void SetLocalPosition(const Ref<SceneObject>& target, const Given&... pos) {
    SetLocalPosition(target->GetTransform(), pos...);
}

} // namespace Extensions
