/*
 * Keeps the toggles that have announced themselves and works out on demand which of them count:
 * those that are on and still name this group.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/ui/Toggle.h"

namespace engine {

COMPONENT(ToggleGroup, FIELD_AS(m_AllowsNone, "AllowsNone"));

void ToggleGroup::Meet(Ref<Toggle> toggle) {
    m_Met.RemoveIf([&](const Ref<Toggle>& one) { return !one || one == toggle; });
    m_Met.Add(toggle);
}

List<Ref<Toggle>> ToggleGroup::Toggles() const {
    List<Ref<Toggle>> toggles = m_Met;
    // Nothing takes a toggle out of m_Met when it changes groups, so its current group is compared
    // here.
    toggles.RemoveIf(
        [this](const Ref<Toggle>& toggle) { return !toggle || !toggle->IsOn() || !(toggle->Group() == this); });
    return toggles;
}

bool ToggleGroup::AnyChecked(Ref<Toggle> except) const {
    return Toggles().Find([&](const Ref<Toggle>& toggle) { return toggle != except && toggle->IsChecked(); });
}

void ToggleGroup::UncheckOthers(Ref<Toggle> chosen) {
    for (const Ref<Toggle>& toggle : Toggles())
        if (toggle && toggle != chosen) toggle->SetChecked(false);
}

} // namespace engine
