/*
 * Resolves a character to a face by walking a flat search chain, built from a font and its nested
 * fallbacks. Find rebuilds this chain lazily: changed fallbacks, a changed order and destroyed
 * fonts raise one counter shared by all fonts, and a chain built at another count is discarded
 * before its raw pointers are read.
 */
#include "engine/fonts/Font.h"

#include "engine/files/Log.h"
#include "engine/fonts/FontFace.h"
#include "engine/fonts/GlyphStore.h"

namespace engine {

Font::Font(Shared<FontFace> plain, Shared<FontFace> bold) : m_Plain(std::move(plain)), m_Bold(std::move(bold)) {}

Font::~Font() { ++s_Changes; }

const Shared<Font>& Font::Default() {
    static const Shared<Font> font = [] {
        try {
            return New<Font>(FontFace::Installed("opentype/noto/NotoSansCJK-Bold.ttc", 0, true));
        } catch (const Error& error) {
            Log::Error(error.what());
            return New<Font>();
        }
    }();
    return font;
}

void Font::SetFallbacks(List<Shared<Font>> fonts) {
    m_Fallbacks = std::move(fonts);
    ++s_Changes;
}

void Font::ComeLast() {
    m_ComesLast = true;
    ++s_Changes;
}

void Font::ClearGlyphs() {
    for (const Shared<FontFace>& face : {m_Plain, m_Bold})
        if (face) GlyphStore::Get().Forget(face->Id());
}

void Font::AddTo(std::vector<const Font*>& chain) const {
    // Also ends the recursion when fonts are fallbacks of each other.
    if (std::find(chain.begin(), chain.end(), this) != chain.end()) return;
    chain.push_back(this);
    for (const Shared<Font>& fallback : m_Fallbacks)
        if (fallback) fallback->AddTo(chain);
    if (!m_ComesLast) return;
    // Moves this font behind its fallbacks: [A, B] becomes [B, A].
    std::erase(chain, this);
    chain.push_back(this);
}

Font::Match Font::Find(char32_t character, bool isBold) const {
    if (m_ChainOf != s_Changes) {
        m_Chain.clear();
        AddTo(m_Chain);
        m_ChainOf = s_Changes;
    }
    for (const Font* font : m_Chain) {
        if (isBold && font->m_Bold && font->m_Bold->GlyphOf(character)) return {font->m_Bold.Get()};
        // The plain face of this font, thickened, wins over the bold face of a later one.
        if (font->m_Plain && font->m_Plain->GlyphOf(character)) return {font->m_Plain.Get(), isBold};
    }
    return {};
}

} // namespace engine
