#pragma once

#include "engine/draw/Texture.h"

#include <vector>

namespace engine {

// A picture of opacities alone that shows white: glyphs and soft shapes. Drawn like any other texture.
class AlphaTexture : public Texture {
public:
    // Clear everywhere.
    AlphaTexture(int width, int height);

    // Rows from the lowest one; rowLength is the distance from one to the next. Beyond the edges nothing is written.
    void Write(int x, int y, int width, int height, const uint8_t* rows, int rowLength);
    // Clear again.
    void Clear();

    List<Color32> ReadPixels() const override;
    void Release() override;

    TextureContent Content() const override { return {m_Opacities.data(), 1, false}; }

private:
    std::vector<uint8_t> m_Opacities; // a List of millions would take longer to fill than a frame has time
};

} // namespace engine
