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

// True if all bits of the flag are set.
template <class E>
requires std::is_enum_v<E>
bool HasFlag(E self, E flag) { return (static_cast<uint64_t>(flag) & ~static_cast<uint64_t>(self)) == 0; }

// Turns "PuzzleStageData" into "Puzzle Stage Data".
Text SplitPascalCase(const Text& src);
// Capitalizes each word. Words that are all in capitals stay as they are.
Text ToTitleCase(const Text& src);
// These join the words between " ", "-", "." and "_": "player_name id" becomes "playerNameId" or "PlayerNameId".
Text ToLowerCamelCase(const Text& arg);
Text ToUpperCamelCase(const Text& arg);

// Replaces spaces by non-breaking ones.
Text ConvertNoBreakSpace(const Text& src);
Text ToLF(const Text& arg);
Text ToCR(const Text& arg);
Text ToCRLF(const Text& arg);
int NewLineCount(const Text& src);

// True if one of the two texts begins, or ends, with the other. Always true if one is empty.
bool StartsWithEx(const Text& src, const Text& value);
bool EndsWidthEx(const Text& src, const Text& value);
bool StartsWithEx(const Text& arg, char16_t value);
bool EndsWithEx(const Text& arg, char16_t value);

// These convert between paths in the working folder and absolute paths, with forward slashes.
Text OptimizePath(const Text& src);
std::string& OptimizePath(std::string& builder);
Text ToProjectPath(const Text& arg);
Text ToAbsolutePath(const Text& arg);
bool IsContainsProjectPath(const Text& arg);
Text RemoveExtension(const Text& arg);
// Appends path elements up to the first blank one. An element that begins with a slash replaces everything before it.
Text AppendPath(const Text& args, const List<Text>& pathes);
template <class... Pieces>
Text AppendPath(const Text& args, const Text& first, const Pieces&... more) {
    return AppendPath(args, List<Text>{first, more...});
}

// True if the text begins with the scheme and "://". Also true if the text is only the beginning of these.
bool HasScheme(const Text& arg, const Text& specify_scheme);
bool IsURL(const Text& arg);
// Splits an address at "?" into the page and the query's values, which aren't decoded.
std::pair<Text, Dict<Text, Text>> DecomposeUrl(const Text& url);

enum class SplitOptions { None, RemoveEmptyEntries };
// Splits a text at any of the separators into at most count pieces; the last piece contains the rest. For a blank text,
// gives one empty piece and returns false.
bool TrySplit(const Text& args, List<Text>& retval, const List<Text>& separator, int count = INT32_MAX,
              SplitOptions options = SplitOptions::None);
inline bool TrySplit(const Text& args, List<Text>& retval, const List<Text>& separator, SplitOptions options) {
    return TrySplit(args, retval, separator, INT32_MAX, options);
}

} // namespace Extensions
