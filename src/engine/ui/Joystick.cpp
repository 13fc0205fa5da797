/*
 * Turns the position of a finger into a direction and moves the stick to match. Pressing and
 * dragging share one calculation, while releasing and disabling both reset the direction to zero.
 */
#include "engine/ui/Joystick.h"

#include "engine/objects/RectTransform.h"

namespace engine {

COMPONENT(Joystick, FIELD_AS(m_Stick, "Stick"));

Ref<RectTransform> Joystick::Stick() const { return m_Stick; }
void Joystick::SetStick(Ref<RectTransform> stick) { m_Stick = stick; }

void Joystick::OnPointerDown(PointerEvent& event) { OnDrag(event); }

void Joystick::OnDrag(PointerEvent& event) {
    const Rect area = GetTransform()->AsRect()->GetRect();
    if (area.width <= 0 || area.height <= 0) return;
    // Half the area is the unit: 50 to the right of the centre in a width of 200 gives 0.5. Longer
    // vectors are cut to length 1.
    const Vector2 push = (event.PositionIn(GetTransform()) - area.Center()) / (area.Size() / 2);
    Push(push.LengthSquared() > 1 ? push.Normalized() : push);
}

void Joystick::OnPointerUp(PointerEvent&) { Push({}); }
void Joystick::OnDisable() { Push({}); }

void Joystick::Push(Vector2 direction) {
    m_Direction = direction;
    if (m_Stick) m_Stick->SetAnchoredPosition(direction * GetTransform()->AsRect()->Size() / 2);
}

} // namespace engine
