/*
 * Reads dates from text, by a given pattern or by the usual forms of the current culture. Pattern
 * and text are consumed side by side: each part takes its characters from the front of the text
 * and fills a field. The date is built only after the last part, so the pattern may have any
 * order. Text that doesn't fit gives an empty result, whereas reaching an open quote in the
 * pattern throws.
 */
#include "engine/text/Dates.h"

#include "engine/text/Culture.h"
#include "engine/text/DateFormat.h"
#include "engine/values/Error.h"

#include <algorithm>

namespace engine {

namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// What was read from the text. Whether such a date exists is checked last.
struct Fields {
    // These values stand for parts that the pattern lacks: "5:30" read with "H:m" is half past
    // five on the first day of year 1.
    int Year = 1, Month = 1, Day = 1, Hour = 0, Minute = 0, Second = 0;
    int64_t Ticks = 0;
    int Half = -1; // 0 before noon, 1 after it

    Nullable<DateTime> Date() const {
        int hour = Hour;
        if (Half >= 0) {
            // With AM or PM, only hours from 1 to 12 are valid. 12 AM becomes 0, 12 PM stays 12,
            // and 3 PM becomes 15.
            if (hour < 1 || hour > 12) return {};
            hour = hour % 12 + 12 * Half;
        }
        try {
            return DateTime(Year, Month, Day, hour, Minute, Second) + TimeSpan(Ticks);
        } catch (const Error&) {
            // A day that doesn't exist, such as February 30, is bad input here and no error.
            return {};
        }
    }
};

// Removes up to "most" digits from the text and returns their value, or -1 if there are fewer than "least".
int TakeNumber(std::string_view& text, int least, int most) {
    int number = 0, count = 0;
    for (; count < most && !text.empty() && IsDigit(text[0]); ++count) {
        number = number * 10 + text[0] - '0';
        text.remove_prefix(1);
    }
    // Digits stay removed even if there are too few, so a caller must give up on -1.
    return count < least ? -1 : number;
}

// Removes one of the names, or its first letters, from the text and returns its index, or -1 if there is none.
int TakeName(std::string_view& text, const std::string_view* names, int count, size_t letters) {
    for (int i = 0; i < count; ++i) {
        const std::string_view name = names[i].substr(0, letters);
        if (!text.starts_with(name)) continue;
        text.remove_prefix(name.size());
        return i;
    }
    return -1;
}

} // namespace

Nullable<DateTime> ParseDate(std::string_view text, std::string_view pattern) {
    static constexpr std::string_view Halves[2] = {"AM", "PM"};
    Fields fields;
    int dayOfWeek = -1;
    while (!pattern.empty()) {
        const DatePart part = NextDatePart(pattern);
        const size_t letters = part.Count == 3 ? 3 : std::string_view::npos;
        // One letter accepts one or two digits, while two or more letters require exactly two.
        const auto number = [&](int& field) { return (field = TakeNumber(text, std::min(part.Count, 2), 2)) >= 0; };
        bool fits = true;
        switch (part.Letter) {
            case 'y':
                fits = (fields.Year = TakeNumber(text, part.Count, part.Count <= 2 ? 2 : 4)) >= 0;
                break;
            case 'M':
                if (part.Count < 3) fits = number(fields.Month);
                else fits = (fields.Month = TakeName(text, MonthNames, 12, letters) + 1) > 0;
                break;
            case 'd':
                if (part.Count < 3) fits = number(fields.Day);
                else fits = (dayOfWeek = TakeName(text, DayNames, 7, letters)) >= 0;
                break;
            case 'H':
            case 'h':
                fits = number(fields.Hour);
                break;
            case 'm':
                fits = number(fields.Minute);
                break;
            case 's':
                fits = number(fields.Second);
                break;
            case 'f': {
                const int fraction = TakeNumber(text, part.Count, part.Count);
                fits = fraction >= 0 && part.Count <= 7;
                fields.Ticks = fraction;
                // Scales the fraction to seven digits, which are ticks: "050" for "fff" is 50 and
                // becomes 500000.
                for (int i = part.Count; i < 7; ++i) fields.Ticks *= 10;
                break;
            }
            case 't':
                fits = (fields.Half = TakeName(text, Halves, 2, part.Count)) >= 0;
                break;
            default:
                fits = text.starts_with(part.Plain);
                text.remove_prefix(fits ? part.Plain.size() : 0);
        }
        if (!fits) return {};
    }
    // Leftover text is a mismatch. The search through several patterns below depends on this.
    if (!text.empty()) return {};
    const Nullable<DateTime> date = fields.Date();
    // The name of a day can't determine a date, but it must agree with the one that was read.
    return date.HasValue() && dayOfWeek >= 0 && date.Value().DayOfWeek() != dayOfWeek ? Nullable<DateTime>() : date;
}

Nullable<DateTime> ParseDate(std::string_view text) {
    static constexpr std::string_view Days[] = {"yyyy/M/d", "yyyy-M-d", "M/d/yyyy"};
    static constexpr std::string_view Times[] = {"", " H:m", " H:m:s", "TH:m:s", " h:m tt", " h:m:s tt"};
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    // The form that starts with the month is the last in the list and is tried only in English.
    const size_t days = CurrentCulture() == Culture::English ? 3 : 2;
    for (size_t day = 0; day < days; ++day)
        for (const std::string_view time : Times) {
            // The first pattern that fits the whole text wins. "2024/1/5 3:05 PM" fails with "
            // H:m" because " PM" is left over, and later fits " h:m tt". The empty time accepts a
            // date alone, at midnight.
            const Nullable<DateTime> date = ParseDate(text, std::string(Days[day]).append(time));
            if (date.HasValue()) return date;
        }
    return {};
}

} // namespace engine
