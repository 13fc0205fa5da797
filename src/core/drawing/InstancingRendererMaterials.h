#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Material;
}

// Gives all renderers on its object and below it their own copies of their materials.
class InstancingRendererMaterials : public Component {
public:
    void OnStart() override;

private:
    bool m_ChildHierarchy = false; // whether renderers on inactive children are included
    List<Shared<Material>> m_Materials;

    DESCRIBED(InstancingRendererMaterials);
};
