#include "engine/fonts/TextBlock.h"

#include "engine/fonts/Font.h"

namespace engine {

DESCRIBE(TextBlock, FIELD_AS(m_Text, "Text"), FIELD_AS(m_HasTags, "Tags"), FIELD_AS(m_Font, "Font"),
         FIELD_AS(m_FontSize, "FontSize"), FIELD_AS(m_SmallestSize, "SmallestSize"), FIELD_AS(m_IsWrapping, "Wrapping"),
         FIELD_AS(m_Align, "Align"), FIELD_AS(m_Place, "Place"), FIELD_AS(m_Margins, "Margins"),
         FIELD_AS(m_LineSpacing, "LineSpacing"));

} // namespace engine
