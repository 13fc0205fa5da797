/*
 * Divides shaped glyphs into lines greedily: advances are summed until a visible glyph passes the
 * limit, and the line then ends at the nearest permitted break before it. The constructor cuts
 * once at ordinary breaks and, if the text has phrases, a second time at phrase beginnings, then
 * keeps one of the two results.
 */
#include "engine/fonts/TextLines.h"

#include "engine/fonts/ShapedText.h"

#include <algorithm>

namespace engine {

TextLines::TextLines(const ShapedText& text, float width, float spacing, float room) {
    Cut(text, width, spacing, false);
    if (Lines.size() < 2 || !text.HasPhrases()) return;
    TextLines phrases;
    phrases.Cut(text, width, spacing, true);
    // Cut clears KeepsPhrases when it finds no phrase beginning to break at, so such a result is
    // dropped here. For 3 lines instead of 2, at spacing 1 and scale 1, the room must be at least
    // 3.75.
    const size_t more = phrases.Lines.size() - Lines.size();
    if (phrases.KeepsPhrases && (more == 0 || (more == 1 && phrases.TotalHeight <= room))) *this = std::move(phrases);
}

void TextLines::Cut(const ShapedText& text, float width, float spacing, bool byPhrases) {
    KeepsPhrases = byPhrases;
    const std::vector<ShapedGlyph>& glyphs = text.Glyphs();
    const uint32_t count = static_cast<uint32_t>(glyphs.size());
    // Allows for the rounding errors of long sums.
    const float limit = width * 1.0001f + 0.001f;
    float height = 0;
    const auto add = [&](uint32_t first, uint32_t end) {
        TextLine line{first, end, 0, 0, 0};
        float sum = 0;
        for (uint32_t i = first; i < end; ++i) {
            sum += glyphs[i].Advance;
            if (glyphs[i].IsShown) line.Width = sum;
            line.Scale = std::max(line.Scale, text.Spans()[glyphs[i].Span].Style.Scale);
        }
        // No glyph gives an empty line its scale; with 0 it would have no height.
        if (first == end) line.Scale = 1;
        const float space = Height * line.Scale;
        line.Baseline = height + (Height - BelowBaseline) * line.Scale;
        // The spacing below the last line isn't counted: two lines at spacing 2 take 2.5 + 1.25 =
        // 3.75.
        TotalHeight = height + space;
        height += space * spacing;
        Width = std::max(Width, line.Width);
        Lines.push_back(line);
    };

    uint32_t first = 0;
    uint32_t searched = 0; // there is no place for a break before this glyph
    float sum = 0;
    const auto end = [&](uint32_t at) {
        add(first, at);
        first = searched = at;
        sum = 0;
    };
    for (uint32_t i = 0; i < count; ++i) {
        if (text.EndsLine(glyphs[i].Unit)) {
            end(i + 1);
            continue;
        }
        sum += glyphs[i].Advance;
        // Blanks may extend beyond the edge.
        if (sum <= limit || !glyphs[i].IsShown || i == first) continue;
        uint32_t breakAt = i, splitAt = i;
        if (byPhrases)
            while (breakAt > searched && !text.BeginsPhrase(glyphs[breakAt].Unit)) --breakAt;
        if (breakAt == searched) {
            breakAt = i;
            KeepsPhrases = false;
        }
        while (breakAt > searched && !text.CanBreakBefore(glyphs[breakAt].Unit)) --breakAt;
        while (splitAt > searched && !text.CanSplitBefore(glyphs[splitAt].Unit)) --splitAt;
        const uint32_t at = breakAt > searched ? breakAt : splitAt;
        // Without any permitted place the line runs past the edge, and later searches stop here
        // instead of repeating this one.
        if (at == searched) {
            searched = i;
            continue;
        }
        SplitsWords |= at != breakAt;
        end(at);
        // The glyphs after the break are summed again for the next line, so the loop goes back to
        // the first of them.
        i = at - 1;
    }
    // A line end at the end of the text starts an empty line.
    if (count > 0) add(first, count);
}

} // namespace engine
