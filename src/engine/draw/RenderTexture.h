#pragma once

#include "engine/draw/Texture.h"

namespace engine {

enum class RenderFormat : uint8_t { RGBA8, RGB10A2 };

// A texture that cameras draw into; transparent until then. With a depth buffer it is suitable for meshes, and is
// antialiased.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height, RenderFormat format = RenderFormat::RGBA8, bool hasDepth = true)
        : Texture(width, height), m_Format(format), m_HasDepth(hasDepth), m_HasSmoothEdges(hasDepth) {}

    // Returns a temporary texture with undefined content, which is reused when nobody refers to it any more. It isn't
    // antialiased.
    static Shared<RenderTexture> Borrow(int width, int height, bool hasDepth = false);

    RenderFormat Format() const { return m_Format; }
    bool HasDepth() const { return m_HasDepth; }
    bool HasSmoothEdges() const { return m_HasSmoothEdges; }

    List<Color32> ReadPixels() const override;
    // If it is used again afterwards, it is recreated.
    void Release() override { m_OnGpu = nullptr; }

    TextureContent Content() const override { return {}; }

private:
    RenderFormat m_Format;
    bool m_HasDepth;
    bool m_HasSmoothEdges;
};

} // namespace engine
