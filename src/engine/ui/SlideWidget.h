#pragma once

#include "engine/ui/Selectable.h"

namespace engine {

class RectTransform;

// Where the value of a slider or a scroll bar grows to.
ENUM(SlideDirection, int32_t, Right = 0, Left, Up, Down);

// Base of what is set by sliding a handle along the area that it stands in. A press beside the handle fetches it.
class SlideWidget : public Selectable, public DragHandler {
public:
    Ref<RectTransform> Handle() const;
    void SetHandle(Ref<RectTransform> handle);
    void SetDirection(SlideDirection direction);

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEnable() override;

protected:
    // The player moves the handle to this share of its way.
    virtual void SlideTo(float share) = 0;
    // Puts the parts where the value says.
    virtual void ShowValue() = 0;

    // Hangs a rectangle between these shares of its parent, counted in the direction.
    void Span(RectTransform& rect, float from, float to) const;

private:
    bool IsHorizontal() const { return m_Direction <= SlideDirection::Left; }
    bool IsReversed() const { return m_Direction == SlideDirection::Left || m_Direction == SlideDirection::Down; }
    void Follow(const PointerEvent& event);

    Ref<RectTransform> m_Handle;
    SlideDirection m_Direction = SlideDirection::Right;
    float m_Grip = 0; // from the middle of the handle to where the finger holds it

    DESCRIBED(SlideWidget);
};

} // namespace engine
