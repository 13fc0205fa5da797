#pragma once

#include "engine/draw/Texture.h"

namespace engine {

// A picture whose pixels code can read and write. Row 0 is the lowest.
class Texture2D : public Texture {
public:
    // Clear everywhere.
    Texture2D(int width, int height);
    // What a picture file holds, as the device wants it: with the colours multiplied with their opacity. The pixels
    // are read from the file again when somebody asks.
    Texture2D(int width, int height, List<Color32> multiplied, Bytes file);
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
    mutable List<Color32> m_Multiplied; // until a device has it
    Bytes m_File;                       // none once the pixels were changed
};

} // namespace engine
