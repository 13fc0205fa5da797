/*
 * Opens font data for two libraries at once: HarfBuzz maps characters to glyphs, and FreeType
 * loads the outlines that Draw turns into pictures. Both read the same blob in memory, so it has
 * to outlive them. Installed shares open faces by path, index and rounding, while the public
 * constructor makes a new face each time.
 */
#include "engine/fonts/FontFace.h"

#include "engine/files/Files.h"
#include "engine/fonts/GlyphShape.h"

#include <ft2build.h>
#include <hb-ot.h>
#include FT_FREETYPE_H

#include <map>

namespace engine {

namespace {

constexpr const char* InstalledFonts = "/usr/share/fonts";
// The radius of the corners of rounded faces.
constexpr float Radius = 0.07f * GlyphPicture::PixelsPerEm;

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) ThrowError(ErrorKind::NotSupported, "FreeType does not start");
        return made;
    }();
    return library;
}

uint32_t s_LastId = 0;

} // namespace

Shared<FontFace> FontFace::Installed(std::string_view path, int index, bool isRound) {
    static std::map<std::tuple<std::string, int, bool>, std::weak_ptr<void>> s_Open;
    // Weak, so that the map doesn't keep faces open: once the last user is gone, lock fails and
    // the file is opened again.
    std::weak_ptr<void>& known = s_Open[{std::string(path), index, isRound}];
    if (const std::shared_ptr<void> open = known.lock()) return {open, static_cast<FontFace*>(open.get())};

    const Text file = Files::Join(InstalledFonts, path);
    hb_blob_t* content = hb_blob_create_from_file_or_fail(file.Str().c_str());
    if (!content) ThrowError(ErrorKind::Io, "the font " + file.Str() + " can't be read; is its package installed?");
    const Shared<FontFace> face = std::shared_ptr<FontFace>(new FontFace(content, index, path));
    face->m_IsRound = isRound;
    known = face.Pointer();
    return face;
}

// HB_MEMORY_MODE_DUPLICATE copies the bytes, so the caller may free its content afterwards.
FontFace::FontFace(const Bytes& content, int index, std::string_view name)
    : FontFace(hb_blob_create(reinterpret_cast<const char*>(content.Data()), static_cast<unsigned>(content.Count()),
                              HB_MEMORY_MODE_DUPLICATE, nullptr, nullptr),
               index, name) {}

FontFace::FontFace(hb_blob_t* content, int index, std::string_view name) : m_Id(++s_LastId), m_Content(content) {
    unsigned size = 0;
    const char* data = hb_blob_get_data(content, &size);
    const bool isFont =
        FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(data), size, index, &m_Face) == 0;
    if (!isFont || !FT_IS_SCALABLE(m_Face) || FT_Set_Pixel_Sizes(m_Face, 0, GlyphPicture::PixelsPerEm)) {
        // A throwing constructor runs no destructor, so both handles are released here, the face
        // before the bytes that it reads.
        FT_Done_Face(m_Face);
        hb_blob_destroy(content);
        ThrowError(ErrorKind::Format, "\"" + std::string(name) + "\" holds no font that can be drawn");
    }
    hb_face_t* face = hb_face_create(content, static_cast<unsigned>(index));
    m_Shaper = hb_font_create(face);
    // Drops only this reference; m_Shaper holds its own.
    hb_face_destroy(face);
    hb_font_set_scale(m_Shaper, UnitsPerEm, UnitsPerEm);
}

FontFace::~FontFace() {
    hb_font_destroy(m_Shaper);
    FT_Done_Face(m_Face);
    // FreeType doesn't copy the font data, so the blob goes last.
    hb_blob_destroy(m_Content);
}

uint32_t FontFace::GlyphOf(char32_t character) const {
    hb_codepoint_t glyph = 0;
    // Glyph 0 is the font's picture for missing characters, so no real character is lost by using
    // it for "not found".
    return hb_font_get_nominal_glyph(m_Shaper, character, &glyph) ? glyph : 0;
}

GlyphPicture FontFace::Draw(uint32_t glyph) const {
    // Hinting is for fixed pixel sizes, but these images are scaled.
    if (FT_Load_Glyph(m_Face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    // Glyphs in other formats have no contours to fill, and yield an empty picture.
    if (m_Face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return {};
    GlyphShape shape(m_Face->glyph->outline);
    if (m_IsRound) shape.RoundCorners(Radius);
    return GlyphPicture(Library(), std::move(shape));
}

} // namespace engine
