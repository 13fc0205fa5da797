#pragma once

#include "engine/draw/Texture.h"
#include "engine/draw/Vertex.h"

#include <array>
#include <vector>

namespace engine {

// Triangles that a device keeps from picture to picture, for meshes.
class Geometry {
public:
    std::vector<Vertex> Vertices;
    std::vector<uint32_t> Triangles; // three vertices each, clockwise for those who see the front
    // Of a body that bends: which four bones hold each vertex, and by which shares, which make 255.
    struct Hold {
        std::array<uint8_t, 4> Bones{}, Shares{255};
    };
    std::vector<Hold> Holds;

    // Call it after any change.
    void MarkChanged() { m_IsCurrent = false; }

    // For the device that draws it.
    bool TakeIsCurrent() const { return std::exchange(m_IsCurrent, true); }
    std::shared_ptr<GpuPart>& OnGpu() const { return m_OnGpu; }

private:
    mutable bool m_IsCurrent = false;
    mutable std::shared_ptr<GpuPart> m_OnGpu;
};

} // namespace engine
