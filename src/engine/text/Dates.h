#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/Nullable.h"

#include <string_view>

namespace engine {

// Reads a text that follows a pattern of Format exactly, such as "yyyy/MM/dd HH:mm". Returns null if it doesn't. Parts
// that the pattern lacks get their lowest value; the result has no kind.
Nullable<DateTime> ParseDate(std::string_view text, std::string_view pattern);

// Reads the usual ways to write a date, with or without a time: year/month/day, with "-" too, and in English also
// month/day/year.
Nullable<DateTime> ParseDate(std::string_view text);

} // namespace engine
