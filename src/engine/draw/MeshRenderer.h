#pragma once

#include "engine/draw/Renderer.h"

namespace engine {

class MeshRenderer : public Renderer {
    DESCRIBED(MeshRenderer);
};

} // namespace engine
