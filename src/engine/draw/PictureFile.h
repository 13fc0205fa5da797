#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Color32.h"

namespace engine {

class Texture;

struct Pixels {
    int Width = 0;
    int Height = 0;
    List<Color32> Rows; // from the lowest
};

// The content of a PNG or JPEG file; any thread. Throws for damaged files and, before it takes any memory, for pictures
// of more than LargestPicture pixels.
Pixels ReadPicture(ByteView file);
constexpr int64_t LargestPicture = 8192 * 4096;

// Multiplies colours with their opacity, as shaders want them; from and to may be the same.
void Multiply(const Color32* from, size_t count, Color32* to);

// The picture as the content of a PNG file.
Bytes ToPng(const Texture& picture);

} // namespace engine
