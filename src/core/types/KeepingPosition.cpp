/*
 * Computes how far a new pivot or new anchors would shift a rectangle, sets them, and then changes
 * the anchored position, and for anchors also the size delta, by the opposite amount. The shifts
 * depend on the old values, so they are computed before the setters run. The overloads with fewer
 * or separate numbers forward to the versions that take vectors.
 */
#include "core/types/KeepingPosition.h"

#include "engine/objects/RectTransform.h"

namespace Types {

void SetPivotWithKeepingPosition(const Ref<RectTransform>& rectTransform, Vector2 targetPivot) {
    // With both anchors at one point, a width of 100 and a pivot moved from 0 to 0.5, this is 50:
    // the new pivot lies 50 further right, and so must the anchored position.
    const Vector2 moved = (targetPivot - rectTransform->Pivot()) * rectTransform->SizeDelta();
    rectTransform->SetPivot(targetPivot);
    rectTransform->SetAnchoredPosition(rectTransform->AnchoredPosition() + moved);
}
void SetPivotWithKeepingPosition(const Ref<RectTransform>& rectTransform, float x, float y) {
    SetPivotWithKeepingPosition(rectTransform, {x, y});
}

void SetAnchorWithKeepingPosition(const Ref<RectTransform>& rectTransform, Vector2 targetMinAnchor,
                                  Vector2 targetMaxAnchor) {
    RectTransform& rect = *rectTransform;
    const Ref<RectTransform> parent = rect.Parent().As<RectTransform>();
    // Without a rectangle as parent, both shifts are zero, and only the anchors change.
    const Vector2 above = parent ? parent->Size() : Vector2::Zero;
    // In a parent 200 wide, moving the x anchors from 0 and 0 to 0 and 1 gives min 0 and max 200.
    // The size delta then falls by 200, which cancels the stretching.
    const Vector2 min = (targetMinAnchor - rect.AnchorMin()) * above,
                  max = (targetMaxAnchor - rect.AnchorMax()) * above;
    rect.SetAnchorMin(targetMinAnchor);
    rect.SetAnchorMax(targetMaxAnchor);
    rect.SetSizeDelta(rect.SizeDelta() + min - max);
    // The anchored position is measured from a point between the anchors, at the pivot's share of
    // the way. With min 0, max 200 and pivot 0.5, that point moves by 100, so 100 is subtracted.
    rect.SetAnchoredPosition(rect.AnchoredPosition() - max * rect.Pivot() - min * (Vector2::One - rect.Pivot()));
}
void SetAnchorWithKeepingPosition(const Ref<RectTransform>& rectTransform, Vector2 targetAnchor) {
    SetAnchorWithKeepingPosition(rectTransform, targetAnchor, targetAnchor);
}
void SetAnchorWithKeepingPosition(const Ref<RectTransform>& rectTransform, float x, float y) {
    SetAnchorWithKeepingPosition(rectTransform, {x, y});
}
void SetAnchorWithKeepingPosition(const Ref<RectTransform>& rectTransform, float minX, float minY, float maxX,
                                  float maxY) {
    SetAnchorWithKeepingPosition(rectTransform, {minX, minY}, {maxX, maxY});
}

} // namespace Types
