#pragma once

#include <cstdint>
#include <vector>

namespace engine {

class ShapedText;

struct TextLine {
    uint32_t First; // glyph
    uint32_t End;
    float Width;    // without the blanks at its end
    float Baseline; // from the first line's upper edge, downwards
    float Scale;    // of its largest letters
};

// A text cut into lines. All lengths are shares of its size.
struct TextLines {
    // How much higher than its letters a line is.
    static constexpr float Height = 1.25f;
    // The square of a Chinese character lies in the middle of its line.
    static constexpr float BelowBaseline = 0.12f + (Height - 1) / 2;

    std::vector<TextLine> Lines;
    float Width = 0; // of the longest one
    float TotalHeight = 0;
    bool SplitsWords = false;
    bool KeepsPhrases = false; // of Japanese, or Chinese words

    TextLines() = default;
    // Phrases stay whole if that takes no further line, or one for which there is room.
    TextLines(const ShapedText& text, float width, float spacing, float room = 0);

private:
    void Cut(const ShapedText& text, float width, float spacing, bool byPhrases);
};

} // namespace engine
