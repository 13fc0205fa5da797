/*
 * Applies the COMPONENT macro to RendererController, which has no behaviour of its own.
 */
#include "core/RendererController.h"

#include "engine/describe/Describe.h"

COMPONENT(RendererController);
