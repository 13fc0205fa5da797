#pragma once

#include "core/Prelude.h"

namespace engine {
class SkinnedMeshRenderer;
class Transform;
} // namespace engine

// Lets clothes and items bend with the body that wears them: their bones become those of the same names in there.
// Nothing changes when the body does not know the bone that carries the others; single bones may be missing.
void BindToSkeleton(const Ref<SkinnedMeshRenderer>& mesh, const Ref<Transform>& skeleton);
