/*
 * Turns presses and drags into a share from 0 to 1 along the handle's parent, and places parts by
 * their anchors. OnPointerDown notes the grip, then Follow computes the share and hands it to the
 * derived SlideTo. The direction is handled only in Span and Follow, so derived classes work with
 * shares that grow with the value.
 */
#include "engine/ui/SlideWidget.h"

#include "engine/objects/RectTransform.h"
#include "engine/values/Numbers.h"

namespace engine {

DESCRIBE(SlideWidget, BASE(Selectable), FIELD_AS(m_Handle, "Handle"), FIELD_AS(m_Direction, "Direction"));

Ref<RectTransform> SlideWidget::Handle() const { return m_Handle; }
void SlideWidget::SetHandle(Ref<RectTransform> handle) {
    m_Handle = handle;
    ShowValue();
}
void SlideWidget::SetDirection(SlideDirection direction) {
    m_Direction = direction;
    ShowValue();
}

void SlideWidget::OnEnable() {
    Selectable::OnEnable();
    ShowValue();
}

void SlideWidget::Span(RectTransform& rect, float from, float to) const {
    // Mirrors the range: 0 to 0.3 becomes 0.7 to 1. The swap keeps the smaller anchor first.
    if (IsReversed()) {
        std::swap(from, to);
        from = 1 - from;
        to = 1 - to;
    }
    rect.SetAnchorMin(IsHorizontal() ? Vector2(from, 0) : Vector2(0, from));
    rect.SetAnchorMax(IsHorizontal() ? Vector2(to, 1) : Vector2(1, to));
}

void SlideWidget::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (!m_Handle || !CanInteract()) return;
    const Vector2 at = event.PositionIn(m_Handle);
    const Rect handle = m_Handle->GetRect();
    // Keeps the handle from jumping when it is pressed off its centre. For a press beside it, 0
    // brings its centre to the finger.
    m_Grip = !handle.Contains(at) ? 0 : IsHorizontal() ? at.x - handle.Center().x : at.y - handle.Center().y;
    Follow(event);
}

void SlideWidget::OnDrag(PointerEvent& event) { Follow(event); }

void SlideWidget::Follow(const PointerEvent& event) {
    if (!m_Handle || !CanInteract()) return;
    const Ref<Transform> track = m_Handle->Parent();
    if (!track || !track->AsRect()) return;
    const Vector2 at = event.PositionIn(track);
    const Rect area = track->AsRect()->GetRect();
    const Vector2 anchored = m_Handle->AnchorMax() - m_Handle->AnchorMin();
    // The centre of the handle can only move within the area minus the handle's own size.
    const float place = IsHorizontal() ? at.x - area.x : at.y - area.y;
    const float size = IsHorizontal() ? area.width : area.height;
    const float own = size * (IsHorizontal() ? anchored.x : anchored.y);
    // A handle that fills the area has no way to go, and the division below needs a positive
    // range.
    if (size <= own) return;
    // With a size of 200, a handle of 50 and no grip, a finger at 100 gives (100 - 25) / 150 =
    // 0.5.
    const float share = Clamp01((place - m_Grip - own / 2) / (size - own));
    SlideTo(IsReversed() ? 1 - share : share);
}

} // namespace engine
