#pragma once

#include "engine/draw/Texture.h"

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

    TextureContent Content() const override { return {m_Opacities.Data(), 1, false}; }

private:
    Bytes m_Opacities;
};

} // namespace engine
