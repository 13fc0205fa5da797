#pragma once

#include "engine/draw/AlphaTexture.h"
#include "engine/values/Rect.h"

#include <unordered_map>

namespace engine {

class FontFace;
struct FrameHook;

// The pictures of all characters that texts show, in one texture. When it is full it starts anew, larger if it can be,
// and takes over what texts still ask for; what no text shows any more is lost.
class GlyphStore {
public:
    static GlyphStore& Get();
    // Its texture grows from the first side to the largest one.
    GlyphStore(int firstSide, int largestSide);

    struct Entry {
        Rect Area; // from the pen's place, in shares of the text's size; nothing for blanks
        Rect Part; // of the texture, which is 1 wide and high
    };
    // Without a face, the box for unknown characters. None when even the largest texture is full: ask again in a later
    // frame. An answer holds until Changes grows.
    const Entry* Find(const FontFace* face, uint32_t glyph);
    // Grows whenever earlier answers no longer hold.
    uint32_t Changes() const { return m_Changes; }
    const Shared<AlphaTexture>& Picture() const { return m_Texture; }

    // All characters of a face.
    void Forget(uint32_t face);
    void EndFrame();

private:
    struct Stored : Entry {
        RectInt Pixels;
    };
    struct Shelf {
        int Bottom, Height, Right;
    };

    // None when there is no room.
    const Entry* Add(uint64_t key, const Stored& glyph, const uint8_t* rows, int rowLength);
    bool MakeRoom(RectInt& room);
    bool StartAnew();

    static const FrameHook s_Hook;
    static inline GlyphStore* s_Store = nullptr;
    const int m_LargestSide;

    Shared<AlphaTexture> m_Texture;
    std::unordered_map<uint64_t, Stored> m_Entries;
    std::vector<Shelf> m_Shelves;
    // Those from before the last new start, which may be taken over.
    Shared<AlphaTexture> m_OldTexture;
    std::unordered_map<uint64_t, Stored> m_OldEntries;
    bool m_IsFull = false; // until the old ones are gone
    std::vector<Shared<AlphaTexture>> m_Drawn; // the present picture may still need them
    uint32_t m_Changes = 0;
    uint64_t m_StartFrame = 0;
};

} // namespace engine
