#pragma once

#include "engine/values/ByteView.h"

namespace engine {

class Mesh;

// A mesh with its bones as the game reads it. The packer makes these files out of those that modelling programs export.
Bytes WriteBody(const Mesh& mesh);
void ReadBody(ByteView file, Mesh& into);

} // namespace engine
