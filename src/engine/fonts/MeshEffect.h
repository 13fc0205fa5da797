#pragma once

#include "engine/draw/Vertex.h"
#include "engine/values/List.h"

namespace engine {

// A component that changes the shapes of the text on its object whenever that is built:
//     class Wave : public Component, public MeshEffect { void ModifyMesh(List<Vertex>& triangles) override; };
// After a change of its own it calls Rebuild of the text.
class MeshEffect {
public:
    virtual ~MeshEffect() = default;

    // Six vertices for each character, blanks included and tags left out: its corners 0, 1, 2, 2, 3, 0, beginning at
    // the upper left one and going on to the right. Their number must stay.
    virtual void ModifyMesh(List<Vertex>& triangles) = 0;
};

} // namespace engine
