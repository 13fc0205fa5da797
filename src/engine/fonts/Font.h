#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/List.h"
#include "engine/values/Shared.h"

namespace engine {

// The look of a text's characters. What a font lacks comes from its fallbacks, and what they all lack shows as a box.
//     gameFont->SetFallbacks({koreanFont});
class Font : public Asset {
public:
    // The first one that has a character shows it; their own fallbacks count too.
    const List<Shared<Font>>& Fallbacks() const { return m_Fallbacks; }
    void SetFallbacks(List<Shared<Font>> fonts);

    // Forgets the pictures of its characters. They are made again as soon as a text shows them.
    void ClearGlyphs();

private:
    List<Shared<Font>> m_Fallbacks = List<Shared<Font>>::Empty();
};

} // namespace engine
