#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Does nothing. It exists because content refers to it.
class RendererController : public Component {
    DESCRIBED(RendererController);
};
