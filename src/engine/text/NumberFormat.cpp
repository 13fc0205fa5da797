/*
 * Turns a number into text by a letter format such as "N2" or a picture such as "#,0.0#".
 * FormatNumber splits the argument into a sign and a Magnitude, lets the magnitude write its
 * digits, then fills, groups or trims that text. The minus is added last, so that filling and
 * grouping see digits only. Hexadecimal is the exception: it works on the raw bits and has no
 * sign.
 */
#include "engine/text/NumberFormat.h"

#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/values/Error.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

namespace {

// Limits the digits a format may ask for, which keeps the output within the buffer of Digits.
constexpr int MostDigits = 99;

[[noreturn]] void Refuse(std::string_view format) {
    ThrowError(ErrorKind::Format, "no such number format: " + std::string(format));
}

// Passes its arguments on to std::to_chars. The error code is not looked at, so a new caller must
// keep its output within the buffer.
template <class... Options>
std::string Digits(Options... options) {
    char buffer[512]; // the longest number without an exponent has 309 digits, and MostDigits decimals
    return std::string(buffer, std::to_chars(buffer, buffer + sizeof buffer, options...).ptr);
}

// A number without its sign.
class Magnitude {
public:
    // The unsigned subtraction also works for the lowest 64-bit value, whose magnitude doesn't fit
    // int64_t. Negative zero counts as negative here; WithSign drops its minus later.
    explicit Magnitude(const FormatArgument& number) : m_Type(number.Kind()) {
        if (IsWhole()) {
            const int64_t value = static_cast<int64_t>(number.Integer());
            m_Negative = m_Type == FormatArgument::Type::Signed && value < 0;
            m_Whole = m_Negative ? 0 - number.Integer() : number.Integer();
        } else {
            m_Negative = std::signbit(number.Real());
            m_Real = std::abs(number.Real());
        }
    }

    bool IsWhole() const { return m_Type == FormatArgument::Type::Signed || m_Type == FormatArgument::Type::Unsigned; }
    bool IsNumber() const { return IsWhole() || std::isfinite(m_Real); }

    // Whole numbers don't pass through double, so large ones keep all their digits; their decimals
    // are just zeros.
    std::string Fixed(int decimals) const {
        if (!IsWhole()) return Digits(m_Real, std::chars_format::fixed, decimals);
        return decimals > 0 ? Digits(m_Whole) + "." + std::string(decimals, '0') : Digits(m_Whole);
    }

    // Writes as many digits as needed or asked for; very large and very small numbers get an exponent.
    std::string General(int most) const {
        if (IsWhole() && most == 0) return Digits(m_Whole);
        const double real = IsWhole() ? static_cast<double>(m_Whole) : m_Real;
        // Scientific form gives the digits and the exponent separately: 1500 becomes "1.5e+03",
        // then digits "15" and exponent 3. The precision counts digits after the point, hence one
        // less than asked for. A float is narrowed again first, or 0.1f would show the extra
        // digits of its double value.
        std::string text = most > 0 ? Digits(real, std::chars_format::scientific, most - 1)
                           : m_Type == FormatArgument::Type::Float
                               ? Digits(static_cast<float>(real), std::chars_format::scientific)
                               : Digits(real, std::chars_format::scientific);
        const size_t mark = text.find('e');
        const int exponent = std::stoi(text.substr(mark + 1));
        std::string digits = text.substr(0, mark);
        std::erase(digits, '.');
        // For zero nothing but "0" is found, npos + 1 wraps to 0, and the whole text is erased.
        digits.erase(std::min(digits.find_last_not_of('0') + 1, digits.size()));
        if (digits.empty()) return "0";

        const int count = static_cast<int>(digits.size());
        // Without a limit, 1e14 is written out, while 1e15 becomes "1E+15".
        if (exponent < -4 || exponent >= (most > 0 ? most : std::max(count, 15))) {
            if (count > 1) digits.insert(1, ".");
            const std::string power = std::to_string(std::abs(exponent));
            return digits + (exponent < 0 ? "E-" : "E+") + (power.size() < 2 ? "0" : "") + power;
        }
        // Places the point by the exponent: "5" with -2 gives "0.05", "15" with 3 gives "1500",
        // and "125" with 1 gives "12.5".
        if (exponent < 0) return "0." + std::string(-exponent - 1, '0') + digits;
        if (exponent >= count - 1) return digits + std::string(exponent - count + 1, '0');
        return digits.insert(exponent + 1, ".");
    }

