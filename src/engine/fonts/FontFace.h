#pragma once

#include "engine/fonts/GlyphPicture.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

struct FT_FaceRec_;
struct hb_blob_t;
struct hb_font_t;

namespace engine {

// A single font file, for the layout and rendering of text. Main thread only.
class FontFace {
public:
    // Returns an installed font by its path in the system's font folder. A file may contain several, numbered from 0.
    // "isRound" rounds the corners, which looks friendlier. The same arguments return the same object. Throws if the
    // font is missing.
    static Shared<FontFace> Installed(std::string_view path, int index = 0, bool isRound = false);
    // Throws if the content isn't a usable font.
    FontFace(const Bytes& content, int index, std::string_view name);
    ~FontFace();
    FontFace(const FontFace&) = delete;

    // An id that is unique during a run.
    uint32_t Id() const { return m_Id; }
    // Returns the glyph of a character, or 0 if the font lacks it.
    uint32_t GlyphOf(char32_t character) const;
    GlyphPicture Draw(uint32_t glyph) const;
    // Sizes are integers in this unit.
    static constexpr int UnitsPerEm = 1 << 16;
    hb_font_t* Shaper() const { return m_Shaper; }

private:
    FontFace(hb_blob_t* content, int index, std::string_view name);

    uint32_t m_Id;
    bool m_IsRound = false;
    hb_blob_t* m_Content;
    hb_font_t* m_Shaper = nullptr;
    FT_FaceRec_* m_Face = nullptr;
};

} // namespace engine
