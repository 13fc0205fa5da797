#pragma once

#include "engine/values/DateTime.h"

#include <string>
#include <string_view>

namespace engine {

// A run of one letter in a date pattern, or text that stands for itself.
struct DatePart {
    char Letter = 0;
    int Count = 0;
    std::string_view Plain;
};
// Takes the next part off the pattern; a quote that never ends throws.
DatePart NextDatePart(std::string_view& pattern);

// In English in every culture, as the protocols that use names want it.
extern const std::string_view MonthNames[12], DayNames[7];

// An empty pattern gives the usual date and time of the current culture.
std::string FormatDate(DateTime date, std::string_view pattern);

} // namespace engine
