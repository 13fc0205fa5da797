/*
 * Creates spans from fractional counts of a unit, all through one function that rounds to whole
 * milliseconds and checks the range before converting to ticks.
 */
#include "engine/values/TimeSpan.h"

#include "engine/values/Error.h"

#include <cmath>

namespace engine {

static TimeSpan FromUnits(double count, double milliseconds) {
    // Halves round away from zero: 1.5 ms becomes 2 ms, or 20,000 ticks. Below the limit, the
    // product with 10,000 stays under 9.2e18 and fits into 64 bits.
    const double rounded = std::round(count * milliseconds);
    // Written so that NaN fails, too.
    if (!(std::abs(rounded) < 9.2e14)) ThrowError(ErrorKind::Overflow, "a time span that is too long");
    return TimeSpan(static_cast<int64_t>(rounded) * TimeSpan::TicksPerMillisecond);
}

TimeSpan TimeSpan::FromDays(double days) { return FromUnits(days, 86'400'000); }
TimeSpan TimeSpan::FromHours(double hours) { return FromUnits(hours, 3'600'000); }
TimeSpan TimeSpan::FromMinutes(double minutes) { return FromUnits(minutes, 60'000); }
TimeSpan TimeSpan::FromSeconds(double seconds) { return FromUnits(seconds, 1000); }
TimeSpan TimeSpan::FromMilliseconds(double milliseconds) { return FromUnits(milliseconds, 1); }

} // namespace engine
