#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Material;
}

// Gives everything that its object and those below it draw materials of their own.
class InstancingRendererMaterials : public Component {
public:
    void OnStart() override;

private:
    bool m_ChildHierarchy = false; // those of inactive children too
    List<Shared<Material>> m_Materials;

    DESCRIBED(InstancingRendererMaterials);
};
