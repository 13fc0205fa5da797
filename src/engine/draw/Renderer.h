#pragma once

#include "engine/draw/Drawable.h"
#include "engine/values/Shared.h"

namespace engine {

class Material;
class MaterialValues;

// Base of all that draws something at its object's place in the scene.
class Renderer : public Drawable {
public:
    // Those it was given. A change to one shows on every renderer that has it.
    const List<Shared<Material>>& SharedMaterials() const { return m_Materials; }
    Shared<Material> SharedMaterial() const; // the first, or none
    void SetMaterials(List<Shared<Material>> materials);
    void SetMaterial(Shared<Material> material);

    // Copies for this renderer alone, which take the place of the shared ones when they are first asked for.
    const List<Shared<Material>>& OwnMaterials();
    Shared<Material> OwnMaterial();

    // Values that this renderer alone draws with, in the place of those that its materials have. Its owner may go on
    // to change them; none takes them away.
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
