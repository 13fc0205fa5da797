#pragma once

#include "engine/draw/AlphaTexture.h"
#include "engine/values/Rect.h"

#include <unordered_map>

namespace engine {

class FontFace;
struct FrameHook;

// A texture atlas with the images of all visible characters. When it is full, it is reset, and enlarged if possible.
// Images that texts still request are copied from the old texture; the others are dropped.
class GlyphStore {
public:
    static GlyphStore& Get();
    // The texture grows from firstSide to largestSide.
    GlyphStore(int firstSide, int largestSide);

    struct Entry {
        Rect Area; // relative to the pen position, in units of the font size; empty for blanks
        Rect Part; // the part of the texture, from 0 to 1
    };
    // Returns the image of a glyph, or the box for unknown characters if face is null. Returns null if even the largest
    // texture is full: try again in a later frame. The result is valid until Changes() increases.
    const Entry* Find(const FontFace* face, uint32_t glyph);
    // Increases when earlier results become invalid.
    uint32_t Changes() const { return m_Changes; }
    const Shared<AlphaTexture>& Picture() const { return m_Texture; }

    // Drops all glyphs of this face.
    void Forget(uint32_t face);
    void EndFrame();

private:
    struct Stored : Entry {
        RectInt Pixels;
    };
    struct Shelf {
        int Bottom, Height, Right;
    };

    // Returns null if there is no room.
    const Entry* Add(uint64_t key, const Stored& glyph, const uint8_t* rows, int rowLength);
    bool MakeRoom(RectInt& room);
    bool StartAnew();

    static const FrameHook s_Hook;
    static inline GlyphStore* s_Store = nullptr;
    const int m_LargestSide;

    Shared<AlphaTexture> m_Texture;
    std::unordered_map<uint64_t, Stored> m_Entries;
    std::vector<Shelf> m_Shelves;
    // The images from before the last reset, which may be copied.
    Shared<AlphaTexture> m_OldTexture;
    std::unordered_map<uint64_t, Stored> m_OldEntries;
    bool m_IsFull = false; // true until the old images are released
    std::vector<Shared<AlphaTexture>> m_Drawn; // textures that the current frame may still use
    uint32_t m_Changes = 0;
    uint64_t m_StartFrame = 0;
};

} // namespace engine
