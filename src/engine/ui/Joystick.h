#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"

namespace engine {

class RectTransform;

// An on-screen joystick, which follows the finger around its centre.
class Joystick : public Component, public PressHandler, public DragHandler {
public:
    // The direction, with a length of up to 1; zero while it isn't touched.
    Vector2 Direction() const { return m_Direction; }

    // The moving part, inside of the object's own rectangle.
    Ref<RectTransform> Stick() const;
    void SetStick(Ref<RectTransform> stick);

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnDisable() override;

private:
    void Push(Vector2 direction);

    Vector2 m_Direction;
    Ref<RectTransform> m_Stick;

    DESCRIBED(Joystick);
};

} // namespace engine
