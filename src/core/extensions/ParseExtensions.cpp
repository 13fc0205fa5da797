/*
 * Gives TryParse its forms for single characters, decimals and dates, which overwrite the result
 * even on failure.
 */
#include "core/extensions/ParseExtensions.h"

#include "engine/text/Dates.h"

namespace Extensions {

bool TryParse(const Text& arg, char16_t& retval) {
    const std::u16string units = arg.Units();
    // Counts UTF-16 units, so a character that needs a surrogate pair fails just like an empty
    // text.
    retval = units.size() == 1 ? units[0] : u'\0';
    return units.size() == 1;
}

bool TryParse(const Text& arg, Decimal& retval) {
    const Nullable<Decimal> value = Decimal::Parse(arg);
    retval = value.ValueOr(Decimal());
    return value.HasValue();
}

bool TryParse(const Text& arg, DateTime& retval) {
    const Nullable<DateTime> value = ParseDate(arg);
    retval = value.ValueOr(DateTime());
    return value.HasValue();
}

} // namespace Extensions
