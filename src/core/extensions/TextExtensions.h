#pragma once

#include "core/Prelude.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"

namespace Extensions {

inline bool IsNullOrEmpty(const Text& src) { return src.IsEmpty(); }
inline bool IsNullOrWhitespace(const Text& src) { return IsBlank(src); }
template <class... Values>
Text Formats(const Text& format, const Values&... values) {
    return Format(format, values...);
}

// Whether all bits of flag are set.
template <class E>
requires std::is_enum_v<E>
bool HasFlag(E self, E flag) { return (static_cast<uint64_t>(flag) & ~static_cast<uint64_t>(self)) == 0; }

// "PuzzleStageData" becomes "Puzzle Stage Data".
Text SplitPascalCase(const Text& src);
// Each word with a capital, but words all in capitals stay.
Text ToTitleCase(const Text& src);
// The pieces between " ", "-", "." and "_" as one word: "player_name id" becomes playerNameId and PlayerNameId.
Text ToLowerCamelCase(const Text& arg);
Text ToUpperCamelCase(const Text& arg);

// Blanks at which a label does not wrap.
Text ConvertNoBreakSpace(const Text& src);
Text ToLF(const Text& arg);
Text ToCR(const Text& arg);
Text ToCRLF(const Text& arg);
int NewLineCount(const Text& src);

// True in both directions: one of the two is the beginning, or the end, of the other. Nothing begins everything.
bool StartsWithEx(const Text& src, const Text& value);
bool EndsWidthEx(const Text& src, const Text& value);
bool StartsWithEx(const Text& arg, char16_t value);
bool EndsWithEx(const Text& arg, char16_t value);

// Paths with forward slashes, below the working folder or from the root.
Text OptimizePath(const Text& src);
std::string& OptimizePath(std::string& builder);
Text ToProjectPath(const Text& arg);
Text ToAbsolutePath(const Text& arg);
bool IsContainsProjectPath(const Text& arg);
Text RemoveExtension(const Text& arg);
// Joins pieces up to the first blank one; a piece from the root replaces what stands before it.
Text AppendPath(const Text& args, const List<Text>& pathes);
template <class... Pieces>
Text AppendPath(const Text& args, const Text& first, const Pieces&... more) {
    return AppendPath(args, List<Text>{first, more...});
}

// True also for a mere beginning of the scheme.
bool HasScheme(const Text& arg, const Text& specify_scheme);
bool IsURL(const Text& arg);
// The address before "?" and the values behind it, as they stand; no values without a "?".
std::pair<Text, Dict<Text, Text>> DecomposeUrl(const Text& url);

enum class SplitOptions { None, RemoveEmptyEntries };
// The pieces between any of the separators, count at most; the last one then holds the rest. A blank text gives one
// empty piece and false.
bool TrySplit(const Text& args, List<Text>& retval, const List<Text>& separator, int count = INT32_MAX,
              SplitOptions options = SplitOptions::None);
inline bool TrySplit(const Text& args, List<Text>& retval, const List<Text>& separator, SplitOptions options) {
    return TrySplit(args, retval, separator, INT32_MAX, options);
}

} // namespace Extensions
