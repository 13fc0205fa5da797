#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Content carries it; it does nothing.
class RendererController : public Component {
    DESCRIBED(RendererController);
};
