#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/PointerHandlers.h"

namespace engine {

class RectTransform;

// A stick on the screen that follows the finger around its middle.
class Joystick : public Component, public PressHandler, public DragHandler {
public:
    // Which way it is pushed and how far, at most 1 long; zero while nobody holds it.
    Vector2 Direction() const { return m_Direction; }

    // The part that moves, within the object's own rectangle.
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
