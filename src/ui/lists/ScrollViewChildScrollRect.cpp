/*
 * Holds a drag back until its direction is clear, then sends it either to this view or to the
 * parent.
 */
#include "ui/lists/ScrollViewChildScrollRect.h"

#include <cmath>

COMPONENT(ScrollViewChildScrollRect, BASE(ScrollView), FIELD(ParentScrollRect));

void ScrollViewChildScrollRect::OnBeginDrag(PointerEvent& event) {
    m_Owner = Owner::Unknown; // the end of the last drag may not have arrived
    ScrollView::OnBeginDrag(event);
}

void ScrollViewChildScrollRect::OnDrag(PointerEvent& event) {
    if (m_Owner == Owner::Unknown) {
        const Vector2 moved = event.Position - event.PressPosition;
        const float across = std::abs(moved.x), along = std::abs(moved.y);
        if (across == along) return;
        // A movement of (12, 5) in a vertical list goes to the parent, (5, 12) stays here. Without
        // a parent, this view keeps both.
        m_Owner = ParentScrollRect && (across > along) == ScrollsVertically() ? Owner::Parent : Owner::Mine;
        if (m_Owner == Owner::Mine) return;
        // The parent has not seen this drag begin, so it gets the opening calls before its first
        // OnDrag.
        ParentScrollRect->OnPotentialDrag(event);
        ParentScrollRect->OnBeginDrag(event);
        return;
    }
    if (m_Owner == Owner::Mine) ScrollView::OnDrag(event);
    else if (ParentScrollRect) ParentScrollRect->OnDrag(event);
}

void ScrollViewChildScrollRect::OnEndDrag(PointerEvent& event) {
    // The exchange resets the owner for the next drag, whoever had this one.
    if (std::exchange(m_Owner, Owner::Unknown) == Owner::Parent && ParentScrollRect) ParentScrollRect->OnEndDrag(event);
    ScrollView::OnEndDrag(event); // the drag has begun in this view as well
}
