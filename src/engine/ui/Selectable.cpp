/*
 * Tracks whether a widget is pressed and can be used, and tints a graphic to match. The pointer
 * handlers, setters and OnEnable update the fields and then call ShowState, which picks a state
 * and passes it to the overload that fades the graphic. CanInteract is asked afresh each time,
 * because the groups above take part in the answer.
 */
#include "engine/ui/Selectable.h"

#include "engine/draw/Camera.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointers.h"

namespace engine {

DESCRIBE(StateColors, FIELD(Normal), FIELD(Pressed), FIELD(Disabled), FIELD(FadeSeconds));
DESCRIBE(Selectable, FIELD_AS(m_Interactable, "Interactable"), FIELD_AS(m_Colors, "Colors"),
         FIELD_AS(m_StateGraphic, "StateGraphic"));

void Selectable::SetInteractable(bool interactable) {
    m_Interactable = interactable;
    ShowState();
}

bool Selectable::CanInteract() const {
    if (!IsOn() || !m_Interactable) return false;
    for (const Ref<CanvasGroup>& group : GetSceneObject()->GetComponents<CanvasGroup>(Search::Above)) {
        if (!group->IsEnabled()) continue;
        if (!group->Interactable()) return false;
        // The group's own setting has been checked by now, so one that ignores its parents can
        // still block the widget itself.
        if (group->IgnoresParents()) break;
    }
    return true;
}

void Selectable::SetColors(const StateColors& colors) {
    m_Colors = colors;
    ShowState();
}

Ref<Graphic> Selectable::StateGraphic() const { return m_StateGraphic ? m_StateGraphic : GetComponent<Graphic>(); }
void Selectable::SetStateGraphic(Ref<Graphic> graphic) {
    m_StateGraphic = graphic;
    // The new graphic may not show the tint in m_Tint yet, so it is set even if the state is the
    // same.
    ShowState(true);
}

void Selectable::OnPointerDown(PointerEvent&) {
    if (CanInteract()) Pointers::Select(GetSceneObject());
    m_IsPressed = m_IsInside = true;
    ShowState();
}
void Selectable::OnPointerUp(PointerEvent&) {
    m_IsPressed = false;
    ShowState();
}
void Selectable::OnPointerEnter(PointerEvent&) {
    m_IsInside = true;
    if (m_IsPressed) ShowState();
}
void Selectable::OnPointerExit(PointerEvent&) {
    m_IsInside = false;
    if (m_IsPressed) ShowState();
}

void Selectable::OnEnable() { ShowState(true); }
void Selectable::OnDisable() {
    m_IsPressed = false;
    // ShowState(bool) returns early for a widget that is off, so this way goes around that check.
    InstantClearState();
}
void Selectable::InstantClearState() { ShowState(SelectableState::Normal, true); }

void Selectable::ShowState(bool atOnce) {
    if (!IsOn()) return;
    const SelectableState pressed = m_IsPressed && m_IsInside ? SelectableState::Pressed : SelectableState::Normal;
    ShowState(CanInteract() ? pressed : SelectableState::Disabled, atOnce);
}

void Selectable::ShowState(SelectableState state, bool atOnce) {
    const Ref<Graphic> graphic = StateGraphic();
    if (!graphic) return;
    const Color tint = state == SelectableState::Normal    ? m_Colors.Normal
                       : state == SelectableState::Pressed ? m_Colors.Pressed
                                                           : m_Colors.Disabled;
    // m_Tint holds the tint last asked for, so repeated calls in the same state don't start the
    // fade again.
    if (tint != m_Tint || atOnce) graphic->FadeTint(tint, atOnce ? 0 : m_Colors.FadeSeconds);
    m_Tint = tint;
}

} // namespace engine
