/*
 * Turns named edges, corners and axes into the numbers for a rectangle's anchors and pivot. Pivots
 * run from 0 at the left and bottom to 1 at the right and top.
 */
#include "core/extensions/RectTransformExtensions.h"

#include "core/define/Common.h"
#include "engine/objects/RectTransform.h"

namespace Extensions {

using namespace Define::Common;

void SetStretch(const Ref<RectTransform>& target, Axis axis) {
    // Sets the anchors only; the size delta, position and pivot aren't reset here.
    SetAnchorMin(target, axis, 0);
    SetAnchorMax(target, axis, 1);
}

void SetPivot(const Ref<RectTransform>& target, PivotCross pivot) {
    // These lie on the middle of an edge, so the other coordinate is 0.5.
    switch (pivot) {
        case PivotCross::Top: return target->SetPivot({0.5f, 1});
        case PivotCross::Bottom: return target->SetPivot({0.5f, 0});
        case PivotCross::Left: return target->SetPivot({0, 0.5f});
        case PivotCross::Right: return target->SetPivot({1, 0.5f});
    }
}

void SetPivot(const Ref<RectTransform>& target, PivotSlant pivot) {
    switch (pivot) {
        case PivotSlant::TopLeft: return target->SetPivot({0, 1});
        case PivotSlant::TopRight: return target->SetPivot({1, 1});
        case PivotSlant::BottomLeft: return target->SetPivot({0, 0});
        case PivotSlant::BottomRight: return target->SetPivot({1, 0});
    }
}

} // namespace Extensions
