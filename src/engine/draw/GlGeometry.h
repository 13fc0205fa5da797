#pragma once

#include "engine/draw/Geometry.h"
#include "engine/draw/GlPart.h"

namespace engine {

// Vertices and triangles on the graphics card.
class GlGeometry : public GlPart {
public:
    static const GlGeometry& Of(const Geometry& geometry);

    GlGeometry();
    ~GlGeometry() override;

    void Bind() const;
    // What holds the vertices of a body that bends.
    void UploadHolds(const std::vector<Geometry::Hold>& holds);
    // What stays for a while, or is drawn once.
    void Upload(const std::vector<Vertex>& vertices, const std::vector<uint32_t>& triangles, bool stays);

private:
    unsigned m_Layout = 0;
    unsigned m_Buffers[2] = {}, m_Holds = 0;
};

} // namespace engine
