#include "ui/lists/ExclusionScrollRect.h"

#include <cmath>

COMPONENT(ExclusionScrollRect, BASE(ScrollView), FIELD(exclusionScrollRects), FIELD(Threshold));

void ExclusionScrollRect::AddExclusionScrollRect(const Ref<ExclusionScrollRect>& other) {
    exclusionScrollRects.RemoveIf([](const Ref<ExclusionScrollRect>& view) { return !view; });
    exclusionScrollRects.Add(other);
}

void ExclusionScrollRect::Exclude(bool isExcluded) {
    for (const Ref<ExclusionScrollRect>& other : exclusionScrollRects)
        if (other) other->m_IsExcluded = isExcluded;
}

void ExclusionScrollRect::OnBeginDrag(PointerEvent& event) {
    m_Moved = {};
    ScrollView::OnBeginDrag(event);
}

void ExclusionScrollRect::OnDrag(PointerEvent& event) {
    if (m_IsExcluded) return;
    m_Moved = m_Moved + event.Movement;
    if (!m_HasTaken) {
        m_HasTaken = (ScrollsHorizontally() && std::abs(m_Moved.x) > Threshold.x) ||
                     (ScrollsVertically() && std::abs(m_Moved.y) > Threshold.y);
        if (!m_HasTaken) return;
        Exclude(true);
    }
    ScrollView::OnDrag(event);
}

void ExclusionScrollRect::OnEndDrag(PointerEvent& event) {
    ScrollView::OnEndDrag(event);
    m_HasTaken = false;
    Exclude(false);
}
