/*
 * Reads flags, whole numbers and real numbers from text, and converts bits to and from text in a
 * given base. Parse trims blanks and picks a reader by type; each reader must use up the whole
 * text, or the result is null. ParseBits throws instead, and tells malformed text from a value
 * with too many bits.
 */
#include "engine/text/Parse.h"

#include "engine/values/Error.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <string>
#include <type_traits>

namespace engine {

namespace {

// The test for npos is needed because substr would throw for a text of blanks only.
std::string_view WithoutBlanks(std::string_view text) {
    constexpr std::string_view Blanks = " \t\n\v\f\r";
    const size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(Blanks) + 1 - first);
}

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// std::from_chars takes no plus, so it is removed here. It does take a minus for signed types, so
// "+-5" has to be refused separately.
template <class T>
Nullable<T> ParseWhole(std::string_view text) {
    if (text.starts_with('+')) {
        text.remove_prefix(1);
        if (text.starts_with('-')) return {};
    }
    T value;
    // Unsigned numbers accept a minus, too, but only before 0.
    if (std::is_unsigned_v<T> && text.starts_with('-')) {
        // Reads "-0" as 0 and refuses "-5". The recursion is one level deep, because int64_t is
        // signed.
        const Nullable<int64_t> zero = ParseWhole<int64_t>(text);
        return zero.HasValue() && zero.Value() == 0 ? Nullable<T>(0) : Nullable<T>();
    }
    // Fails for an empty text and for values out of range, such as 200 for a signed char. The
    // second test refuses leftovers, as in "12a".
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

// Checks the syntax itself and copies the accepted characters without commas. std::strtod alone
// would also take "inf" or hexadecimal, and it needs a terminated string, which a view doesn't
// promise.
template <class T>
Nullable<T> ParseReal(std::string_view text) {
    std::string plain;
    size_t at = 0, digits = 0;
    const auto takeDigits = [&](bool grouped) {
        const size_t start = at;
        // A comma is accepted after the first digit at any place: "1,2,3" is 123, while ",5" is
        // refused.
        for (; at < text.size() && (IsDigit(text[at]) || (grouped && at > start && text[at] == ',')); ++at)
            if (text[at] != ',') plain += text[at], ++digits;
    };
    const auto takeSign = [&] {
        if (at < text.size() && (text[at] == '-' || text[at] == '+')) plain += text[at++];
    };
    takeSign();
    takeDigits(true);
    if (at < text.size() && text[at] == '.') {
        plain += text[at++];
        takeDigits(false);
    }
    // One digit on either side of the point is enough: "5." and ".5" pass, "." doesn't.
    if (digits == 0) return {};
    if (at < text.size() && (text[at] == 'e' || text[at] == 'E')) {
        plain += text[at++];
        takeSign();
        // Counts again for the exponent, so that "1e" and "1e+" are refused.
        digits = 0;
        takeDigits(false);
        if (digits == 0) return {};
    }
    if (at != text.size()) return {};
    T value;
    if constexpr (std::is_same_v<T, float>) value = std::strtof(plain.c_str(), nullptr);
    else value = std::strtod(plain.c_str(), nullptr);
    // Values too large become infinite, so "1e999" gives null.
    return std::isfinite(value) ? Nullable<T>(value) : Nullable<T>();
}

Nullable<bool> ParseFlag(std::string_view text) {
    const auto is = [&](std::string_view word) {
        // This form of std::equal compares the lengths too. Setting bit 0x20 turns capital ASCII
        // letters into small ones.
        return std::equal(text.begin(), text.end(), word.begin(), word.end(),
                          [](char a, char b) { return (a | 0x20) == b; });
    };
    return is("true") ? Nullable<bool>(true) : is("false") ? Nullable<bool>(false) : Nullable<bool>();
}

} // namespace

template <class T>
Nullable<T> Parse(std::string_view text) {
    text = WithoutBlanks(text);
    if constexpr (std::is_same_v<T, bool>) return ParseFlag(text);
    else if constexpr (std::is_floating_point_v<T>) return ParseReal<T>(text);
    else return ParseWhole<T>(text);
}

// The template is defined in this source file, so a type missing from this list fails to link.
// long and long long are distinct types even where their sizes agree.
template Nullable<bool> Parse(std::string_view);
template Nullable<signed char> Parse(std::string_view);
template Nullable<unsigned char> Parse(std::string_view);
template Nullable<short> Parse(std::string_view);
template Nullable<unsigned short> Parse(std::string_view);
template Nullable<int> Parse(std::string_view);
template Nullable<unsigned int> Parse(std::string_view);
template Nullable<long> Parse(std::string_view);
template Nullable<unsigned long> Parse(std::string_view);
template Nullable<long long> Parse(std::string_view);
template Nullable<unsigned long long> Parse(std::string_view);
template Nullable<float> Parse(std::string_view);
template Nullable<double> Parse(std::string_view);

uint64_t ParseBits(std::string_view text, int base, int bits) {
    if (text.empty()) return 0;
    std::string_view digits = text;
    if (base == 16 && (digits.starts_with("0x") || digits.starts_with("0X"))) digits.remove_prefix(2);
    uint64_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, base);
    // Wrong digits are tested before the size: for a value that is too large, from_chars still
    // moves past all its digits. A lone "0x" leaves no digits and is malformed.
    if (end != digits.data() + digits.size() || digits.empty())
        ThrowError(ErrorKind::Format, "no number in base " + std::to_string(base) + ": " + std::string(text));
    // The first test avoids an undefined shift by 64. "1FF" with 8 bits leaves 1 after the shift
    // and is refused.
    if (error != std::errc() || (bits < 64 && value >> bits != 0))
        ThrowError(ErrorKind::Overflow, "more than " + std::to_string(bits) + " bits: " + std::string(text));
    return value;
}

std::string BitsToText(uint64_t value, int base) {
    // Base 2 needs the most digits, 64 for a full value.
    char digits[64];
    return std::string(digits, std::to_chars(digits, digits + sizeof digits, value, base).ptr);
}

} // namespace engine
