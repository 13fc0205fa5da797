#include "engine/objects/RectTransform.h"

namespace engine {

COMPONENT(RectTransform, BASE(Transform), FIELD_AS(m_AnchorMin, "AnchorMin"), FIELD_AS(m_AnchorMax, "AnchorMax"),
          FIELD_AS(m_Pivot, "Pivot"), FIELD_AS(m_SizeDelta, "SizeDelta"),
          FIELD_AS(m_AnchoredPosition, "AnchoredPosition"));

namespace {

const RectTransform* ParentOf(const RectTransform& rect) { return dynamic_cast<const RectTransform*>(rect.Parent().Get()); }

} // namespace

Vector2 RectTransform::Size() const {
    const RectTransform* parent = ParentOf(*this);
    const Vector2 above = parent ? parent->Size() : Vector2{0, 0};
    return above * (m_AnchorMax - m_AnchorMin) + m_SizeDelta;
}

Rect RectTransform::GetRect() const {
    const Vector2 size = Size();
    return {-m_Pivot.x * size.x, -m_Pivot.y * size.y, size.x, size.y};
}

Vector2 RectTransform::AnchorPoint() const {
    const RectTransform* parent = ParentOf(*this);
    if (!parent) return {0, 0};
    const Vector2 inParent = m_AnchorMin + (m_AnchorMax - m_AnchorMin) * m_Pivot;
    return parent->Size() * (inParent - parent->m_Pivot);
}

Vector3 RectTransform::LocalPosition() const {
    const Vector2 place = AnchorPoint() + m_AnchoredPosition;
    return {place.x, place.y, Transform::LocalPosition().z};
}

void RectTransform::SetLocalPosition(Vector3 position) {
    m_AnchoredPosition = Vector2{position.x, position.y} - AnchorPoint();
    Transform::SetLocalPosition(position);
}

Vector2 RectTransform::OffsetMin() const { return m_AnchoredPosition - m_SizeDelta * m_Pivot; }
Vector2 RectTransform::OffsetMax() const { return m_AnchoredPosition + m_SizeDelta * (Vector2{1, 1} - m_Pivot); }

void RectTransform::SetOffsetMin(Vector2 offset) {
    const Vector2 moved = offset - OffsetMin();
    m_SizeDelta = m_SizeDelta - moved;
    m_AnchoredPosition = m_AnchoredPosition + moved * (Vector2{1, 1} - m_Pivot);
    Moved();
}

void RectTransform::SetOffsetMax(Vector2 offset) {
    const Vector2 moved = offset - OffsetMax();
    m_SizeDelta = m_SizeDelta + moved;
    m_AnchoredPosition = m_AnchoredPosition + moved * m_Pivot;
    Moved();
}

} // namespace engine
