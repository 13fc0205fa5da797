#pragma once

#include "engine/draw/Texture.h"
#include "engine/draw/Vertex.h"

#include <array>
#include <vector>

namespace engine {

// The triangles of a mesh, which the device keeps between frames.
class Geometry {
public:
    std::vector<Vertex> Vertices;
    std::vector<uint32_t> Triangles; // three vertices each, clockwise when seen from the front
    // For a skinned mesh: the four bones of a vertex, and their weights, whose sum is 255.
    struct Hold {
        std::array<uint8_t, 4> Bones{}, Shares{255};
    };
    std::vector<Hold> Holds;

    // Must be called after any change.
    void MarkChanged() { m_IsCurrent = false; }

    // For the device: returns whether its copy is current, and marks it as current.
    bool TakeIsCurrent() const { return std::exchange(m_IsCurrent, true); }
    std::shared_ptr<GpuPart>& OnGpu() const { return m_OnGpu; }

private:
    mutable bool m_IsCurrent = false;
    mutable std::shared_ptr<GpuPart> m_OnGpu;
};

} // namespace engine
