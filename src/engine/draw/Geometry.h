#pragma once

#include "engine/draw/Texture.h"
#include "engine/draw/Vertex.h"

#include <vector>

namespace engine {

// Triangles that a device keeps from picture to picture, for meshes.
class Geometry {
public:
    std::vector<Vertex> Vertices;
    std::vector<uint32_t> Triangles; // three vertices each, clockwise for those who see the front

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
