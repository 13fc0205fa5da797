#pragma once

#include "core/extensions/Change.h"

// One call for a change of a transform, on any of its object's components. Set, Add, Sub, Mul, Div, Rem (the remainder)
// and Pow, followed by the property:
//     SetLocalPosition(m_Icon, 3, 4);     AddEulerAngles(m_Needle, Axis::Z, 6);     MulLocalScale(m_Icon, 2);
// With x and y alone Set puts z to 0, and the others leave it. A 0 divides like a 1. An axis that the property lacks
// changes nothing.
namespace Extensions {

EXTENSION_CHANGES(LocalPosition, PointParts)
EXTENSION_CHANGES(Position, PointParts)
EXTENSION_CHANGES(LocalEulerAngles, SpaceParts)
EXTENSION_CHANGES(EulerAngles, SpaceParts)
EXTENSION_CHANGES(LocalScale, ScaleParts)
// The four numbers of a rotation, each by itself.
EXTENSION_CHANGES(LocalRotation, RotationParts)
EXTENSION_CHANGES(Rotation, RotationParts)

template <class... Given>
void SetLocalPosition(const Ref<SceneObject>& target, const Given&... pos) {
    SetLocalPosition(target->GetTransform(), pos...);
}

} // namespace Extensions
