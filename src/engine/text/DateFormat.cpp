/*
 * Splits date patterns into parts and writes dates by them. FormatDate takes part after part until
 * the pattern is used up: a letter selects a field and its count the width or form, while plain
 * text is copied. ParseDate uses the same splitter, so a pattern is divided alike for reading and
 * writing.
 */
#include "engine/text/DateFormat.h"

#include "engine/text/Culture.h"
#include "engine/values/Error.h"

#include <algorithm>

namespace engine {

const std::string_view MonthNames[12] = {"January", "February", "March",     "April",   "May",      "June",
                                         "July",    "August",   "September", "October", "November", "December"};
const std::string_view DayNames[7] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};

DatePart NextDatePart(std::string_view& pattern) {
    const char first = pattern[0];
    DatePart part;
    if (first == '\'' || first == '"') {
        const size_t end = pattern.find(first, 1);
        if (end == pattern.npos) ThrowError(ErrorKind::Format, "a date pattern with an open quote");
        // The quotes are dropped, and letters between them lose their meaning: 'day' gives the
        // word and no day number.
        part.Plain = pattern.substr(1, end - 1);
        pattern.remove_prefix(end + 1);
    } else if (std::string_view("yMdHhmsft").find(first) != std::string_view::npos) {
        part.Letter = first;
        // If the letter repeats up to the end, the search returns npos, and the minimum turns that
        // into the remaining length.
        part.Count = static_cast<int>(std::min(pattern.find_first_not_of(first), pattern.size()));
        pattern.remove_prefix(part.Count);
    } else {
        part.Plain = pattern.substr(0, 1);
        pattern.remove_prefix(1);
    }
    return part;
}

std::string FormatDate(DateTime date, std::string_view pattern) {
    if (pattern.empty()) pattern = CurrentCulture() == Culture::Japanese ? "yyyy/MM/dd H:mm:ss" : "M/d/yyyy h:mm:ss tt";
    std::string text;
    while (!pattern.empty()) {
        const DatePart part = NextDatePart(pattern);
        const auto number = [&](int value) {
            const std::string digits = std::to_string(value);
            // Pads with zeros to the part's count, at most to four digits, and never cuts: 7
            // becomes "07" for "dd", and 12 stays "12" for "H".
            text.append(std::max(0, std::min(part.Count, 4) - static_cast<int>(digits.size())), '0').append(digits);
        };
        const auto name = [&](std::string_view full) { text += part.Count == 3 ? full.substr(0, 3) : full; };
        switch (part.Letter) {
            case 'y':
                number(part.Count <= 2 ? date.Year() % 100 : date.Year());
                break;
            case 'M':
                part.Count < 3 ? number(date.Month()) : name(MonthNames[date.Month() - 1]);
                break;
            case 'd':
                part.Count < 3 ? number(date.Day()) : name(DayNames[date.DayOfWeek()]);
                break;
            case 'H':
                number(date.Hour());
                break;
            case 'h':
                // Maps 0 to 12, 12 to 12 and 13 to 1, since a clock with twelve hours has no zero.
                number((date.Hour() + 11) % 12 + 1);
                break;
            case 'm':
                number(date.Minute());
                break;
            case 's':
                number(date.Second());
                break;
            case 'f': {
                // The added second puts a 1 in front that preserves leading zeros. For 500000
                // ticks, the digits are "10500000", and "fff" takes "050" after the 1. Further
                // digits are cut, not rounded.
                const std::string digits =
                    std::to_string(TimeSpan::TicksPerSecond + date.Ticks() % TimeSpan::TicksPerSecond);
                text += digits.substr(1, part.Count);
                break;
            }
            case 't':
                text += std::string_view(date.Hour() < 12 ? "AM" : "PM").substr(0, part.Count);
                break;
            default:
                text += part.Plain;
        }
    }
    return text;
}

} // namespace engine
