#pragma once

#include "engine/draw/Texture.h"

namespace engine {

enum class RenderFormat : uint8_t { RGBA8, RGB10A2 };

// A picture that cameras draw into, clear until one does.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height, RenderFormat format = RenderFormat::RGBA8, bool hasDepth = true)
        : Texture(width, height), m_Format(format), m_HasDepth(hasDepth) {}

    // One for a short while, with any content: it is lent again when nobody holds it any more.
    static Shared<RenderTexture> Borrow(int width, int height, bool hasDepth = false);

    RenderFormat Format() const { return m_Format; }
    bool HasDepth() const { return m_HasDepth; }

    List<Color32> ReadPixels() const override;
    // Used again, it makes itself anew.
    void Release() override { m_OnGpu = nullptr; }

    TextureContent Content() const override { return {}; }

private:
    RenderFormat m_Format;
    bool m_HasDepth;
};

} // namespace engine
