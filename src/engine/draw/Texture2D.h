#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A picture whose pixels code can read and write. Row 0 is the lowest.
class Texture2D : public Texture {
public:
    // Clear everywhere.
    Texture2D(int width, int height);
    // What a picture file holds. Most pictures are loaded long before they are seen, and few are read by code, so both
    // forms of the pixels stay packed: those for the device, which are multiplied with their opacity, and the file.
    Texture2D(int width, int height, List<PackedRows> forDevice, Bytes file);
    // One pixel, for what needs a texture but has none. Do not change it.
    static const Shared<Texture2D>& White();
    // A part of the screen, from its lower left corner. Take it at the end of a frame; without a screen it is clear.
    static Shared<Texture2D> OfScreen(int x, int y, int width, int height);

    const List<Color32>& Pixels() const;
    // As many as the picture has.
    void SetPixels(List<Color32> pixels);

    List<Color32> ReadPixels() const override { return Pixels(); }
    // It is 0 pixels wide and high from then on.
    void Release() override;

    TextureContent Content() const override;
    void OnUploaded() const override;

private:
    mutable List<Color32> m_Pixels;
    List<PackedRows> m_ForDevice; // none once the pixels were changed
    Bytes m_File;
};

} // namespace engine
