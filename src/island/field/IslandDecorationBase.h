#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Color.h"

namespace engine {
class Material;
class Renderer;
} // namespace engine

// A decoration that shines while it is chosen.
class IslandDecorationBase : public Component {
public:
    void AddSelectMaterial(const Shared<Material>& material);
    void RemoveSelectMaterial();
    void SetSelectMaterialColor(Color color) const;

private:
    struct RendererData {
        Ref<Renderer> mRenderer;
        Shared<Material> mSelectMaterial; // while it shines
        DESCRIBED(RendererData);
    };
    List<RendererData> mRendererList = List<RendererData>::Empty();
    DESCRIBED(IslandDecorationBase);
};
