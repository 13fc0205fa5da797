#pragma once

#include "engine/values/Color32.h"
#include "engine/values/Vector3.h"

namespace engine {

// A vertex in the format of the graphics card.
struct Vertex {
    Vector3 Position;
    Vector2 TexturePoint; // from 0 to 1, from the texture's lower left corner
    Color32 Tint{255, 255, 255, 255};
    int8_t Normal[4] = {0, 0, -127, 0}; // for lit materials; 127 is a length of 1

    // The direction needn't be normalised.
    void SetNormal(Vector3 direction) {
        const float length = direction.Length();
        if (!(length > 0)) return;
        const Vector3 normal = direction * (127 / length);
        Normal[0] = static_cast<int8_t>(normal.x);
        Normal[1] = static_cast<int8_t>(normal.y);
        Normal[2] = static_cast<int8_t>(normal.z);
    }
};

} // namespace engine
