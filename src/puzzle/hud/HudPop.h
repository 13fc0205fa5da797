#pragma once

#include "engine/objects/Transform.h"

// Numbers and icons jump when they change.
void Pop(const engine::Ref<engine::Transform>& what, float size = 1.3f, float seconds = 0.5f);
