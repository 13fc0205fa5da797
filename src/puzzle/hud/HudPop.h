#pragma once

#include "engine/objects/Transform.h"

// Makes a number or an icon bounce. Called when its value changes.
void Pop(const engine::Ref<engine::Transform>& what, float size = 1.3f, float seconds = 0.5f);
