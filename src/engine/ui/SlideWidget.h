#pragma once

#include "engine/ui/Selectable.h"

namespace engine {

class RectTransform;

// The direction in which the value of a slider or scroll bar increases.
ENUM(SlideDirection, int32_t, Right = 0, Left, Up, Down);

// The base class of widgets with a handle that slides along an area. A press beside the handle moves it there.
class SlideWidget : public Selectable, public DragHandler {
public:
    Ref<RectTransform> Handle() const;
    void SetHandle(Ref<RectTransform> handle);
    void SetDirection(SlideDirection direction);

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEnable() override;

protected:
    // Called when the player moves the handle to this share of its range.
    virtual void SlideTo(float share) = 0;
    // Moves the parts to match the value.
    virtual void ShowValue() = 0;

    // Anchors a rectangle between these shares of its parent, in the direction of the slider.
    void Span(RectTransform& rect, float from, float to) const;

private:
    bool IsHorizontal() const { return m_Direction <= SlideDirection::Left; }
    bool IsReversed() const { return m_Direction == SlideDirection::Left || m_Direction == SlideDirection::Down; }
    void Follow(const PointerEvent& event);

    Ref<RectTransform> m_Handle;
    SlideDirection m_Direction = SlideDirection::Right;
    float m_Grip = 0; // the distance from the centre of the handle to the finger

    DESCRIBED(SlideWidget);
};

} // namespace engine
