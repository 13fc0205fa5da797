#pragma once

#include "engine/objects/Component.h"

// Content carries it; it does nothing.
class RendererController : public engine::Component {};
