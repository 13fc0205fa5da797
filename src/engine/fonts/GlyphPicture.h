#pragma once

#include <cstdint>
#include <vector>

struct FT_LibraryRec_;

namespace engine {

struct GlyphShape;

// One character as a field of distances from its edge: it stays sharp at every size, and gets outlines and soft shadows
// from the same picture. Row 0 is the lowest.
struct GlyphPicture {
    // So large are the letters in it.
    static constexpr int PixelsPerEm = 48;
    // From a value of 0 to one of 255 the distance rises from -Outside to Inside, in pixels.
    static constexpr int Outside = 8;
    static constexpr int Inside = 3;

    // From the pen's place to the lower left corner.
    int Left = 0;
    int Bottom = 0;
    int Width = 0;
    int Height = 0;
    std::vector<uint8_t> Values;

    GlyphPicture() = default;
    // Empty for a shape that is empty or far too large.
    GlyphPicture(FT_LibraryRec_* library, GlyphShape shape);
    // Stands for characters that no font has.
    static GlyphPicture Box();
};

} // namespace engine
