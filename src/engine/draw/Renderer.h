#pragma once

#include "engine/draw/Drawable.h"
#include "engine/values/Shared.h"

namespace engine {

class Material;
class MaterialValues;

// The base class of components that draw something at their object's place in the scene.
class Renderer : public Drawable {
public:
    // The materials as assigned. A change to one affects all renderers that use it.
    const List<Shared<Material>>& SharedMaterials() const { return m_Materials; }
    Shared<Material> SharedMaterial() const; // the first material, or null
    void SetMaterials(List<Shared<Material>> materials);
    void SetMaterial(Shared<Material> material);

    // Copies of the materials for this renderer only. They replace the shared ones on the first call.
    const List<Shared<Material>>& OwnMaterials();
    Shared<Material> OwnMaterial();

    // Values that override those of the materials for this renderer only. The owner may keep changing them. Null
    // removes them.
    //     m_Block->SetFloat("_Power", power);
    const Shared<MaterialValues>& OwnValues() const { return m_OwnValues; }
    void SetOwnValues(Shared<MaterialValues> values) { m_OwnValues = std::move(values); }

    int RenderQueue() const override;

private:
    List<Shared<Material>> m_Materials = List<Shared<Material>>::Empty();
    bool m_OwnsMaterials = false;
    Shared<MaterialValues> m_OwnValues;

    DESCRIBED(Renderer);
};

} // namespace engine
