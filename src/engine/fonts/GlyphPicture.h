#pragma once

#include <cstdint>
#include <vector>

struct FT_LibraryRec_;

namespace engine {

struct GlyphShape;

// The image of a character as a signed distance field. It stays sharp at every size, and also provides outlines and
// soft shadows. Row 0 is the lowest.
struct GlyphPicture {
    // The font size in the image.
    static constexpr int PixelsPerEm = 48;
    // Values from 0 to 255 stand for distances from -Outside to Inside, in pixels.
    static constexpr int Outside = 8;
    static constexpr int Inside = 3;

    // The offset from the pen position to the lower left corner.
    int Left = 0;
    int Bottom = 0;
    int Width = 0;
    int Height = 0;
    std::vector<uint8_t> Values;

    GlyphPicture() = default;
    // Empty if the shape is empty or far too large.
    GlyphPicture(FT_LibraryRec_* library, GlyphShape shape);
    // Returns the box for characters that no font has.
    static GlyphPicture Box();
};

} // namespace engine
