#include "engine/fonts/Font.h"

namespace engine {

void Font::SetFallbacks(List<Shared<Font>> fonts) { m_Fallbacks = std::move(fonts); }

void Font::ClearGlyphs() {}

} // namespace engine
