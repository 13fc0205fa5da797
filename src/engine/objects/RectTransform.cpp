/*
 * Computes the size and position of a rectangle from its anchors, pivot and size delta, relative
 * to the parent rectangle. Sizes are computed on demand and cached; the setters go through Change
 * or ChangeSize, and the latter also discards the cached sizes that depend on the changed value.
 */
#include "engine/objects/RectTransform.h"

namespace engine {

COMPONENT(RectTransform, BASE(Transform), FIELD_AS(m_AnchorMin, "AnchorMin"), FIELD_AS(m_AnchorMax, "AnchorMax"),
          FIELD_AS(m_Pivot, "Pivot"), FIELD_AS(m_SizeDelta, "SizeDelta"),
          FIELD_AS(m_AnchoredPosition, "AnchoredPosition"));

// For a parent of 200 x 100, anchors from (0, 0) to (1, 0.5) and a size delta of (10, 20), the
// size is (210, 70). Without a parent rectangle it is the size delta alone.
Vector2 RectTransform::PresentSize() const {
    if (m_SizeHolds) return m_Size;
    const RectTransform* parent = ParentRect();
    const Vector2 above = parent ? parent->PresentSize() : Vector2();
    m_Size = above * (m_AnchorMax - m_AnchorMin) + m_SizeDelta;
    m_SizeHolds = true;
    return m_Size;
}

// The size delta enters the size as a plain summand, so adding the missing difference is enough.
// If a width of 210 includes a delta of 10, asking for 150 makes the delta -50.
void RectTransform::SetSize(Vector2 size) { SetSizeDelta(m_SizeDelta + (size - PresentSize())); }

Rect RectTransform::GetRect() const {
    const Vector2 size = Size();
    return {-m_Pivot.x * size.x, -m_Pivot.y * size.y, size.x, size.y};
}

void RectTransform::Change(Vector2& part, Vector2 value) {
    if (part == value) return;
    part = value;
    Moved();
}

void RectTransform::ChangeSize(Vector2& part, Vector2 value) {
    if (part == value) return;
    part = value;
    Moved();
    Resized();
}

// If the cached size is already outdated, the children that stretch with it are too, so the
// descent can stop. Children whose two anchors are equal don't depend on this size and keep
// theirs. The callback runs in either case.
void RectTransform::Resized() {
    if (std::exchange(m_SizeHolds, false)) {
        for (Transform* child : m_Children)
            if (RectTransform* rect = child->AsRect(); rect && rect->m_AnchorMin != rect->m_AnchorMax) rect->Resized();
    }
    if (s_WhenChanged) s_WhenChanged(*this);
}

// Finds the point between the anchors at the fraction given by the pivot. With a parent 200 wide
// and pivot 0.5, anchors from 0 to 1 and an own pivot of 0.25, x is 200 * (0.25 - 0.5) = -50.
Vector2 RectTransform::AnchorPoint() const {
    const RectTransform* parent = ParentRect();
    if (!parent) return {0, 0};
    const Vector2 inParent = m_AnchorMin + (m_AnchorMax - m_AnchorMin) * m_Pivot;
    return parent->PresentSize() * (inParent - parent->m_Pivot);
}

Vector3 RectTransform::LocalPosition() const {
    const Vector2 place = AnchorPoint() + m_AnchoredPosition;
    return {place.x, place.y, Transform::LocalPosition().z};
}

// x and y are kept only as the anchored position, and the base class stores just z; LocalPosition
// puts them together again.
void RectTransform::SetLocalPosition(Vector3 position) {
    SetAnchoredPosition(Vector2(position) - AnchorPoint());
    Transform::SetLocalPosition({0, 0, position.z});
}

Vector2 RectTransform::OffsetMin() const { return m_AnchoredPosition - m_SizeDelta * m_Pivot; }
Vector2 RectTransform::OffsetMax() const { return m_AnchoredPosition + m_SizeDelta * (Vector2::One - m_Pivot); }

// Moves the lower left corner and leaves OffsetMax unchanged. With position 0, size delta 100 and
// pivot 0.5, changing the offset from -50 to -30 gives position 10 and delta 80, so the maximum
// stays at 50.
void RectTransform::SetOffsetMin(Vector2 offset) {
    const Vector2 moved = offset - OffsetMin();
    SetAnchoredPosition(m_AnchoredPosition + moved * (Vector2::One - m_Pivot));
    SetSizeDelta(m_SizeDelta - moved);
}

// The mirror image of SetOffsetMin: the position shifts by the pivot's share of the movement, so
// the lower left corner stays in place.
void RectTransform::SetOffsetMax(Vector2 offset) {
    const Vector2 moved = offset - OffsetMax();
    SetAnchoredPosition(m_AnchoredPosition + moved * m_Pivot);
    SetSizeDelta(m_SizeDelta + moved);
}

} // namespace engine
