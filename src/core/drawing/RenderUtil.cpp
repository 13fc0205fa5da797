/*
 * Handles the sorting orders of a whole object tree and copies textures. The sorting functions
 * share one search for renderers, which runs anew on each call, so SetMinOrderInLayer searches
 * twice: once for the lowest order and once to shift them all.
 */
#include "core/drawing/RenderUtil.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture2D.h"
#include "engine/values/Numbers.h"

namespace RenderUtil {

List<Ref<Renderer>> GetSpriteRenderesInChildren(Ref<SceneObject> obj) {
    return obj->GetComponents<Renderer>(Search::Below, true);
}

int32_t CalMinOrderInLayer(Ref<SceneObject> obj) {
    int32_t lowest = INT32_MAX;
    for (const Ref<Renderer>& renderer : GetSpriteRenderesInChildren(obj))
        lowest = std::min(lowest, renderer->SortingOrder());
    return lowest;
}

void SetMinOrderInLayer(Ref<SceneObject> obj, int32_t setOrderInLayer) {
    // Keeps the distances between renderers: orders 3, 5 and 9 with a new minimum of 10 are
    // shifted by 7 to 10, 12 and 16.
    AddSortingOrderInChildren(obj, setOrderInLayer - CalMinOrderInLayer(obj));
}

OrderRange CalMinMaxOrderInLayer(Ref<SceneObject> obj) {
    const List<Ref<Renderer>> renderers = GetSpriteRenderesInChildren(obj);
    // Without this, an empty tree would return the inverted starting range below, with Min above
    // Max.
    if (renderers.IsEmpty()) return {0, 0};
    OrderRange range{INT32_MAX, INT32_MIN};
    for (const Ref<Renderer>& renderer : renderers)
        range = {std::min(range.Min, renderer->SortingOrder()), std::max(range.Max, renderer->SortingOrder())};
    return range;
}

void AddSortingOrderInChildren(Ref<SceneObject> obj, int32_t adder) {
    for (const Ref<Renderer>& renderer : GetSpriteRenderesInChildren(obj))
        renderer->SetSortingOrder(renderer->SortingOrder() + adder);
}

Shared<Texture2D> GetTexture2DFromTexture(const Texture& copyTexture) { return copyTexture.Copy(); }

Shared<Texture2D> GetTexture2DFromSprite(const Sprite& sprite) {
    const Rect& area = sprite.Area();
    return sprite.GetTexture()->Copy(ToInt(area.x), ToInt(area.y), ToInt(area.width), ToInt(area.height));
}

} // namespace RenderUtil
