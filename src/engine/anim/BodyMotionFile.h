#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Shared.h"

namespace engine {

class BodyMotion;

// A motion as the game reads it. The packer makes these files out of those that modelling programs export.
Bytes WriteMotion(const BodyMotion& motion);
Shared<BodyMotion> ReadMotion(ByteView file);

} // namespace engine
