#pragma once

#include "core/Prelude.h"

namespace engine {
class Renderer;
class SceneObject;
class Sprite;
class Texture;
class Texture2D;
} // namespace engine

// Reads and changes the sorting orders of all renderers on an object and below it, including inactive ones. Also copies
// textures.
namespace RenderUtil {

List<Ref<Renderer>> GetSpriteRenderesInChildren(Ref<SceneObject> obj);
// Returns INT32_MAX if there are no renderers.
int32_t CalMinOrderInLayer(Ref<SceneObject> obj);
// Shifts all sorting orders by the same amount, so that the lowest becomes setOrderInLayer.
void SetMinOrderInLayer(Ref<SceneObject> obj, int32_t setOrderInLayer);
// Both are 0 if there are no renderers.
struct OrderRange {
    int32_t Min, Max;
};
OrderRange CalMinMaxOrderInLayer(Ref<SceneObject> obj);
void AddSortingOrderInChildren(Ref<SceneObject> obj, int32_t adder);

Shared<Texture2D> GetTexture2DFromTexture(const Texture& copyTexture);
// Copies only the sprite's part of its texture.
Shared<Texture2D> GetTexture2DFromSprite(const Sprite& sprite);

} // namespace RenderUtil
