#pragma once

#include "engine/values/DateTime.h"

#include <string>
#include <string_view>

namespace engine {

// A part of a date pattern: a letter and how often it is repeated, or literal text.
struct DatePart {
    char Letter = 0;
    int Count = 0;
    std::string_view Plain;
};
// Removes the next part from the pattern, which must not be empty, and returns it. Throws if a quotation has no end.
DatePart NextDatePart(std::string_view& pattern);

// English in every culture, because network protocols use these names.
extern const std::string_view MonthNames[12], DayNames[7];

// Formats a date. An empty pattern means the usual date and time of the current culture.
std::string FormatDate(DateTime date, std::string_view pattern);

} // namespace engine
