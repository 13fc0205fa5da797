#pragma once

#include "engine/draw/GlPart.h"

namespace engine {

class RenderTexture;

class GlTexture : public GlPart {
public:
    // Returns the OpenGL texture for a Texture, after creating or updating it if necessary. If isRead, a multisampled
    // image is resolved first.
    static GlTexture& Of(const Texture& texture, bool isRead = true);

    GlTexture();
    ~GlTexture() override;

    void Bind(const Texture& settings) const;
    // Deletes textures that haven't been drawn for this long. They are uploaded again when they are drawn.
    static void DropUnused(double seconds);
    static void EndFrame(); // calls DropUnused from time to time
    // For render textures: the framebuffers for drawing and for reading.
    unsigned DrawBuffer();
    unsigned ReadBuffer() const { return m_FrameBuffer; }
    unsigned ReadBufferWithDepths();
    unsigned FineBuffer() const { return m_FineBuffer; }
    // Binds the colours and depths as the first two textures.
    void BindWithDepths(const Texture& settings);

private:
    void Upload(const Texture& texture);
    void Upload(const List<PackedRows>& parts) const;
    void MakeTarget(const RenderTexture& picture);
    void Settle();

    static inline double s_Now = 0; // seconds
    double m_LastUsed = 0;
    unsigned m_Texture = 0;
    unsigned m_FrameBuffer = 0;
    unsigned m_Depths = 0;
    // The multisampled framebuffer, which is resolved before the texture is used.
    unsigned m_FineBuffer = 0;
    unsigned m_FineColors = 0;
    unsigned m_SettledDepths = 0; // created when the depths are first read
    bool m_IsSettled = true;
    int m_Width = 0, m_Height = 0;
    mutable int m_Sampling = -1;
    bool m_HasSmallerCopies = false;
};

} // namespace engine
