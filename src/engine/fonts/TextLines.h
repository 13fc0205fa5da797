#pragma once

#include <cstdint>
#include <vector>

namespace engine {

class ShapedText;

struct TextLine {
    uint32_t First; // glyph
    uint32_t End;
    float Width;    // without trailing blanks
    float Baseline; // the distance below the top of the first line
    float Scale;    // the scale of its largest letters
};

// A text divided into lines. All lengths are in units of the font size.
struct TextLines {
    // The height of a line.
    static constexpr float Height = 1.25f;
    // Chosen so that the square of a Chinese character is vertically centred in its line.
    static constexpr float BelowBaseline = 0.12f + (Height - 1) / 2;

    std::vector<TextLine> Lines;
    float Width = 0; // the width of the longest line
    float TotalHeight = 0;
    bool SplitsWords = false;
    bool KeepsPhrases = false; // whether lines break only between Japanese phrases or Chinese words

    TextLines() = default;
    // Phrases are kept whole if that needs no additional line, or if there is room for one.
    TextLines(const ShapedText& text, float width, float spacing, float room = 0);

private:
    void Cut(const ShapedText& text, float width, float spacing, bool byPhrases);
};

} // namespace engine
