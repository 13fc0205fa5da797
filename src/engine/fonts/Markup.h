#pragma once

#include "engine/values/Color32.h"
#include "engine/values/Text.h"

#include <optional>
#include <vector>

namespace engine {

// How a part of a text looks, beyond what holds for the whole.
struct TextStyle {
    float Scale = 1;             // of the text's size
    std::optional<Color32> Tint; // takes the place of the text's colour
    bool IsBold = false;
    bool IsItalic = false;
    int16_t Material = 0; // 0 is the text's own one
    int Link = -1;

    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// A text without its tags, as UTF-16 units.
struct StyledText {
    struct Span {
        size_t Start; // it ends where the next one starts
        TextStyle Style;
    };

    std::u16string Units;
    std::vector<Span> Spans; // the first starts at 0
    std::vector<Text> Links; // what they lead to
};

// Understands <b>, <i>, <size=30>, <size=150%>, <color=#FF8000>, <color=red>, <material=1> and <link=news>, each up to
// its </b> and so on, or to the end. Whatever else stands between < and > is text.
StyledText ReadMarkup(std::string_view text, bool hasTags, float fontSize);

} // namespace engine
