#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Color32.h"

namespace engine {

class Texture;

struct Pixels {
    int Width = 0;
    int Height = 0;
    List<Color32> Rows; // the lowest row first
};

// Decodes a PNG or JPEG file. Thread-safe. Throws for damaged files, and for images of more than LargestPicture pixels
// before it allocates any memory.
Pixels ReadPicture(ByteView file);
constexpr int64_t LargestPicture = 8192 * 4096;

// Premultiplies the alpha, as shaders require. "from" and "to" may be the same.
void Multiply(const Color32* from, size_t count, Color32* to);

// Encodes the texture as a PNG file.
Bytes ToPng(const Texture& picture);

} // namespace engine
