/*
 * Picks one language out of a text separated by '|', using the LANGUAGE value as the index of the
 * part.
 */
#include "design/ServerText.h"

#include "core/hooks/TextHooks.h"
#include "engine/text/Split.h"

namespace ServerText {

// With the text "a|b", index 1 gives "b" and index 2 an empty text.
Text Localize(const Text& text) {
    const List<Text> parts = Split(text, "|");
    const auto index = static_cast<int32_t>(TextHooks::Language());
    return index < parts.Count() ? parts[index] : "";
}

Text LocalizeNotice(const Text& text, LANGUAGE language) {
    const List<Text> parts = Split(text, "|");
    // The part at the index of BRAZILIAN_PORTUGUESE must exist for the text to count as complete.
    const bool hasAll = parts.Count() > static_cast<int32_t>(LANGUAGE::BRAZILIAN_PORTUGUESE);
    return parts[hasAll ? static_cast<int32_t>(language) : 0];
}

} // namespace ServerText
