#include "engine/ui/ToggleGroup.h"

#include "engine/objects/Scene.h"
#include "engine/ui/Toggle.h"

namespace engine {

COMPONENT(ToggleGroup, FIELD_AS(m_AllowsNone, "AllowsNone"));

List<Ref<Toggle>> ToggleGroup::Toggles() const {
    List<Ref<Toggle>> toggles = Scenes::FindAll<Toggle>();
    toggles.RemoveIf([this](const Ref<Toggle>& toggle) { return !toggle->IsOn() || !(toggle->Group() == this); });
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
