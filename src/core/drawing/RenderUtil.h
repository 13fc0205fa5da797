#pragma once

#include "core/Prelude.h"

namespace engine {
class Renderer;
class SceneObject;
class Sprite;
class Texture;
class Texture2D;
} // namespace engine

// Sorting orders of everything that an object and those below it draw, inactive ones included, and copies of pictures.
namespace RenderUtil {

List<Ref<Renderer>> GetSpriteRenderesInChildren(Ref<SceneObject> obj);
// INT32_MAX when nothing is drawn.
int32_t CalMinOrderInLayer(Ref<SceneObject> obj);
// The lowest one gets this order, and the others keep their distance from it.
void SetMinOrderInLayer(Ref<SceneObject> obj, int32_t setOrderInLayer);
// 0 and 0 when nothing is drawn.
struct OrderRange {
    int32_t Min, Max;
};
OrderRange CalMinMaxOrderInLayer(Ref<SceneObject> obj);
void AddSortingOrderInChildren(Ref<SceneObject> obj, int32_t adder);

Shared<Texture2D> GetTexture2DFromTexture(const Texture& copyTexture);
// The sprite's part of its texture alone.
Shared<Texture2D> GetTexture2DFromSprite(const Sprite& sprite);

} // namespace RenderUtil
