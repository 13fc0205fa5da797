/*
 * Turns the time into a sine and applies it to angle, size and position. Each of them is left
 * alone while its fields are zero, so that other code can control it.
 */
#include "ui/effects/Sway.h"

#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"

#include <numbers>

COMPONENT(Sway, FIELD(Seconds), FIELD(Begins), FIELD(Angle), FIELD(Greeting), FIELD(Way), FIELD(Growth));

void Sway::OnEnable() { m_Appeared = Time::Seconds(); }

void Sway::OnUpdate() {
    const double turns = Time::Seconds() / Seconds + Begins;
    const auto part = static_cast<float>(std::sin(turns * 2 * std::numbers::pi));
    RectTransform& rect = *GetTransform()->AsRect();
    const double shown = Time::Seconds() - m_Appeared;
    // The greeting swings twice per second and fades quickly: after one second about 14% of it is
    // left.
    const auto wave = static_cast<float>(std::exp(-2 * shown) * std::sin(shown * 4 * std::numbers::pi));
    if (Angle != 0 || Greeting != 0) rect.SetLocalEulerAngles({0, 0, Angle * part + Greeting * wave});
    if (Growth != Vector2()) rect.SetLocalScale({1 + Growth.x * part, 1 + Growth.y * part, 1});
    if (Way == Vector2()) return;
    const Vector2 moved = Way * part;
    // Only the difference from the last offset is added, so moves by other code are kept.
    rect.SetAnchoredPosition(rect.AnchoredPosition() + moved - std::exchange(m_Moved, moved));
}
