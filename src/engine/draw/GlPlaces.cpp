/*
 * Passes matrices to shaders through a float texture on a texture unit of its own. The constructor
 * needs a current context, and Upload then replaces the contents.
 */
#include "engine/draw/GlPlaces.h"

#include <epoxy/gl.h>

namespace engine {

// A place takes three texels of four floats, so a row has 768 texels.
static constexpr int PlacesInRow = 256, Width = PlacesInRow * 3;

GlPlaces::GlPlaces() {
    glGenTextures(1, &m_Texture);
    glActiveTexture(GL_TEXTURE0 + Unit);
    glBindTexture(GL_TEXTURE_2D, m_Texture);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
    glActiveTexture(GL_TEXTURE0);
    // A mesh without bones uses its single matrix.
    glVertexAttrib4f(4, 0, 0, 0, 0);
    glVertexAttrib4f(5, 1, 0, 0, 0);
}

void GlPlaces::Upload(const std::vector<DrawList::Place>& places) {
    // Rounds up: 257 places need 2 rows, and m_Whole is padded to 512 places, because OpenGL reads
    // complete rows from it.
    const int rows = static_cast<int>((places.size() + PlacesInRow - 1) / PlacesInRow);
    m_Whole.assign(places.begin(), places.end());
    m_Whole.resize(static_cast<size_t>(rows) * PlacesInRow);
    glActiveTexture(GL_TEXTURE0 + Unit);
    glBindTexture(GL_TEXTURE_2D, m_Texture);
    // The texture only grows. A shorter list overwrites the first rows and leaves old matrices
    // below them.
    if (rows > m_Rows) {
        m_Rows = rows;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, Width, rows, 0, GL_RGBA, GL_FLOAT, m_Whole.data());
    } else {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Width, rows, GL_RGBA, GL_FLOAT, m_Whole.data());
    }
    glActiveTexture(GL_TEXTURE0);
}

} // namespace engine
