/*
 * Shows a text block in the scene: it is laid out in the object's own coordinates, and the
 * object's matrix takes it into the world.
 */
#include "engine/fonts/TextRenderer.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(TextRenderer, BASE(Renderer), BASE(TextBlock), FIELD_AS(m_Color, "Color"));

Bounds TextRenderer::GetBounds() const {
    const Matrix4& place = GetTransform()->LocalToWorld();
    const Rect extent = Extent();
    const Vector2 min = extent.Min(), max = extent.Max();
    Bounds bounds{place.Point(min), {}};
    // A rotated rectangle can reach furthest at any of its corners, so all four are included.
    for (const Vector2 corner : {max, Vector2(min.x, max.y), Vector2(max.x, min.y)})
        bounds.Include(place.Point(corner));
    return bounds;
}

void TextRenderer::Draw(DrawList& list) {
    list.SetPlace(GetTransform()->LocalToWorld());
    DrawText(list);
}

const Material* TextRenderer::MaterialOf(int number) const {
    const List<Shared<Material>>& materials = SharedMaterials();
    if (materials.IsEmpty()) return nullptr;
    // Numbers beyond the list use the first material.
    return materials[number < materials.Count() ? number : 0].Get();
}

} // namespace engine
