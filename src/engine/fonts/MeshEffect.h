#pragma once

#include "engine/draw/Vertex.h"
#include "engine/values/List.h"

namespace engine {

// Implemented by components that modify the vertices of the text on their object whenever it is rebuilt:
//     class Wave : public Component, public MeshEffect { void ModifyMesh(List<Vertex>& triangles) override; };
// If the effect itself changes, it calls Rebuild of the text.
class MeshEffect {
public:
    virtual ~MeshEffect() = default;

    // The text has six vertices for each character, including blanks but not tags: its corners 0, 1, 2, 2, 3, 0,
    // clockwise from the upper left. Their number must not change.
    virtual void ModifyMesh(List<Vertex>& triangles) = 0;
};

} // namespace engine
