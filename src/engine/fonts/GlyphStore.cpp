/*
 * Caches glyph pictures in one texture, packed in shelves, and draws a glyph when it is first
 * requested. When the texture is full, StartAnew replaces it by an empty one, up to twice as
 * large, and keeps the former as a source: Find copies requested glyphs over instead of drawing
 * them again, and those that nobody requests are left behind. EndFrame has to run after each frame
 * to let go of former textures.
 */
#include "engine/fonts/GlyphStore.h"

#include "engine/fonts/FontFace.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"

namespace engine {

namespace {

// By this time after a reset, every visible text has requested its characters again, even if not every frame is drawn.
constexpr uint64_t FramesToTakeOver = 10;

} // namespace

const FrameHook GlyphStore::s_Hook(
    FrameStep::EndOfFrame,
    [] {
        if (s_Store) s_Store->EndFrame();
    },
    10);

GlyphStore& GlyphStore::Get() {
    if (!s_Store) s_Store = new GlyphStore(2048, 4096); // never deleted, because textures may outlive all statics
    return *s_Store;
}

GlyphStore::GlyphStore(int firstSide, int largestSide)
    : m_LargestSide(largestSide), m_Texture(New<AlphaTexture>(firstSide, firstSide)) {}

const GlyphStore::Entry* GlyphStore::Find(const FontFace* face, uint32_t glyph) {
    // Face ids start at 1, so 0 in the upper half is free for the box.
    const uint64_t key = static_cast<uint64_t>(face ? face->Id() : 0) << 32 | glyph;
    if (const auto known = m_Entries.find(key); known != m_Entries.end()) return &known->second;
    if (const auto old = m_OldEntries.find(key); old != m_OldEntries.end()) {
        const Stored& entry = old->second;
        const int rowLength = m_OldTexture->Width();
        const auto* rows =
            static_cast<const uint8_t*>(m_OldTexture->Content().Pixels) + entry.Pixels.y * rowLength + entry.Pixels.x;
        return Add(key, entry, rows, rowLength);
    }
    // Only new glyphs are refused; stored ones are found above.
    if (m_IsFull) return nullptr;
    const GlyphPicture picture = face ? face->Draw(glyph) : GlyphPicture::Box();
    Stored entry;
    entry.Pixels = {0, 0, picture.Width, picture.Height};
    entry.Area =
        Rect(Vector2(static_cast<float>(picture.Left), static_cast<float>(picture.Bottom)) / GlyphPicture::PixelsPerEm,
             Rect(entry.Pixels).Size() / GlyphPicture::PixelsPerEm);
    return Add(key, entry, picture.Values.data(), picture.Width);
}

const GlyphStore::Entry* GlyphStore::Add(uint64_t key, const Stored& glyph, const uint8_t* rows, int rowLength) {
    // Copied first, since the glyph may lie in m_OldEntries, which StartAnew overwrites.
    Stored entry = glyph;
    // Pictures without pixels are stored too, so they aren't drawn again.
    if (entry.Pixels.width > 0) {
        const Shared<AlphaTexture> source = m_OldTexture; // holds the texture that "rows" may belong to
        if (!MakeRoom(entry.Pixels) && !(StartAnew() && MakeRoom(entry.Pixels))) return nullptr;
        m_Texture->Write(entry.Pixels.x, entry.Pixels.y, entry.Pixels.width, entry.Pixels.height, rows, rowLength);
        const Rect pixels = entry.Pixels;
        const float side = static_cast<float>(m_Texture->Width());
        entry.Part = Rect(pixels.Min() / side, pixels.Size() / side);
    }
    return &m_Entries.emplace(key, entry).first->second;
}

bool GlyphStore::MakeRoom(RectInt& room) {
    const int side = m_Texture->Width();
    // Rounds up to multiples of 8, so that glyphs of similar height share shelves: 41 to 48 all
    // become 48.
    const int height = (room.height + 7) / 8 * 8;
    for (Shelf& shelf : m_Shelves) {
        if (shelf.Height != height || shelf.Right + room.width > side) continue;
        room.x = std::exchange(shelf.Right, shelf.Right + room.width);
        room.y = shelf.Bottom;
        return true;
    }
    const int bottom = m_Shelves.empty() ? 0 : m_Shelves.back().Bottom + m_Shelves.back().Height;
    if (bottom + height > side) return false;
    m_Shelves.push_back({bottom, height, room.width});
    room.x = 0;
    room.y = bottom;
    return true;
}

bool GlyphStore::StartAnew() {
    const int side = m_Texture->Width();
    // If the visible characters don't fit into the largest texture, further resets wouldn't help.
    m_IsFull = side == m_LargestSide && m_OldTexture;
    if (m_IsFull) return false;
    // A further reset can come while this frame may still need the previous old texture, so that
    // one is held until EndFrame.
    if (m_OldTexture) m_Drawn.push_back(m_OldTexture);
    m_OldTexture = m_Texture;
    m_OldEntries = std::move(m_Entries);
    // 2048 grows to 4096 and stays there.
    const int newSide = std::min(side * 2, m_LargestSide);
    m_Texture = New<AlphaTexture>(newSide, newSide);
    m_Entries.clear();
    m_Shelves.clear();
    m_StartFrame = Time::FrameCount();
    ++m_Changes;
    return true;
}

void GlyphStore::EndFrame() {
    m_Drawn.clear();
    // After a reset in frame 100, the old texture goes in frame 110.
    if (!m_OldTexture || Time::FrameCount() < m_StartFrame + FramesToTakeOver) return;
    m_OldTexture = nullptr;
    m_OldEntries.clear();
    // Without an old texture, the next reset can succeed, so new glyphs are accepted again.
    m_IsFull = false;
}

void GlyphStore::Forget(uint32_t face) {
    const auto isOfFace = [=](const auto& entry) { return entry.first >> 32 == face; };
    // The old entries must go too, as Find would otherwise copy the glyphs back from the old
    // texture.
    std::erase_if(m_OldEntries, isOfFace);
    if (std::erase_if(m_Entries, isOfFace) == 0) return;
    // Shelves can't give back single places, so space is regained here only when no entry is left.
    if (m_Entries.empty()) {
        m_Shelves.clear();
        m_Texture->Clear();
    }
    ++m_Changes;
}

} // namespace engine
