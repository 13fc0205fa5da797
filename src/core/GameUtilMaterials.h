#pragma once

#include "core/Prelude.h"

namespace engine {
class Graphic;
class Renderer;
} // namespace engine

namespace GameUtil {

// Replaces the shaders of their materials, which came with an asset bundle, by the program's own shaders of the same
// names.
void ReattachShader(const List<Ref<Renderer>>& renderers);
void ReattachShader(const List<Ref<Graphic>>& graphics);
// Removes all materials from them.
void DettachMaterial(const List<Ref<Renderer>>& renderers);
void DettachMaterial(const List<Ref<Graphic>>& graphics);

} // namespace GameUtil
