#pragma once

#include "engine/values/Bounds.h"
#include "engine/values/Matrix4.h"
#include "engine/values/Nullable.h"
#include "engine/values/Quaternion.h"
#include "engine/values/Text.h"

#include <array>
#include <vector>

namespace engine {

// How a mesh hangs on bones, so that it bends with them.
struct MeshSkin {
    // What holds a vertex: up to four bones, with shares that make 1.
    struct Hold {
        std::array<uint16_t, 4> Bones{};
        std::array<float, 4> Shares{1, 0, 0, 0};
    };
    std::vector<Hold> Holds;      // one for each vertex
    std::vector<Matrix4> ToBones; // from the mesh to each bone, as they were when it was made

    // The bones themselves, parents first, where the mesh brings them along. Their places are those below the parent.
    struct Bone {
        Text Name;
        int Parent = -1;
        Vector3 Position;
        Quaternion Rotation;
        Vector3 Scale = Vector3::One;
    };
    std::vector<Bone> Bones;

    std::vector<Nullable<Bounds>> Boxes; // around what each bone holds; the mesh computes them
};

} // namespace engine
