/*
 * Rewrites and takes apart texts: letter case, line ends, paths and addresses. The path functions
 * bring backslashes to forward slashes before they compare, and read the working folder anew on
 * each call, so their results follow a change of that folder. RemoveExtension and AppendPath don't
 * convert and look for forward slashes only. Most functions return their result, but one
 * OptimizePath edits its builder in place, and TrySplit fills retval.
 */
#include "core/extensions/TextExtensions.h"

#include "engine/text/Characters.h"
#include "engine/text/Regex.h"

#include <filesystem>

namespace Extensions {

namespace {

Text WorkingFolder() { return Text(std::filesystem::current_path().string()); }

// Converts all line ends to "\n".
Text WithLineFeeds(const Text& text) { return text.Replace("\r\n", "\n").Replace("\r", "\n"); }

Text Capitalized(const Text& word) {
    std::u16string units = ToLower(word).Units();
    // An empty word has no first letter to change.
    if (!units.empty()) units[0] = ToUpper(units[0]);
    return Text::FromUnits(units);
}

Text CamelCase(const Text& arg, bool lowerFirst) {
    Text joined = "";
    bool isFirst = lowerFirst;
    for (const Text& piece : Split(arg.Replace("-", " ").Replace(".", " ").Replace("_", " "), " ")) {
        joined += isFirst ? ToLower(piece) : Capitalized(piece);
        isFirst = false;
    }
    return joined;
}

} // namespace

Text SplitPascalCase(const Text& src) {
    if (src.IsEmpty()) return src;
    std::string split;
    for (const char c : src.Str()) {
        // Every capital from A to Z gets a space, so "HTTPServer" becomes "H T T P Server". Trim
        // then removes the one before the first letter.
        if (c >= 'A' && c <= 'Z') split += ' ';
        split += c;
    }
    return Trim(Text(std::move(split)));
}

Text ToTitleCase(const Text& src) {
    std::u16string units = src.Units();
    for (size_t start = 0; start < units.size();) {
        if (!IsLetter(units[start])) {
            ++start;
            continue;
        }
        size_t end = start;
        bool isAllCapital = true;
        // The apostrophe belongs to the word; otherwise "don't" would become "Don'T". It equals
        // its own capital, so it doesn't affect isAllCapital, but the small s in "NASA's" does,
        // which gives "Nasa's".
        for (; end < units.size() && (IsLetter(units[end]) || units[end] == '\''); ++end)
            isAllCapital = isAllCapital && units[end] == ToUpper(units[end]);
        if (!isAllCapital)
            for (size_t i = start; i < end; ++i) units[i] = i == start ? ToUpper(units[i]) : ToLower(units[i]);
        start = end;
    }
    return Text::FromUnits(units);
}

Text ToLowerCamelCase(const Text& arg) { return CamelCase(arg, true); }
Text ToUpperCamelCase(const Text& arg) { return CamelCase(arg, false); }

Text ConvertNoBreakSpace(const Text& src) { return src.Replace(" ", "\u00A0"); }
Text ToLF(const Text& arg) { return WithLineFeeds(arg); }
Text ToCR(const Text& arg) { return WithLineFeeds(arg).Replace("\n", "\r"); }
// Without the first step, an existing "\r\n" would turn into "\r\r\n".
Text ToCRLF(const Text& arg) { return WithLineFeeds(arg).Replace("\n", "\r\n"); }
// Counts lines rather than breaks, so an empty text has 1 and "a\nb" has 2. A lone "\r" doesn't
// count; use ToLF first.
int NewLineCount(const Text& src) { return static_cast<int>(std::count(src.Str().begin(), src.Str().end(), '\n')) + 1; }

bool StartsWithEx(const Text& src, const Text& value) { return src.StartsWith(value) || value.StartsWith(src); }
bool EndsWidthEx(const Text& src, const Text& value) { return src.EndsWith(value) || value.EndsWith(src); }
bool StartsWithEx(const Text& arg, char16_t value) {
    return arg.IsEmpty() || arg.StartsWith(Text::FromUnits({&value, 1}));
}
bool EndsWithEx(const Text& arg, char16_t value) { return arg.IsEmpty() || arg.EndsWith(Text::FromUnits({&value, 1})); }

Text OptimizePath(const Text& src) { return src.Replace("\\", "/"); }

std::string& OptimizePath(std::string& builder) {
    std::replace(builder.begin(), builder.end(), '\\', '/');
    return builder;
}

// In the working folder "/work/game", "/work/game/Assets/a.png" becomes "Assets/a.png".
Text ToProjectPath(const Text& arg) { return OptimizePath(arg).Replace(OptimizePath(WorkingFolder()) + "/", ""); }
// Going through ToProjectPath keeps a path that already contains the working folder from getting
// it twice.
Text ToAbsolutePath(const Text& arg) { return OptimizePath(WorkingFolder() + "/" + ToProjectPath(arg)); }
bool IsContainsProjectPath(const Text& arg) {
    return StartsWithEx(OptimizePath(arg), OptimizePath(WorkingFolder() + "/Assets/"));
}

Text RemoveExtension(const Text& arg) {
    const std::string_view path = arg;
    const size_t dot = path.rfind('.');
    const size_t slash = path.rfind('/');
    // A dot before the last slash belongs to a folder, so "v1.2/readme" stays whole. Only the last
    // extension goes: "a.tar.gz" becomes "a.tar".
    const bool isInFolder = dot != path.npos && slash != path.npos && dot < slash;
    return dot == path.npos || isInFolder || dot + 1 == path.size() ? arg : Text(path.substr(0, dot));
}

Text AppendPath(const Text& args, const List<Text>& pathes) {
    Text path = args;
    for (const Text& piece : pathes) {
        // This also guarantees that the piece has a first character for the checks below.
        if (IsBlank(piece)) break;
        // A double slash after the first letter counts as the root of a volume, so "a//b" replaces the path, too.
        const std::string_view view = piece;
        if (view[0] == '/' || view.substr(1, 2) == "//" || IsBlank(path)) path = piece;
        else path = path + (path.EndsWith("/") ? "" : "/") + piece;
    }
    return path;
}

bool HasScheme(const Text& arg, const Text& specify_scheme) {
    return !IsBlank(specify_scheme) && StartsWithEx(arg, specify_scheme + "://");
}

bool IsURL(const Text& arg) {
    static const Regex address(R"(^https?:\/\/(?:www\.)?[-a-zA-Z0-9@:%._\+~#=]{1,256}\.[a-zA-Z0-9()]{1,6}\b)"
                               R"((?:[-a-zA-Z0-9()@:%_\+.~#?&\/=]*)$)");
    return address.IsMatch(arg);
}

std::pair<Text, Dict<Text, Text>> DecomposeUrl(const Text& url) {
    const size_t mark = url.View().find('?');
    // An address that begins with "?" has no page, so it comes back whole, just like one without a
    // query.
    if (mark == 0 || mark == std::string_view::npos) return {url, {}};
    Dict<Text, Text> values = Dict<Text, Text>::Empty();
    for (const Text& piece : Split(url.View().substr(mark + 1), "&")) {
        const List<Text> sides = Split(piece, "=");
        // In "a=1&b&c=1=2", a gets "1", b gets an empty text, and c is left out because it has
        // three sides.
        if (sides.Count() <= 2) values.Add(sides[0], sides.Count() == 2 ? sides[1] : Text(""));
    }
    return {url.View().substr(0, mark), values};
}

bool TrySplit(const Text& args, List<Text>& retval, const List<Text>& separator, int count, SplitOptions options) {
    if (count < 0) ThrowError(ErrorKind::Argument, "a text split into fewer than no pieces");
    // Set before the test, so that a blank text leaves one empty piece.
    retval = {""};
    if (IsBlank(args)) return false;

    retval = List<Text>::Empty();
    const bool keepsEmpty = options == SplitOptions::None;
    std::string_view rest = args;
    bool found = false;
    // Searches up to the first separator whatever the count is, and then stops when only the last
    // piece is left: "a,b,c" with a count of 2 gives "a" and "b,c".
    for (size_t at = 0; at < rest.size() && (!found || retval.Count() + 1 < count);) {
        // An empty separator would match everywhere without using up any text, so it is ignored.
        const Text* mark =
            separator.Find([&](const Text& text) { return !text.IsEmpty() && rest.substr(at).starts_with(text); });
        if (!mark) {
            ++at;
            continue;
        }
        found = true;
        // Leaves before anything is cut off, so a count of 1 returns the whole text as its only
        // piece.
        if (count <= 1) break;
        // Skipped empty pieces don't use up the count: without empty entries, ",,a,b" with a count
        // of 2 gives "a" and "b".
        if (at > 0 || keepsEmpty) retval.Add(rest.substr(0, at));
        rest.remove_prefix(at + mark->Size());
        at = 0;
    }
    // Without a separator the text stays whole, even for a count of 0. After a final separator the
    // rest is empty, so "a," gives a second, empty piece only if empty ones are kept.
    if (!found) retval = {args};
    else if (count == 0) retval.Clear();
    else if (!rest.empty() || keepsEmpty) retval.Add(rest);
    // True for any text that isn't blank, even if it contained no separator.
    return true;
}

} // namespace Extensions
