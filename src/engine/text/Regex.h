#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

#include <memory>

namespace engine {

// A regular expression, in which "." matches everything but a line feed. Named groups are written (?<name>...). The
// constructor throws if the pattern is malformed, and a search if it takes too long.
class Regex {
public:
    explicit Regex(std::string_view pattern, bool ignoreCase = false);
    ~Regex();
    Regex(Regex&&) noexcept;

    // True if the pattern matches anywhere in the text.
    bool IsMatch(std::string_view text) const;
    // Returns the first match, followed by its groups; a group that took no part is null. Without a match the list is
    // empty.
    List<Text> Match(std::string_view text) const;
    // Returns the index of a named group in the result of Match, or -1.
    int GroupNumber(std::string_view name) const;
    // Returns all matches, without their groups.
    List<Text> Matches(std::string_view text) const;
    // Replaces every match by a text, in which $1 is the first group.
    Text Replace(std::string_view text, std::string_view with) const;

    // Returns a pattern that matches exactly this text.
    static Text Escape(std::string_view text);

private:
    struct Pattern;
    std::unique_ptr<Pattern> m_Pattern;
};

} // namespace engine
