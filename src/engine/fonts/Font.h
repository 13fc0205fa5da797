#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

#include <vector>

namespace engine {

class FontFace;

// The look of a text's characters. What a font lacks comes from its fallbacks, and what they all lack shows as a box.
//     gameFont->SetFallbacks({koreanFont});
class Font : public Asset {
public:
    // Without a bold face <b> thickens the plain one. Without any, all characters come from the fallbacks.
    explicit Font(Shared<FontFace> plain = {}, Shared<FontFace> bold = {});
    ~Font() override;

    // Of texts that have no other one.
    static const Shared<Font>& Default();

    // The first one that has a character shows it; their own fallbacks count too.
    const List<Shared<Font>>& Fallbacks() const { return m_Fallbacks; }
    void SetFallbacks(List<Shared<Font>> fonts);

    // Shows only what its fallbacks lack: many characters of Chinese and Japanese are one, but drawn differently.
    void ComeLast();

    // Forgets the pictures of its characters. They are made again as soon as a text shows them.
    void ClearGlyphs();

    // For those who set texts:
    struct Match {
        const FontFace* Face = nullptr; // none when no font has the character
        bool NeedsThickening = false;
    };
    Match Find(char32_t character, bool isBold) const;
    // Grows when a font gets other fallbacks or goes: faces that were found before may be gone.
    static uint32_t Changes() { return s_Changes; }

private:
    void AddTo(std::vector<const Font*>& chain) const;

    static inline uint32_t s_Changes = 0;

    Shared<FontFace> m_Plain;
    Shared<FontFace> m_Bold;
    List<Shared<Font>> m_Fallbacks = List<Shared<Font>>::Empty();
    bool m_ComesLast = false;
    // This one, its fallbacks and theirs, each once, in the order in which they are asked.
    mutable std::vector<const Font*> m_Chain;
    mutable uint32_t m_ChainOf = UINT32_MAX;
};

} // namespace engine
