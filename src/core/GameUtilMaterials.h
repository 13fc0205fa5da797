#pragma once

#include "core/Prelude.h"

namespace engine {
class Graphic;
class Renderer;
} // namespace engine

namespace GameUtil {

// Gives their materials the program's own shader of the same name, in the place of the one that a bundle brought.
void ReattachShader(const List<Ref<Renderer>>& renderers);
void ReattachShader(const List<Ref<Graphic>>& graphics);
// Lets their materials go.
void DettachMaterial(const List<Ref<Renderer>>& renderers);
void DettachMaterial(const List<Ref<Graphic>>& graphics);

} // namespace GameUtil
