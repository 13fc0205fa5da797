#include "engine/ui/Selectable.h"

#include "engine/ui/CanvasGroup.h"

namespace engine {

DESCRIBE(Selectable, FIELD_AS(m_Interactable, "Interactable"));

bool Selectable::CanInteract() const {
    if (!IsOn() || !m_Interactable) return false;
    for (const Ref<CanvasGroup>& group : GetSceneObject()->GetComponents<CanvasGroup>(Search::Above)) {
        if (!group->IsEnabled()) continue;
        if (!group->Interactable()) return false;
        if (group->IgnoresParents()) break;
    }
    return true;
}

} // namespace engine
