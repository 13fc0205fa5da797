#pragma once

#include "engine/draw/Texture.h"

namespace engine {

enum class RenderFormat : uint8_t { RGBA8, RGB10A2 };

// A picture that cameras draw into, clear until one does. With depth it suits meshes, and their edges are smooth.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height, RenderFormat format = RenderFormat::RGBA8, bool hasDepth = true)
        : Texture(width, height), m_Format(format), m_HasDepth(hasDepth), m_HasSmoothEdges(hasDepth) {}

    // One for a short while, with any content: it is lent again when nobody holds it any more. Its edges are plain.
    static Shared<RenderTexture> Borrow(int width, int height, bool hasDepth = false);

    RenderFormat Format() const { return m_Format; }
    bool HasDepth() const { return m_HasDepth; }
    bool HasSmoothEdges() const { return m_HasSmoothEdges; }

    List<Color32> ReadPixels() const override;
    // Used again, it makes itself anew.
    void Release() override { m_OnGpu = nullptr; }

    TextureContent Content() const override { return {}; }

private:
    RenderFormat m_Format;
    bool m_HasDepth;
    bool m_HasSmoothEdges;
};

} // namespace engine
