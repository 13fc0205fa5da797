#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

#include <memory>

namespace engine {

// A regular expression; "." stops only at a line feed. Named groups are written (?<name>...).
// Malformed ones throw when they are made.
class Regex {
public:
    explicit Regex(std::string_view pattern, bool ignoreCase = false);
    ~Regex();
    Regex(Regex&&) noexcept;

    // Whether it fits anywhere in the text.
    bool IsMatch(std::string_view text) const;
    // The first fit: the whole of it, then its groups; a group that took no part is absent. None gives an empty list.
    List<Text> Match(std::string_view text) const;
    // The place of a named group in the list of Match, or -1.
    int GroupNumber(std::string_view name) const;
    // All fits, whole.
    List<Text> Matches(std::string_view text) const;
    // Puts a text, in which $1 is the first group, in the place of every fit.
    Text Replace(std::string_view text, std::string_view with) const;

    // The pattern that fits exactly this text.
    static Text Escape(std::string_view text);

private:
    struct Pattern;
    std::unique_ptr<Pattern> m_Pattern;
};

} // namespace engine
