/*
 * Draws one large triangle, cut to each requested part, whose pixel shader writes both the colour
 * and the depth of the source's pixel.
 */
#include "engine/draw/GlCopier.h"

#include "engine/draw/GlProgram.h"

#include <epoxy/gl.h>

namespace engine {

// A triangle that covers the whole image.
static constexpr const char *Corners = R"(#version 300 es
void main() { gl_Position = vec4(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0, 0, 1); }
)",
                            *Pixels = R"(#version 300 es
precision highp float;
uniform highp sampler2D u_Colors, u_Depths;
layout(location = 0) out vec4 o_Color;
void main() {
    ivec2 at = ivec2(gl_FragCoord.xy);
    o_Color = texelFetch(u_Colors, at, 0);
    gl_FragDepth = texelFetch(u_Depths, at, 0).r;
}
)";

GlCopier::GlCopier() : m_Program(GlProgram::Build(Corners, Pixels, "Copy")) {
    glGenVertexArrays(1, &m_Layout);
    glUseProgram(m_Program);
    // Texture units 0 and 1, where the caller must have bound the colours and depths before Copy.
    glUniform1i(glGetUniformLocation(m_Program, "u_Colors"), 0);
    glUniform1i(glGetUniformLocation(m_Program, "u_Depths"), 1);
}

GlCopier::~GlCopier() { Drop(Kind::Layout, m_Layout); }

void GlCopier::Copy(std::span<const RectInt> parts) const {
    glUseProgram(m_Program);
    glBindVertexArray(m_Layout);
    glDisable(GL_BLEND);
    glDisable(GL_STENCIL_TEST);
    glDisable(GL_CULL_FACE);
    // OpenGL only writes depths while the depth test is on, so it is enabled here but lets every
    // pixel pass.
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_ALWAYS);
    glDepthMask(true);
    for (const RectInt& part : parts) {
        glScissor(part.x, part.y, part.width, part.height);
        glDrawArrays(GL_TRIANGLES, 0, 3);
    }
    // GlGpu sets these two states once at its start and relies on them afterwards.
    glDepthFunc(GL_LEQUAL);
    glEnable(GL_BLEND);
}

} // namespace engine
