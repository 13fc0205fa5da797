#pragma once

#include "engine/fonts/Markup.h"
#include "engine/values/Vector2.h"

namespace engine {

class Font;
class FontFace;

// A glyph of a shaped text. Lengths are in units of the font size.
struct ShapedGlyph {
    const FontFace* Face; // null for the box of an unknown character
    uint32_t Glyph;
    uint32_t Unit; // the first code unit that it represents
    uint32_t Span;
    float Advance;
    Vector2 Offset;
    bool IsShown; // false for blanks and line ends
    bool NeedsThickening;
    uint8_t Level; // the bidirectional level; odd ones run from right to left
};

// A text as glyphs in reading order, not yet divided into lines.
class ShapedText {
public:
    ShapedText(StyledText text, const Font& font);

    const std::u16string& Units() const { return m_Text.Units; }
    const std::vector<StyledText::Span>& Spans() const { return m_Text.Spans; }
    const std::vector<Text>& Links() const { return m_Text.Links; }
    const std::vector<ShapedGlyph>& Glyphs() const { return m_Glyphs; }
    bool RunsBothWays() const { return !m_Levels.empty(); }

    // True if this code unit is a line end.
    bool EndsLine(uint32_t unit) const;
    // True if a line may break before this code unit, and CanSplitBefore if it may break there in an emergency, within
    // a word.
    bool CanBreakBefore(uint32_t unit) const;
    bool CanSplitBefore(uint32_t unit) const;
    // True for Japanese and Chinese, which have no blanks and read best if lines break between phrases or words.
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
    std::vector<uint8_t> m_Levels;                 // for each code unit; empty if all run from left to right
    mutable std::vector<bool> m_Breaks, m_Phrases; // for each code unit; computed on first use
};

} // namespace engine
