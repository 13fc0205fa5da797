#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Shared.h"

namespace engine {

class BodyMotion;

// Writes a motion in the game's format. The packer converts the exported files with it.
Bytes WriteMotion(const BodyMotion& motion);
Shared<BodyMotion> ReadMotion(ByteView file);

} // namespace engine
