#pragma once

#include "engine/async/UiEvent.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/values/Rect.h"

namespace engine {

class RectTransform;
class ScrollBar;

// What happens at the ends of the content: it can be pulled beyond them and springs back, it stops, or it continues.
ENUM(ScrollEnds, int32_t, Elastic = 0, Hard, Open);

// Shows a part of a larger content, which the player can scroll. Derived classes may override the drag handlers, and
// code may call them with its own events.
class ScrollView : public Component, public DragHandler {
public:
    // Raised in every frame in which the content has moved for any reason, with the position.
    UiEvent<Vector2> OnChanged;

    Ref<RectTransform> Content() const;
    void SetContent(Ref<RectTransform> content);
    // The area in which the content is visible. By default the object's own rectangle.
    Ref<RectTransform> Viewport() const;

    // The directions in which the player can scroll.
    bool ScrollsHorizontally() const { return m_ScrollsHorizontally; }
    bool ScrollsVertically() const { return m_ScrollsVertically; }
    void SetScrolls(bool horizontally, bool vertically);
    void SetEnds(ScrollEnds ends) { m_Ends = ends; }
    // Whether the content keeps moving for a while after a drag.
    void SetInertia(bool inertia) { m_HasInertia = inertia; }

    // The scroll bars. They are inactive if there is nothing to scroll.
    Ref<ScrollBar> HorizontalBar() const;
    Ref<ScrollBar> VerticalBar() const;
    void SetBars(Ref<ScrollBar> horizontal, Ref<ScrollBar> vertical);

    // x from 0 (left) to 1 (right), y from 0 (bottom) to 1 (top). Content that fits is aligned to the upper left.
    Vector2 Position() const;
    // Moves the content without an animation.
    void SetPosition(Vector2 position);
    void SetHorizontalPosition(float position) { SetPosition({position, Position().y}); }
    void SetVerticalPosition(float position) { SetPosition({Position().x, position}); }
    // In units of the viewport per second.
    Vector2 Velocity() const { return m_Velocity; }
    void StopMovement() { m_Velocity = {}; }
    bool IsDragging() const { return m_IsDragging; } // true while a finger drags the content
    // Called for the mouse wheel over the view. Scrolls vertically, or horizontally if that is the only direction.
    virtual void TurnWheel(float steps);

    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;

private:
    // The content's rectangle in the coordinates of the viewport.
    Rect ContentArea() const;
    // Returns how far the content must move so that it leaves no gap.
    Vector2 Gap(const Rect& area) const;
    void MoveContent(Vector2 by);
    void FollowSpeed(float seconds);
    void Glide(float seconds);
    void FollowWheel(float seconds);
    void ShowBars(const Rect& area);
    void HearBars(bool hears);

    Ref<RectTransform> m_Content;
    Ref<RectTransform> m_Viewport;
    Ref<ScrollBar> m_HorizontalBar;
    Ref<ScrollBar> m_VerticalBar;
    bool m_ScrollsHorizontally = true;
    bool m_ScrollsVertically = true;
    bool m_HasInertia = true;
    ScrollEnds m_Ends = ScrollEnds::Elastic;

    bool m_IsDragging = false;
    int32_t m_Finger = -1;
    uint64_t m_BeginFrame = 0; // the frame in which the drag started
    Vector2 m_DragStart;       // the position of the finger
    Vector2 m_ContentStart;    // the position of the content at that time
    Vector2 m_Velocity, m_SpeedFrom;
    Vector2 m_WheelWay; // the remaining distance of a turn of the mouse wheel
    Rect m_LastArea;

    DESCRIBED(ScrollView);
};

} // namespace engine
