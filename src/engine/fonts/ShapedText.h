#pragma once

#include "engine/fonts/Markup.h"
#include "engine/values/Vector2.h"

namespace engine {

class Font;
class FontFace;

// One shape of a text. Lengths are shares of the text's size.
struct ShapedGlyph {
    const FontFace* Face; // none for the box that stands for an unknown character
    uint32_t Glyph;
    uint32_t Unit; // the first one that it shows
    uint32_t Span;
    float Advance;
    Vector2 Offset;
    bool IsShown; // blanks and line ends are not
    bool NeedsThickening;
    uint8_t Level; // odd ones run from right to left
};

// A text as the shapes of its characters, in reading order and not yet in lines.
class ShapedText {
public:
    ShapedText(StyledText text, const Font& font);

    const std::u16string& Units() const { return m_Text.Units; }
    const std::vector<StyledText::Span>& Spans() const { return m_Text.Spans; }
    const std::vector<Text>& Links() const { return m_Text.Links; }
    const std::vector<ShapedGlyph>& Glyphs() const { return m_Glyphs; }
    bool RunsBothWays() const { return !m_Levels.empty(); }

    // Whether the unit ends its line.
    bool EndsLine(uint32_t unit) const;
    // Whether a line may end before the unit; and whether it may if nothing else helps, within a word.
    bool CanBreakBefore(uint32_t unit) const;
    bool CanSplitBefore(uint32_t unit) const;
    // Japanese has no blanks, and reads best when lines end between phrases.
    bool HasPhrases() const;
    bool BeginsPhrase(uint32_t unit) const;

private:
    struct Run;

    void FindLevels();
    void Shape(const Run& run);
    void AddUnknown(const Run& run);
    void JoinVerbs() const;
    std::vector<bool> FindBreaks(const char* rules, bool areWords = false) const;

    StyledText m_Text;
    std::vector<ShapedGlyph> m_Glyphs;
    std::vector<uint8_t> m_Levels;                 // of each unit; none when all run from left to right
    mutable std::vector<bool> m_Breaks, m_Phrases; // before each unit, once somebody asks
};

} // namespace engine
