/*
 * Cuts texts at separators, joins them again and strips white space from their ends.
 */
#include "engine/text/Split.h"

#include "engine/text/Characters.h"

namespace engine {

List<Text> Split(std::string_view text, std::string_view separator) {
    List<Text> pieces;
    // An empty separator would be found at 0 forever, so it leaves the text in one piece.
    for (size_t end; !separator.empty() && (end = text.find(separator)) != text.npos;) {
        pieces.Add(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    // Added even if empty: "a," gives "a" and "", and an empty text gives one empty piece.
    pieces.Add(text);
    return pieces;
}

Text Join(const List<Text>& pieces, std::string_view separator) {
    Text joined = "";
    for (int i = 0; i < pieces.Count(); ++i) {
        if (i > 0) joined += separator;
        joined += pieces[i];
    }
    return joined;
}

Text Trim(const Text& text) {
    const std::u16string units = text.Units();
    size_t first = 0, end = units.size();
    while (first < end && IsWhiteSpace(units[first])) ++first;
    while (end > first && IsWhiteSpace(units[end - 1])) --end;
    // With nothing to remove, the original is returned without converting it back.
    return end - first == units.size() ? text : Text::FromUnits(std::u16string_view(units).substr(first, end - first));
}

bool IsBlank(std::string_view text) { return Trim(text).IsEmpty(); }

} // namespace engine
