#pragma once

#include "engine/draw/GlPart.h"

namespace engine {

class RenderTexture;

class GlTexture : public GlPart {
public:
    // The one of this texture, made or brought up to date if need be.
    static GlTexture& Of(const Texture& texture, bool isRead = true);

    GlTexture();
    ~GlTexture() override;

    void Bind(const Texture& settings) const;
    // The device lets go of pictures that nobody has drawn for so long. They come again when they are drawn.
    static void DropUnused(double seconds);
    static void EndFrame(); // does so now and then
    // Of a picture that can be drawn into: where to draw, and where to read what was drawn.
    unsigned DrawBuffer();
    unsigned ReadBuffer() const { return m_FrameBuffer; }
    unsigned ReadBufferWithDepths();
    unsigned FineBuffer() const { return m_FineBuffer; }
    // As the first two textures.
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
    // For smooth edges one draws here, with several colours for each pixel, and settles them before the texture is
    // used.
    unsigned m_FineBuffer = 0;
    unsigned m_FineColors = 0;
    unsigned m_SettledDepths = 0; // once somebody reads them
    bool m_IsSettled = true;
    int m_Width = 0, m_Height = 0;
    mutable int m_Sampling = -1;
    bool m_HasSmallerCopies = false;
};

} // namespace engine
