/*
 * Stores settings for a part of the object tree and has the widgets below redisplay their state
 * when their usability changes.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/describe/Describe.h"
#include "engine/ui/Selectable.h"

namespace engine {

COMPONENT(CanvasGroup, FIELD_AS(m_Alpha, "Alpha"), FIELD_AS(m_Interactable, "Interactable"),
          FIELD_AS(m_BlocksTaps, "BlocksTaps"), FIELD_AS(m_IgnoresParents, "IgnoresParents"));

void CanvasGroup::SetInteractable(bool interactable) {
    if (interactable == m_Interactable) return;
    // Stored before the loop, so that ShowState already meets the new value.
    m_Interactable = interactable;
    for (const Ref<Selectable>& widget : GetSceneObject()->GetComponents<Selectable>(Search::Below))
        widget->ShowState();
}

} // namespace engine
