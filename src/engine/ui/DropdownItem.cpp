/*
 * Registers the item as a kind of button with two described fields, and hands out or replaces its
 * references to a label and a mark without touching either object.
 */
#include "engine/ui/DropdownItem.h"

#include "engine/ui/Label.h"

namespace engine {

COMPONENT(DropdownItem, BASE(Button), FIELD_AS(m_Label, "TextLabel"), FIELD_AS(m_Mark, "Mark"));

Ref<Label> DropdownItem::TextLabel() const { return m_Label; }
void DropdownItem::SetTextLabel(Ref<Label> label) { m_Label = label; }
Ref<Graphic> DropdownItem::Mark() const { return m_Mark; }
void DropdownItem::SetMark(Ref<Graphic> mark) { m_Mark = mark; }

} // namespace engine
