/*
 * Eases the object sideways, each frame by a share of the way that is left to the wanted offset.
 */
#include "ui/effects/FingerFollower.h"

#include "engine/frame/Time.h"
#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Screen.h"

COMPONENT(FingerFollower, FIELD(Reach));

void FingerFollower::OnUpdate() {
    constexpr float Quickness = 6;
    const List<Touch>& touches = Input::Touches();
    // A finger at the left edge gives -Reach, in the middle 0, at the right edge +Reach.
    const float wanted =
        touches.IsEmpty() ? 0 : Reach * (touches[0].Position.x / static_cast<float>(Screen::Get().Width) * 2 - 1);
    // The limit of 1 keeps a frame longer than 1/6 second from overshooting.
    const float shift = (wanted - m_Shift) * std::min(1.0f, Quickness * Time::Delta());
    if (std::abs(shift) < 0.001f) return;
    m_Shift += shift;
    RectTransform& rect = *GetTransform()->AsRect();
    rect.SetAnchoredPosition(rect.AnchoredPosition() + Vector2(shift, 0));
}
