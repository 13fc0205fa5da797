#pragma once

#include "engine/values/Bounds.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Nullable.h"
#include "engine/values/Quaternion.h"
#include "engine/values/Text.h"

#include <array>
#include <vector>

namespace engine {

// The skeleton of a mesh, and how its vertices are attached to it.
struct MeshSkin {
    // The bones of a vertex: up to four, with weights whose sum is 1.
    struct Hold {
        std::array<uint16_t, 4> Bones{};
        std::array<float, 4> Shares{1, 0, 0, 0};
    };
    std::vector<Hold> Holds;      // one for each vertex
    std::vector<Matrix4> ToBones; // the matrices from the mesh to each bone, in the original pose

    // The bones, parents first, if the mesh contains them. Positions are relative to the parent.
    struct Bone {
        Text Name;
        int Parent = -1;
        Vector3 Position;
        Quaternion Rotation;
        Vector3 Scale = Vector3::One;
    };
    std::vector<Bone> Bones;

    std::vector<Nullable<Bounds>> Boxes; // the bounding box of the vertices of each bone; computed by the mesh
};

} // namespace engine
