/*
 * Looks up the shaders of materials again by name, or takes the materials away, in one version for
 * renderers, which hold lists of materials, and one for graphics, which hold a single one.
 */
#include "core/GameUtilMaterials.h"

#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shader.h"
#include "engine/ui/Graphic.h"

namespace GameUtil {

static void Reattach(const Shared<Material>& material) {
    // The name of the current shader is the key for the search, so a material without a shader is
    // left as it is.
    if (material && material->GetShader()) material->SetShader(Shader::Find(material->GetShader()->Name()));
}

void ReattachShader(const List<Ref<Renderer>>& renderers) {
    for (const Ref<Renderer>& renderer : renderers)
        for (const Shared<Material>& material : renderer->OwnMaterials()) Reattach(material);
}
void ReattachShader(const List<Ref<Graphic>>& graphics) {
    for (const Ref<Graphic>& graphic : graphics)
        if (graphic) Reattach(graphic->GetMaterial());
}

void DettachMaterial(const List<Ref<Renderer>>& renderers) {
    for (const Ref<Renderer>& renderer : renderers) renderer->SetMaterials(List<Shared<Material>>::Empty());
}
void DettachMaterial(const List<Ref<Graphic>>& graphics) {
    // Empty entries are skipped here, whereas the list of renderers must not contain them.
    for (const Ref<Graphic>& graphic : graphics)
        if (graphic) graphic->SetMaterial(nullptr);
}

} // namespace GameUtil
