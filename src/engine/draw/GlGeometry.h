#pragma once

#include "engine/draw/Geometry.h"
#include "engine/draw/GlPart.h"

namespace engine {

// Vertex and index buffers on the graphics card.
class GlGeometry : public GlPart {
public:
    static const GlGeometry& Of(const Geometry& geometry);

    GlGeometry();
    ~GlGeometry() override;

    void Bind() const;
    // Uploads the bones and weights of a skinned mesh.
    void UploadHolds(const std::vector<Geometry::Hold>& holds);
    // "stays" tells whether the data will be drawn repeatedly.
    void Upload(const std::vector<Vertex>& vertices, const std::vector<uint32_t>& triangles, bool stays);

private:
    unsigned m_Layout = 0;
    unsigned m_Buffers[2] = {}, m_Holds = 0;
};

} // namespace engine
