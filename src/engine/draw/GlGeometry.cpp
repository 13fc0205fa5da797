/*
 * Keeps a geometry's vertices, indices and bone weights in OpenGL buffers, along with a layout
 * that tells shaders where to find them. Of creates this copy on first use, stores it in the
 * geometry, and uploads again when the geometry was marked as changed. GlGpu also uses an object
 * of its own for triangles that differ in each image, and fills it with Upload directly.
 */
#include "engine/draw/GlGeometry.h"

#include <epoxy/gl.h>

namespace engine {

const GlGeometry& GlGeometry::Of(const Geometry& geometry) {
    auto* own = static_cast<GlGeometry*>(geometry.OnGpu().get());
    const bool isNew = !own || own->IsGone();
    if (isNew) {
        geometry.OnGpu() = std::make_shared<GlGeometry>();
        own = static_cast<GlGeometry*>(geometry.OnGpu().get());
    }
    // TakeIsCurrent must come first, as it also marks the geometry as current. If isNew were
    // tested first, the call would be skipped, and the same data would be uploaded again next
    // time.
    if (!geometry.TakeIsCurrent() || isNew) {
        own->Upload(geometry.Vertices, geometry.Triangles, true);
        if (!geometry.Holds.empty()) own->UploadHolds(geometry.Holds);
    }
    return *own;
}

GlGeometry::GlGeometry() {
    glGenVertexArrays(1, &m_Layout);
    glGenBuffers(2, m_Buffers);
    glBindVertexArray(m_Layout);
    glBindBuffer(GL_ARRAY_BUFFER, m_Buffers[0]);
    // The layout remembers this binding, so that Bind also selects the indices.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_Buffers[1]);
    const auto part = [](unsigned place, int size, GLenum type, bool isShare, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, size, type, isShare, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    part(0, 3, GL_FLOAT, false, offsetof(Vertex, Position));
    part(1, 2, GL_FLOAT, false, offsetof(Vertex, TexturePoint));
    // Normalized bytes reach the shader as fractions: 255 becomes 1.
    part(2, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, Tint));
    part(3, 4, GL_BYTE, true, offsetof(Vertex, Normal));
}

GlGeometry::~GlGeometry() {
    Drop(Kind::Layout, m_Layout);
    for (const unsigned buffer : m_Buffers) Drop(Kind::Buffer, buffer);
    Drop(Kind::Buffer, m_Holds);
}

void GlGeometry::Bind() const { glBindVertexArray(m_Layout); }

void GlGeometry::UploadHolds(const std::vector<Geometry::Hold>& holds) {
    glBindVertexArray(m_Layout);
    if (!m_Holds) glGenBuffers(1, &m_Holds);
    glBindBuffer(GL_ARRAY_BUFFER, m_Holds);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(holds.size() * sizeof(Geometry::Hold)), holds.data(),
                 GL_STATIC_DRAW);
    const auto part = [](unsigned place, bool isShare, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, 4, GL_UNSIGNED_BYTE, isShare, sizeof(Geometry::Hold),
                              reinterpret_cast<const void*>(offset));
    };
    // Bone numbers keep their value, so 7 arrives as 7.0, while the weights are normalized and add
    // up to 1.
    part(4, false, offsetof(Geometry::Hold, Bones));
    part(5, true, offsetof(Geometry::Hold, Shares));
}

void GlGeometry::Upload(const std::vector<Vertex>& vertices, const std::vector<uint32_t>& triangles, bool stays) {
    // Must come before the index buffer is filled, which is found through the bound layout. The
    // vertex buffer isn't part of that state and is bound separately.
    glBindVertexArray(m_Layout);
    glBindBuffer(GL_ARRAY_BUFFER, m_Buffers[0]);
    const GLenum use = stays ? GL_STATIC_DRAW : GL_STREAM_DRAW;
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(Vertex)), vertices.data(), use);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(triangles.size() * sizeof(uint32_t)),
                 triangles.data(), use);
}

} // namespace engine
