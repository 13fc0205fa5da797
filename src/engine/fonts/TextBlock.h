#pragma once

#include "engine/describe/Describe.h"
#include "engine/values/Shared.h"
#include "engine/values/Vector4.h"

namespace engine {

class Font;

ENUM(TextAlign, uint8_t, Left, Center, Right);
ENUM(TextPlace, uint8_t, Top, Middle, Bottom);

// A text in lines within an area: what labels on a canvas and texts in the scene have in common.
class TextBlock {
public:
    const Text& GetText() const { return m_Text; }
    void SetText(Text text) { m_Text = std::move(text); }
    // Whether tags like <b> and <color=#FF8000> change the look. Without, they show as they are: take that for names
    // and other texts that players wrote.
    bool HasTags() const { return m_HasTags; }
    void SetTags(bool on) { m_HasTags = on; }

    // None stands for the engine's own font.
    const Shared<Font>& GetFont() const { return m_Font; }
    void SetFont(Shared<Font> font) { m_Font = std::move(font); }
    float FontSize() const { return m_FontSize; }
    void SetFontSize(float size) { m_FontSize = size; }
    // A text that does not fit its area becomes smaller, down to this size. 0 keeps every text at its size.
    float SmallestSize() const { return m_SmallestSize; }
    void SetSmallestSize(float size) { m_SmallestSize = size; }

    // Whether lines end at the area's edge.
    bool IsWrapping() const { return m_IsWrapping; }
    void SetWrapping(bool on) { m_IsWrapping = on; }
    TextAlign Align() const { return m_Align; }
    void SetAlign(TextAlign align) { m_Align = align; }
    TextPlace Place() const { return m_Place; }
    void SetPlace(TextPlace place) { m_Place = place; }
    // What stays free at the left, upper, right and lower edge.
    const Vector4& Margins() const { return m_Margins; }
    void SetMargins(Vector4 margins) { m_Margins = margins; }
    // The distance of the lines; 1 is the usual one.
    float LineSpacing() const { return m_LineSpacing; }
    void SetLineSpacing(float spacing) { m_LineSpacing = spacing; }

private:
    Text m_Text;
    Shared<Font> m_Font;
    float m_FontSize = 36;
    float m_SmallestSize = 0;
    float m_LineSpacing = 1;
    Vector4 m_Margins;
    bool m_HasTags = true;
    bool m_IsWrapping = true;
    TextAlign m_Align = TextAlign::Left;
    TextPlace m_Place = TextPlace::Top;

    DESCRIBED(TextBlock);
};

} // namespace engine
