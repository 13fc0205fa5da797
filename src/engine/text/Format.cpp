/*
 * Expands placeholders such as "{1,5:D3}" into text. FormatAll copies plain text up to the next
 * brace, reads index, width and value format, and passes the argument through ToText to Write,
 * which picks the date or number formatter by its type. The remaining input is a view that is cut
 * from the front as it is read, so each step relies on the one before having removed its part.
 */
#include "engine/text/Format.h"

#include "engine/text/DateFormat.h"
#include "engine/text/NumberFormat.h"
#include "engine/values/Error.h"

namespace engine {

namespace {

// Bounds both the argument index and the width, since TakeNumber reads both.
constexpr int WidestPlace = 1000;

[[noreturn]] void Malformed(std::string_view format) {
    ThrowError(ErrorKind::Format, "a malformed format: " + std::string(format));
}

// Removes a whole number and the blanks around it from the text and returns it.
int TakeNumber(std::string_view& rest, std::string_view format) {
    // If only blanks are left, the search gives npos, and the minimum turns that into "remove
    // everything".
    const auto skipBlanks = [&] { rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size())); };
    skipBlanks();
    int number = 0;
    const size_t digits = std::min(rest.find_first_not_of("0123456789"), rest.size());
    if (digits == 0) Malformed(format);
    // The limit is tested after each digit, so the number can't overflow however many digits
    // follow.
    for (size_t i = 0; i < digits; ++i)
        if ((number = number * 10 + rest[i] - '0') > WidestPlace) Malformed(format);
    rest.remove_prefix(digits);
    skipBlanks();
    return number;
}

// Absent values, flags and texts ignore the format. The default case takes the four number types.
std::string Write(const FormatArgument& value, std::string_view format) {
    switch (value.Kind()) {
        case FormatArgument::Type::Absent:
            return {};
        case FormatArgument::Type::Flag:
            return value.Integer() ? "True" : "False";
        case FormatArgument::Type::Text:
            return std::string(value.View());
        case FormatArgument::Type::Date:
            return FormatDate(value.Date(), format);
        default:
            return FormatNumber(value, format);
    }
}

} // namespace

// A date travels as its ticks in the integer member; Date() casts them back, so negative ticks
// survive too.
FormatArgument::FormatArgument(const DateTime& value)
    : m_Type(Type::Date), m_Integer(static_cast<uint64_t>(value.Ticks())) {}

DateTime FormatArgument::Date() const { return DateTime::FromTicks(static_cast<int64_t>(m_Integer)); }

Text ToText(const FormatArgument& value, std::string_view format) { return Text(Write(value, format)); }

Text FormatAll(std::string_view format, std::initializer_list<FormatArgument> arguments) {
    std::string text;
    for (std::string_view rest = format; !rest.empty();) {
        const size_t brace = std::min(rest.find_first_of("{}"), rest.size());
        text += rest.substr(0, brace);
        rest.remove_prefix(brace);
        if (rest.empty()) break;
        // "{{" or "}}" gives one brace. Inside a placeholder the first "}" ends it, so a value
        // format can't contain one.
        const bool doubled = rest.size() > 1 && rest[1] == rest[0];
        if (doubled) {
            text += rest[0];
            rest.remove_prefix(2);
            continue;
        }
        if (rest[0] == '}') Malformed(format);
        rest.remove_prefix(1);

        const size_t index = TakeNumber(rest, format);
        int width = 0;
        bool toTheLeft = false;
        if (rest.starts_with(',')) {
            rest.remove_prefix(1);
            rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size()));
            toTheLeft = rest.starts_with('-');
            if (toTheLeft) rest.remove_prefix(1);
            width = TakeNumber(rest, format);
        }
        const size_t end = rest.find('}');
        // Only "}" or ":" may follow here. For ":D3}" the end is 3 and the value format is "D3".
        if (end == rest.npos || (end > 0 && rest[0] != ':')) Malformed(format);
        const std::string_view valueFormat = end > 0 ? rest.substr(1, end - 1) : std::string_view();
        rest.remove_prefix(end + 1);
        if (index >= arguments.size())
            ThrowError(ErrorKind::Format,
                       "no argument " + std::to_string(index) + " for the format: " + std::string(format));

        const Text value = ToText(arguments.begin()[index], valueFormat);
        const size_t length = width > 0 ? value.Length16() : 0;
        // The comparison comes first because the subtraction is unsigned and would wrap. "{0,5}"
        // with 42 gets three blanks in front; a longer value is kept whole.
        const std::string blanks(width > static_cast<int>(length) ? width - length : 0, ' ');
        text += toTheLeft ? value.Str() + blanks : blanks + value.Str();
    }
    return Text(std::move(text));
}

} // namespace engine
