#pragma once

#include "core/extensions/Change.h"

namespace Define::Common {
enum class PivotCross : int32_t;
enum class PivotSlant : int32_t;
} // namespace Define::Common

namespace engine {
class RectTransform;
}

// The functions of TransformExtensions.h for properties that only rectangles have. They do nothing if the object has no
// rectangle.
//     SetSizeDelta(m_Bar, 200, 40);     AddAnchoredPosition(m_Bar, Axis::Y, 5);
namespace Extensions {

EXTENSION_CHANGES(AnchoredPosition3D, SpaceParts)
EXTENSION_CHANGES(AnchoredPosition, PlaneParts)
EXTENSION_CHANGES(SizeDelta, PlaneParts)
EXTENSION_CHANGES(AnchorMin, PlaneParts)
EXTENSION_CHANGES(AnchorMax, PlaneParts)

// Anchors the rectangle to both sides of its parent along the axis.
void SetStretch(const Ref<RectTransform>& target, Define::Common::Axis axis);
void SetPivot(const Ref<RectTransform>& target, Define::Common::PivotCross pivot);
void SetPivot(const Ref<RectTransform>& target, Define::Common::PivotSlant pivot);

} // namespace Extensions
