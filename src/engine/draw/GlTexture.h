#pragma once

#include "engine/draw/GlPart.h"

namespace engine {

class RenderTexture;

class GlTexture : public GlPart {
public:
    // The one of this texture, made or brought up to date if need be.
    static GlTexture& Of(const Texture& texture);

    GlTexture();
    ~GlTexture() override;

    void Bind(const Texture& settings) const;
    unsigned FrameBuffer() const { return m_FrameBuffer; }

private:
    void Upload(const Texture& texture);
    void MakeTarget(const RenderTexture& picture);

    unsigned m_Texture = 0;
    unsigned m_FrameBuffer = 0; // of a picture that can be drawn into, with its depths
    unsigned m_Depths = 0;
    int m_Width = 0, m_Height = 0;
    mutable int m_Sampling = -1;
    bool m_HasSmallerCopies = false;
};

} // namespace engine
