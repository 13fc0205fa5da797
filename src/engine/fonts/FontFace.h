#pragma once

#include "engine/fonts/GlyphPicture.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

struct FT_FaceRec_;
struct hb_blob_t;
struct hb_font_t;

namespace engine {

// The characters of one font file, for those who set and draw texts. Main thread.
class FontFace {
public:
    // One of the fonts that are installed, by its path below their folder. A file may hold several, counted from 0.
    // A round one has soft corners, which makes a sober font a friendly one. Who asks for the same one again gets the
    // same object.
    static Shared<FontFace> Installed(std::string_view path, int index = 0, bool isRound = false);
    // Throws when the content is no font that can be used.
    FontFace(const Bytes& content, int index, std::string_view name);
    ~FontFace();
    FontFace(const FontFace&) = delete;

    // Never given twice in a run.
    uint32_t Id() const { return m_Id; }
    // 0 when it lacks the character.
    uint32_t GlyphOf(char32_t character) const;
    GlyphPicture Draw(uint32_t glyph) const;
    // Its sizes are whole numbers.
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