    // Adds the minus of a negative number, unless all its digits are 0.
    std::string WithSign(std::string text) const {
        return m_Negative && text.find_first_of("123456789") != std::string::npos ? "-" + text : text;
    }
    std::string NoNumber() const { return std::isnan(m_Real) ? "NaN" : m_Negative ? "-Infinity" : "Infinity"; }

private:
    FormatArgument::Type m_Type;
    bool m_Negative = false;
    uint64_t m_Whole = 0;
    double m_Real = 0;
};

void Group(std::string& text) {
    const size_t whole = std::min(text.find('.'), text.size());
    for (size_t place = whole; place > 3; place -= 3) text.insert(place - 3, ",");
}

// Formats by a picture such as "#,0.0#", which may have plain text around the digits.
std::string Drawn(const Magnitude& number, std::string_view format) {
    constexpr std::string_view Places = "0#.,";
    const size_t first = format.find_first_of(Places), last = format.find_last_of(Places);
    const std::string_view before = format.substr(0, first), after = format.substr(last + 1);
    const std::string_view drawn = format.substr(first, last + 1 - first);
    // The picture characters must form a single run. A "." or "," in the surrounding text counts
    // as part of it, so "0 pts." is refused.
    if (drawn.find_first_not_of(Places) != drawn.npos ||
        (std::string(before) + std::string(after)).find_first_of("%;'\"\\") != std::string::npos)
        Refuse(format);

    const size_t point = std::min(drawn.find('.'), drawn.size());
    const std::string_view whole = drawn.substr(0, point);
    const std::string_view decimals = point < drawn.size() ? drawn.substr(point + 1) : std::string_view();
    const size_t firstZero = whole.find('0');
    const bool grouped = whole.find(',') != whole.npos;
    // This also refuses a second point and a comma among the decimals.
    if (decimals.find_first_not_of("0#") != decimals.npos || whole.starts_with(',') || whole.ends_with(','))
        Refuse(format);
    // Each place from the first "0" on is required, even if it is a "#": "#,0" needs one digit,
    // "0#0" three.
    const size_t least = firstZero == whole.npos
                             ? 0
                             : std::count_if(whole.begin() + firstZero, whole.end(), [](char c) { return c != ','; });
    // Without a "0" this wraps to 0, and all decimals are optional.
    const size_t leastDecimals = decimals.find_last_of('0') + 1;
    if (decimals.size() > MostDigits || least > MostDigits) Refuse(format);

    std::string text = number.Fixed(static_cast<int>(decimals.size()));
    size_t wholeDigits = std::min(text.find('.'), text.size());
    while (text.size() > wholeDigits + 1 + leastDecimals && text.back() == '0') text.pop_back();
    if (text.ends_with('.')) text.pop_back();
    // With no required whole digit, "#.##" writes 0.5 as ".5", and "#" writes 0 as an empty text.
    if (least == 0 && text.starts_with('0')) text.erase(0, 1), --wholeDigits;
    // Filling comes before grouping, so that "0,000" writes 5 as "0,005".
    if (wholeDigits < least) text.insert(0, least - wholeDigits, '0');
    if (grouped) Group(text);
    // The minus goes before the leading text too: "$0" writes -5 as "-$5".
    return number.WithSign(std::string(before) + text + std::string(after));
}

} // namespace

// NaN and the infinities ignore the format, even one that would be refused.
std::string FormatNumber(const FormatArgument& argument, std::string_view format) {
    const Magnitude number(argument);
    if (!number.IsNumber()) return number.NoNumber();
    if (format.empty()) return number.WithSign(number.General(0));
    // A leading letter marks a letter format, so "D10" is not taken for a picture despite its 0.
    if (format.find_first_of("0#") != format.npos && !std::isalpha(static_cast<unsigned char>(format[0])))
        return Drawn(number, format);

    const char letter = format[0];
    const std::string_view count = format.substr(1);
    // -1 means that no count was given. An unreadable count becomes MostDigits + 1 and is refused
    // with those that are too large.
    const int digits = count.empty() ? -1 : ParseOr<int>(count, MostDigits + 1);
    if (digits > MostDigits || (digits < 0 && !count.empty())) Refuse(format);
    switch (letter) {
        case 'D':
        case 'd': {
            if (!number.IsWhole()) Refuse(format);
            std::string text = number.Fixed(0);
            if (static_cast<int>(text.size()) < digits) text.insert(0, digits - text.size(), '0');
            return number.WithSign(text);
        }
        case 'X':
        case 'x': {
            if (!number.IsWhole()) Refuse(format);
            // Negative numbers come sign-extended to 64 bits, so the bits beyond the original type
            // are masked off: a signed char of -1 gives "FF". A shift by 64 would be undefined,
            // hence the test.
            const int bits = argument.Size() * 8;
            std::string text =
                BitsToText(bits < 64 ? argument.Integer() & ((1ull << bits) - 1) : argument.Integer(), 16);
            if (static_cast<int>(text.size()) < digits) text.insert(0, digits - text.size(), '0');
            if (letter == 'X')
                std::transform(text.begin(), text.end(), text.begin(), [](char c) { return std::toupper(c); });
            return text;
        }
        case 'F':
        case 'f':
            return number.WithSign(number.Fixed(digits < 0 ? 2 : digits));
        case 'N':
        case 'n': {
            std::string text = number.Fixed(digits < 0 ? 2 : digits);
            Group(text);
            return number.WithSign(text);
        }
        case 'G':
        case 'g':
            // No count and a count of 0 both mean as many digits as needed.
            return number.WithSign(number.General(std::max(digits, 0)));
        default:
            Refuse(format);
    }
}

} // namespace engine
