#pragma once

#include "engine/values/Color32.h"
#include "engine/values/Text.h"

#include <optional>
#include <vector>

namespace engine {

// The differences of a part of a text from the style of the whole.
struct TextStyle {
    float Scale = 1;             // relative to the font size
    std::optional<Color32> Tint; // replaces the text's colour
    bool IsBold = false;
    bool IsItalic = false;
    int16_t Material = 0; // 0 is the text's own material
    int Link = -1;

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// A text without its tags, in UTF-16 code units.
struct StyledText {
    struct Span {
        size_t Start; // the span ends where the next one starts
        TextStyle Style;
    };

    std::u16string Units;
    std::vector<Span> Spans; // the first starts at 0
    std::vector<Text> Links; // the targets of its links
};

// Parses <b>, <i>, <size=30>, <size=150%>, <color=#FF8000>, <color=red>, <material=1> and <link=news>, each up to its
// closing tag such as </b>, or to the end. Anything else between < and > is shown as text.
StyledText ReadMarkup(std::string_view text, bool hasTags, float fontSize);

} // namespace engine
