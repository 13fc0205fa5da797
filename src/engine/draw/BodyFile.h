#pragma once

#include "engine/values/ByteView.h"

namespace engine {

class Mesh;

// Writes a mesh with its bones in the game's format. The packer converts exported models with it.
Bytes WriteBody(const Mesh& mesh);
void ReadBody(ByteView file, Mesh& into);

} // namespace engine
