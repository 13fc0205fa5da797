#pragma once

#include "engine/draw/Drawable.h"
#include "engine/values/Shared.h"

namespace engine {

class Material;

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

    int RenderQueue() const override;

private:
    List<Shared<Material>> m_Materials = List<Shared<Material>>::Empty();
    bool m_OwnsMaterials = false;

    DESCRIBED(Renderer);
};

} // namespace engine
