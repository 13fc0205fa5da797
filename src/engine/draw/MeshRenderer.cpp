/*
 * Hands the parts of a mesh to the draw list, each with its material, and reports the mesh's
 * bounds in the world.
 */
#include "engine/draw/MeshRenderer.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Shader.h"
#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(MeshRenderer, BASE(Renderer), FIELD_AS(m_Mesh, "Mesh"));

// Makes a new material for each renderer, so changing it doesn't affect others.
MeshRenderer::MeshRenderer() { SetMaterial(New<Material>(Shader::Find("Lit"))); }

Bounds MeshRenderer::GetBounds() const {
    if (!m_Mesh) return Drawable::GetBounds();
    return m_Mesh->GetBounds().Placed(GetTransform()->LocalToWorld());
}

// Returns the mesh only if it has no skin and its queue is among the solid ones, otherwise null.
const Mesh* MeshRenderer::StillBody() const {
    return m_Mesh && m_Mesh->Skin().Holds.empty() && RenderQueue() <= LastSolid ? m_Mesh.Get() : nullptr;
}

void MeshRenderer::Draw(DrawList& list) {
    if (m_Mesh) DrawParts(list, m_Mesh->GetBounds());
}

// Needs a mesh; Draw checks that before the call.
void MeshRenderer::DrawParts(DrawList& list, const Bounds& bounds, std::span<const Matrix4> bones) const {
    list.SetOwnValues(OwnValues().Get());
    const List<Shared<Material>>& materials = SharedMaterials();
    for (size_t i = 0; i < m_Mesh->Parts().size(); ++i) {
        // With 2 materials, the parts 0, 1 and 2 use 0, 1 and 1. Without materials this is -1, and
        // a null material is passed.
        const int place = std::min(static_cast<int>(i), materials.Count() - 1);
        const Mesh::Part& part = m_Mesh->Parts()[i];
        list.AddGeometry({nullptr, place >= 0 ? materials[place].Get() : nullptr}, m_Mesh->GetGeometry(),
                         part.FirstIndex, part.IndexCount, bounds, bones);
    }
}

} // namespace engine
