/*
 * Registers the component, which has no fields or operations to describe.
 */
#include "core/drawing/RendererController.h"

#include "engine/describe/Describe.h"

COMPONENT(RendererController);
