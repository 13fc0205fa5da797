#include "engine/draw/GlTexture.h"

#include "engine/draw/RenderTexture.h"

#include <epoxy/gl.h>

namespace engine {

GlTexture::GlTexture() { glGenTextures(1, &m_Texture); }

GlTexture::~GlTexture() {
    Drop(Kind::Texture, m_Texture);
    Drop(Kind::FrameBuffer, m_FrameBuffer);
    Drop(Kind::Depths, m_Depths);
}

GlTexture& GlTexture::Of(const Texture& texture) {
    auto* own = static_cast<GlTexture*>(texture.OnGpu().get());
    if (!own || own->IsGone()) {
        texture.OnGpu() = std::make_shared<GlTexture>();
        own = static_cast<GlTexture*>(texture.OnGpu().get());
    }
    if (const auto* picture = dynamic_cast<const RenderTexture*>(&texture)) own->MakeTarget(*picture);
    else own->Upload(texture);
    return *own;
}

void GlTexture::Upload(const Texture& texture) {
    RectInt changed = texture.TakeChanges();
    const bool isNew = m_Width != texture.Width() || m_Height != texture.Height();
    if (isNew) changed = {0, 0, texture.Width(), texture.Height()};
    if (changed.width == 0) return;
    const TextureContent content = texture.Content();
    const GLenum channels = content.Channels == 1 ? GL_RED : GL_RGBA;
    m_Width = texture.Width();
    m_Height = texture.Height();
    m_HasSmallerCopies = content.HasSmallerCopies;

    glBindTexture(GL_TEXTURE_2D, m_Texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, m_Width);
    if (isNew) {
        glTexImage2D(GL_TEXTURE_2D, 0, content.Channels == 1 ? GL_R8 : GL_RGBA8, m_Width, m_Height, 0, channels,
                     GL_UNSIGNED_BYTE, content.Pixels);
        if (content.Channels == 1) { // white with this opacity
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_ONE);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, GL_ONE);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_ONE);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
        }
    } else {
        const size_t first = static_cast<size_t>(changed.y) * m_Width + changed.x;
        glTexSubImage2D(GL_TEXTURE_2D, 0, changed.x, changed.y, changed.width, changed.height, channels,
                        GL_UNSIGNED_BYTE, static_cast<const uint8_t*>(content.Pixels) + first * content.Channels);
    }
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    if (m_HasSmallerCopies) glGenerateMipmap(GL_TEXTURE_2D);
}

void GlTexture::MakeTarget(const RenderTexture& picture) {
    if (m_FrameBuffer) return;
    m_Width = picture.Width();
    m_Height = picture.Height();
    const bool hasTenBits = picture.Format() == RenderFormat::RGB10A2;
    glBindTexture(GL_TEXTURE_2D, m_Texture);
    glTexImage2D(GL_TEXTURE_2D, 0, hasTenBits ? GL_RGB10_A2 : GL_RGBA8, m_Width, m_Height, 0, GL_RGBA,
                 hasTenBits ? GL_UNSIGNED_INT_2_10_10_10_REV : GL_UNSIGNED_BYTE, nullptr);

    GLint before;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &before);
    glGenFramebuffers(1, &m_FrameBuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_FrameBuffer);
    glFramebufferTexture2D(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_Texture, 0);
    if (picture.HasDepth()) {
        glGenRenderbuffers(1, &m_Depths);
        glBindRenderbuffer(GL_RENDERBUFFER, m_Depths);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, m_Width, m_Height);
        glFramebufferRenderbuffer(GL_DRAW_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, m_Depths);
    }
    glDisable(GL_SCISSOR_TEST);
    const float clear[4] = {};
    glClearBufferfv(GL_COLOR, 0, clear);
    if (picture.HasDepth()) glClearBufferfi(GL_DEPTH_STENCIL, 0, 1, 0);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, static_cast<unsigned>(before));
}

void GlTexture::Bind(const Texture& settings) const {
    glBindTexture(GL_TEXTURE_2D, m_Texture);
    const int sampling = settings.IsSmooth() + settings.Repeats() * 2;
    if (sampling == m_Sampling) return;
    m_Sampling = sampling;
    const GLint larger = settings.IsSmooth() ? GL_LINEAR : GL_NEAREST;
    const GLint smaller = !m_HasSmallerCopies   ? larger
                          : settings.IsSmooth() ? GL_LINEAR_MIPMAP_NEAREST
                                                : GL_NEAREST_MIPMAP_NEAREST;
    const GLint beyond = settings.Repeats() ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, larger);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, smaller);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, beyond);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, beyond);
}

} // namespace engine
