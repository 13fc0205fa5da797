#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A texture whose pixels can be read and written. Row 0 is the lowest.
class Texture2D : public Texture {
public:
    // Creates a transparent texture.
    Texture2D(int width, int height);
    // Creates a texture from an image file. Most textures are loaded long before they are visible, and few are read by
    // code, so both forms stay compressed: the premultiplied data for the device, and the file.
    Texture2D(int width, int height, List<PackedRows> forDevice, Bytes file);
    // A single white pixel, for code that needs a texture. Must not be changed.
    static const Shared<Texture2D>& White();
    // Returns a part of the screen, from its lower left corner. Must be called at the end of a frame. Transparent if
    // there is no screen.
    static Shared<Texture2D> OfScreen(int x, int y, int width, int height);

    const List<Color32>& Pixels() const;
    // The number of pixels must match the size of the texture.
    void SetPixels(List<Color32> pixels);

    List<Color32> ReadPixels() const override { return Pixels(); }
    // Afterwards the texture is 0 pixels wide and high.
    void Release() override;

    TextureContent Content() const override;
    void OnUploaded() const override;

private:
    mutable List<Color32> m_Pixels;
    List<PackedRows> m_ForDevice; // empty once the pixels were changed
    Bytes m_File;
};

} // namespace engine
