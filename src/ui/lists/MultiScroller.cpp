/*
 * Collects the drag handlers on its own object and its ancestors once at the start, and calls the
 * same handler method on each of them that still exists.
 */
#include "ui/lists/MultiScroller.h"

#include "engine/objects/Transform.h"

COMPONENT(MultiScroller);

void MultiScroller::OnStart() {
    for (Ref<Transform> at = GetTransform(); at; at = at->Parent())
        for (const Ref<Component>& component : at->GetSceneObject()->Components())
            if (dynamic_cast<DragHandler*>(&*component) && !component.As<MultiScroller>()) m_Around.Add(component);
}

void MultiScroller::Tell(void (DragHandler::*act)(PointerEvent& event), PointerEvent& event) const {
    for (const Ref<Component>& component : m_Around)
        if (component) (dynamic_cast<DragHandler&>(*component).*act)(event);
}
