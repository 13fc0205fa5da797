#pragma once

#include "engine/async/UiEvent.h"
#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/values/Rect.h"

namespace engine {

class RectTransform;
class ScrollBar;

// What happens at the ends of the content: it can be drawn away from them and springs back, it stops, or it goes on.
ENUM(ScrollEnds, int32_t, Elastic = 0, Hard, Open);

// Shows a part of a larger content and moves it. Derived views may change the drag handlers, and code may call them
// with an event of its own.
class ScrollView : public Component, public DragHandler {
public:
    // In every frame in which the content has moved, for whatever reason, with the position.
    UiEvent<Vector2> OnChanged;

    Ref<RectTransform> Content() const;
    void SetContent(Ref<RectTransform> content);
    // Where the content shows; the object's own rectangle until another one is set.
    Ref<RectTransform> Viewport() const;

    // The ways in which the player can move it.
    bool ScrollsHorizontally() const { return m_ScrollsHorizontally; }
    bool ScrollsVertically() const { return m_ScrollsVertically; }
    void SetScrolls(bool horizontally, bool vertically);
    void SetEnds(ScrollEnds ends) { m_Ends = ends; }
    // Whether it goes on for a while after a drag.
    void SetInertia(bool inertia) { m_HasInertia = inertia; }

    // They follow the content and move it. One that has nothing to scroll is not active.
    Ref<ScrollBar> HorizontalBar() const;
    Ref<ScrollBar> VerticalBar() const;
    void SetBars(Ref<ScrollBar> horizontal, Ref<ScrollBar> vertical);

    // x from 0 at the left to 1 at the right, y from 0 at the bottom to 1 at the top.
    // Content that fits stands at the left and at the top.
    Vector2 Position() const;
    // Moves the content at once.
    void SetPosition(Vector2 position);
    void SetHorizontalPosition(float position) { SetPosition({position, Position().y}); }
    void SetVerticalPosition(float position) { SetPosition({Position().x, position}); }
    // In units of the viewport a second.
    Vector2 Velocity() const { return m_Velocity; }
    void StopMovement() { m_Velocity = {}; }
    bool IsDragging() const { return m_IsDragging; } // by a finger
    // Of the mouse, over the view: up and down, or sideways where there is no other way.
    virtual void TurnWheel(float steps);

    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;

private:
    // The content as the viewport sees it.
    Rect ContentArea() const;
    // By how much the content would have to move to leave no gap.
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
    uint64_t m_BeginFrame = 0; // of the drag
    Vector2 m_DragStart;       // of the finger
    Vector2 m_ContentStart;    // when the drag began
    Vector2 m_Velocity, m_SpeedFrom;
    Vector2 m_WheelWay; // that is still to go
    Rect m_LastArea;

    DESCRIBED(ScrollView);
};

} // namespace engine
