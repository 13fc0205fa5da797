/*
 * Adds up the movement of a drag and passes it to the ScrollView only once it exceeds the
 * threshold; at that moment the view marks itself in its registered views, which then ignore their
 * drags.
 */
#include "ui/lists/ExclusionScrollRect.h"

#include <cmath>

COMPONENT(ExclusionScrollRect, BASE(ScrollView), FIELD(exclusionScrollRects), FIELD(Threshold));

void ExclusionScrollRect::AddExclusionScrollRect(const Ref<ExclusionScrollRect>& other) {
    exclusionScrollRects.RemoveIf([](const Ref<ExclusionScrollRect>& view) { return !view; });
    exclusionScrollRects.Add(other);
}

void ExclusionScrollRect::OnBeginDrag(PointerEvent& event) {
    m_Moved = {};
    m_HasTaken = false;
    ScrollView::OnBeginDrag(event);
}

void ExclusionScrollRect::OnDrag(PointerEvent& event) {
    // m_TakenBy is not cleared after a drag; IsTaking makes an old entry harmless.
    if (m_TakenBy && m_TakenBy->IsTaking()) return;
    m_Moved = m_Moved + event.Movement;
    if (!m_HasTaken) {
        m_HasTaken = (ScrollsHorizontally() && std::abs(m_Moved.x) > Threshold.x) ||
                     (ScrollsVertically() && std::abs(m_Moved.y) > Threshold.y);
        if (!m_HasTaken) return;
        // Blocking works in one direction, so both views must register each other.
        for (const Ref<ExclusionScrollRect>& other : exclusionScrollRects)
            if (other) other->m_TakenBy = this;
    }
    ScrollView::OnDrag(event);
}
