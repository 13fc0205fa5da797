#pragma once

#include "engine/draw/Texture.h"

#include <vector>

namespace engine {

// A white texture with an alpha channel only, for glyphs and soft shapes. Drawn like any other texture.
class AlphaTexture : public Texture {
public:
    // Creates a transparent texture.
    AlphaTexture(int width, int height);

    // The first row is the lowest; rowLength is the distance between rows. Parts beyond the edges are ignored.
    void Write(int x, int y, int width, int height, const uint8_t* rows, int rowLength);
    // Makes the texture transparent.
    void Clear();

    List<Color32> ReadPixels() const override;
    void Release() override;

    TextureContent Content() const override { return {m_Opacities.data(), 1, false}; }

private:
    std::vector<uint8_t> m_Opacities; // not a List, which would take too long to fill with millions of entries
};

} // namespace engine
