/*
 * Implements a toggle whose checked state drives a mark graphic and, through its group, the state
 * of other toggles. Clicks and callers go through SetChecked, which applies the group's rule,
 * updates the mark, unchecks the others and raises the event last.
 */
#include "engine/ui/Toggle.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/ToggleGroup.h"

namespace engine {

COMPONENT(Toggle, BASE(Selectable), FIELD_AS(m_Checked, "Checked"), FIELD_AS(m_Group, "Group"),
          FIELD_AS(m_Mark, "Mark"), FIELD(OnChanged));

Ref<ToggleGroup> Toggle::Group() const { return m_Group; }
void Toggle::SetGroup(Ref<ToggleGroup> group) {
    m_Group = group;
    if (group) group->Meet(this);
}
Ref<Graphic> Toggle::Mark() const { return m_Mark; }
void Toggle::SetMark(Ref<Graphic> mark) {
    m_Mark = mark;
    ShowMark();
}

void Toggle::ShowMark() {
    if (m_Mark) m_Mark->SetEnabled(m_Checked);
}

void Toggle::SetChecked(bool checked) {
    if (checked == m_Checked) return;
    // Without AllowsNone, the only checked toggle of a group refuses to go off, and no event is
    // raised.
    if (!checked && IsOn() && m_Group && !m_Group->AllowsNone() && !m_Group->AnyChecked(this)) return;
    // Must precede UncheckOthers: the others may go off only because this toggle already counts as
    // checked.
    SetCheckedQuietly(checked);
    // The handlers of the others may switch this toggle off again; its own event reports that.
    if (checked && IsOn() && m_Group) m_Group->UncheckOthers(this);
    OnChanged(m_Checked);
}

void Toggle::SetCheckedQuietly(bool checked) {
    m_Checked = checked;
    ShowMark();
}

void Toggle::OnPointerClick(PointerEvent&) {
    if (CanInteract()) SetChecked(!m_Checked);
}

void Toggle::OnEnable() {
    Selectable::OnEnable();
    if (m_Group) m_Group->Meet(this);
    ShowMark();
}

} // namespace engine
