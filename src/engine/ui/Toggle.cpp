#include "engine/ui/Toggle.h"

#include "engine/ui/ToggleGroup.h"

namespace engine {

COMPONENT(Toggle, BASE(Selectable), FIELD_AS(m_Checked, "Checked"), FIELD_AS(m_Group, "Group"));

Ref<ToggleGroup> Toggle::Group() const { return m_Group; }
void Toggle::SetGroup(Ref<ToggleGroup> group) { m_Group = group; }

void Toggle::SetChecked(bool checked) {
    if (checked == m_Checked) return;
    if (!checked && IsOn() && m_Group && !m_Group->AllowsNone() && !m_Group->AnyChecked(this)) return;
    m_Checked = checked;
    // Their handlers may switch this one back; its own event then tells so.
    if (checked && IsOn() && m_Group) m_Group->UncheckOthers(this);
    OnChanged(m_Checked);
}

} // namespace engine
