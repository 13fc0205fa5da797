#pragma once

#include "core/Prelude.h"

namespace engine {
class SkinnedMeshRenderer;
class Transform;
} // namespace engine

// Binds the mesh of clothes or items to the skeleton of the body that wears them, by the names of the bones. Does
// nothing if the skeleton lacks the mesh's root bone; other bones may be missing.
void BindToSkeleton(const Ref<SkinnedMeshRenderer>& mesh, const Ref<Transform>& skeleton);
