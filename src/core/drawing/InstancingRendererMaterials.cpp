/*
 * Gathers the materials that each renderer found at start reports as its own and keeps shared
 * references to them.
 */
#include "core/drawing/InstancingRendererMaterials.h"

#include "engine/draw/Renderer.h"

COMPONENT(InstancingRendererMaterials, FIELD_AS(m_ChildHierarchy, "childHierarchy"));

void InstancingRendererMaterials::OnStart() {
    for (const Ref<Renderer>& renderer : GetSceneObject()->GetComponents<Renderer>(Search::Below, m_ChildHierarchy))
        m_Materials.AddAll(renderer->OwnMaterials());
}
