/*
 * Manages a renderer's materials, which are shared until OwnMaterials replaces them with copies.
 * The first material also determines the render queue.
 */
#include "engine/draw/Renderer.h"

#include "engine/draw/Material.h"

namespace engine {

DESCRIBE(Renderer, BASE(Drawable), FIELD_AS(m_Materials, "Materials"));

Shared<Material> Renderer::SharedMaterial() const {
    return m_Materials.IsEmpty() ? Shared<Material>() : m_Materials.First();
}

void Renderer::SetMaterials(List<Shared<Material>> materials) {
    m_Materials = std::move(materials);
    // The new materials are shared again, so the next OwnMaterials copies them.
    m_OwnsMaterials = false;
}
void Renderer::SetMaterial(Shared<Material> material) { SetMaterials({std::move(material)}); }

const List<Shared<Material>>& Renderer::OwnMaterials() {
    if (m_OwnsMaterials) return m_Materials;
    // Null entries stay, which preserves the positions. A material listed twice becomes two
    // separate copies.
    for (Shared<Material>& material : m_Materials)
        if (material) material = New<Material>(*material);
    m_OwnsMaterials = true;
    return m_Materials;
}

Shared<Material> Renderer::OwnMaterial() {
    OwnMaterials();
    return SharedMaterial();
}

int Renderer::RenderQueue() const {
    // An empty list and a null first entry both fall back to Drawable's queue.
    const Material* material = m_Materials.IsEmpty() ? nullptr : m_Materials.First().Get();
    return material ? material->RenderQueue() : Drawable::RenderQueue();
}

} // namespace engine
