#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

#include <vector>

namespace engine {

class FontFace;

// A font with fallbacks. Characters that it lacks come from the fallbacks; if all of them lack a character, a box is
// shown.
//     gameFont->SetFallbacks({koreanFont});
class Font : public Asset {
public:
    // Without a bold face, <b> thickens the plain one. Without any face, all characters come from the fallbacks.
    explicit Font(Shared<FontFace> plain = {}, Shared<FontFace> bold = {});
    ~Font() override;

    // The font of texts that don't set one.
    static const Shared<Font>& Default();

    // They are searched in this order, including their own fallbacks.
    const List<Shared<Font>>& Fallbacks() const { return m_Fallbacks; }
    void SetFallbacks(List<Shared<Font>> fonts);

    // Uses this font only for characters that its fallbacks lack. Chinese and Japanese share many characters, but draw
    // them differently.
    void ComeLast();

    // Drops the cached images of its characters. They are rendered again when a text shows them.
    void ClearGlyphs();

    // For the text layout:
    struct Match {
        const FontFace* Face = nullptr; // null if no font has the character
        bool NeedsThickening = false;
    };
    Match Find(char32_t character, bool isBold) const;
    // Increases when fallbacks change or a font is destroyed. Faces found earlier may be invalid then.
    static uint32_t Changes() { return s_Changes; }

private:
    void AddTo(std::vector<const Font*>& chain) const;

    static inline uint32_t s_Changes = 0;

    Shared<FontFace> m_Plain;
    Shared<FontFace> m_Bold;
    List<Shared<Font>> m_Fallbacks = List<Shared<Font>>::Empty();
    bool m_ComesLast = false;
    // This font, its fallbacks and theirs, each once, in search order.
    mutable std::vector<const Font*> m_Chain;
    mutable uint32_t m_ChainOf = UINT32_MAX;
};

} // namespace engine
