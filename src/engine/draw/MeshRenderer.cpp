#include "engine/draw/MeshRenderer.h"

namespace engine {

COMPONENT(MeshRenderer, BASE(Renderer));

} // namespace engine
