/*
 * Marks a decoration as chosen by giving each of its renderers a second material beside its own,
 * and takes it away again. The kept copy also tells which renderers are marked, so repeated calls
 * change nothing.
 */
#include "island/field/IslandDecorationBase.h"

#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"

DESCRIBE(IslandDecorationBase::RendererData, FIELD(mRenderer));
COMPONENT(IslandDecorationBase, FIELD(mRendererList));

void IslandDecorationBase::AddSelectMaterial(const Shared<Material>& material) {
    for (RendererData& each : mRendererList) {
        if (!each.mRenderer || each.mSelectMaterial) continue;
        // A copy of its own, so that a new color doesn't change the material passed in.
        each.mSelectMaterial = New<Material>(*material);
        each.mRenderer->SetMaterials({each.mRenderer->SharedMaterial(), each.mSelectMaterial});
    }
}

void IslandDecorationBase::RemoveSelectMaterial() {
    for (RendererData& each : mRendererList)
        if (std::exchange(each.mSelectMaterial, nullptr) && each.mRenderer)
            each.mRenderer->SetMaterial(each.mRenderer->SharedMaterial());
}

// Has an effect only between AddSelectMaterial() and RemoveSelectMaterial().
void IslandDecorationBase::SetSelectMaterialColor(Color color) const {
    for (const RendererData& each : mRendererList)
        if (each.mSelectMaterial) each.mSelectMaterial->SetColor(color);
}
