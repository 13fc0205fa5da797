/*
 * Checks the calendar, Unix time, time zones and 64-bit form of DateTime, and the parts of
 * TimeSpan. A tick is 100 nanoseconds. Equality looks at the ticks and not at the kind, so the
 * kind has checks of its own. Tests whose results depend on the device's zone hold a Zone object
 * while they run.
 */
#include <gtest/gtest.h>

#include "engine/values/DateTime.h"

#include <cstdlib>
#include <ctime>
#include <limits>

namespace engine {

// GoogleTest finds this by argument-dependent lookup, so it has to stand in the namespace of
// DateTime and not in the unnamed one below.
static void PrintTo(DateTime moment, std::ostream* out) { *out << moment.Ticks() << " of kind " << int(moment.Kind()); }

namespace {

// Sets the device's time zone during its lifetime.
class Zone {
public:
    // The zone belongs to the whole process, so two of these must not overlap: the first to end
    // unsets TZ for both. The C library reads the variable when tzset is called.
    explicit Zone(const char* name) {
        setenv("TZ", name, 1);
        tzset();
    }
    ~Zone() {
        unsetenv("TZ");
        tzset();
    }
};

TEST(DateTime, SplitsIntoItsFields) {
    const DateTime moment(2024, 2, 29, 23, 59, 58, 997, DateKind::Utc);
    EXPECT_EQ(moment.Ticks(), 638'448'479'989'970'000);
    EXPECT_EQ(moment.Year() * 10000 + moment.Month() * 100 + moment.Day(), 20240229);
    EXPECT_EQ(moment.Hour() * 10000 + moment.Minute() * 100 + moment.Second(), 235958);
    EXPECT_EQ(moment.Millisecond(), 997);
    // Sunday counts as 0, so 4 is a Thursday.
    EXPECT_EQ(moment.DayOfWeek(), 4);
    EXPECT_EQ(DateTime::Max.Year(), 9999);
    EXPECT_EQ(DateTime::Max.Day(), 31);
    EXPECT_EQ(DateTime::Min.DayOfWeek(), 1);
    EXPECT_EQ(moment.Date(), DateTime(2024, 2, 29));
}

TEST(DateTime, RefusesWhatIsNotInTheCalendar) {
    EXPECT_THROW(DateTime(2023, 2, 29), Error);
    EXPECT_THROW(DateTime(0, 1, 1), Error);
    EXPECT_THROW(DateTime(10000, 1, 1), Error);
    EXPECT_THROW(DateTime(2024, 13, 1), Error);
    // Narrowed to a byte before the check, 257 would turn into a valid 1.
    EXPECT_THROW(DateTime(2024, 257, 1), Error);
    EXPECT_THROW(DateTime(2024, 1, 257), Error);
    EXPECT_THROW(DateTime(2024, 1, 1, 24, 0, 0), Error);
    EXPECT_THROW(DateTime::Max + TimeSpan(1), Error);
    EXPECT_THROW(DateTime::Min - TimeSpan(1), Error);
    // The sum does not fit in 64 bits, so the range has to be checked without overflowing first.
    EXPECT_THROW(DateTime::Max + TimeSpan(std::numeric_limits<int64_t>::max()), Error);
    // Comparisons such as < and > are false for NaN, so a plain test for "too large" or "too
    // small" would let it pass.
    EXPECT_THROW(DateTime::Max.AddDays(std::numeric_limits<double>::quiet_NaN()), Error);
    EXPECT_THROW(DateTime::Max.AddMonths(1), Error);
    EXPECT_THROW(DateTime::Min.AddYears(std::numeric_limits<int>::min()), Error);
    EXPECT_THROW(DateTime::FromUnixSeconds(std::numeric_limits<int64_t>::max()), Error);
    EXPECT_THROW(DateTime::FromBinary(-1), Error);
}

TEST(DateTime, MonthsClampTheDay) {
    const DateTime last(2024, 1, 31, 5, 0, 0, DateKind::Utc);
    EXPECT_EQ(last.AddMonths(1), DateTime(2024, 2, 29, 5, 0, 0));
    // Eleven months back is February 2023, which has no 31st, so the day becomes its last, the
    // 28th.
    EXPECT_EQ(last.AddMonths(-11), DateTime(2023, 2, 28, 5, 0, 0));
    EXPECT_EQ(last.AddMonths(11), DateTime(2024, 12, 31, 5, 0, 0));
    EXPECT_EQ(DateTime(2024, 2, 29).AddYears(1), DateTime(2025, 2, 28));
    EXPECT_EQ(last.AddMonths(1).Kind(), DateKind::Utc);
}

TEST(DateTime, CountsUnixSeconds) {
    EXPECT_EQ(DateTime::FromUnixSeconds(1'700'000'000), DateTime(2023, 11, 14, 22, 13, 20));
    EXPECT_EQ(DateTime::FromUnixSeconds(1'700'000'000).UnixSeconds(), 1'700'000'000);
    // The time is kept to the millisecond: -1.5004 s becomes -1500 ms, or 15,000,000 ticks before
    // the epoch.
    EXPECT_EQ(DateTime::FromUnixSecondsExact(-1.5004).Ticks(), DateTime::UnixEpoch.Ticks() - 15'000'000);
    // The fraction is cut towards zero; rounding down would give -2.
    EXPECT_EQ(DateTime::FromUnixSecondsExact(-1.5).UnixSeconds(), -1);
    EXPECT_EQ(DateTime::FromUnixSecondsExact(-1.5).UnixSecondsExact(), -1.5);
    EXPECT_LT(std::abs(DateTime::UtcNow().UnixSeconds() - time(nullptr)), 2);
}

TEST(DateTime, ConversionsClampToTheCalendar) {
    const Zone zone("XXX-9"); // UTC+9
    // Without a kind, ToLocal takes the time as UTC, and ToUtc takes it as local.
    EXPECT_EQ(DateTime(2024, 1, 1).ToLocal(), DateTime(2024, 1, 1, 9, 0, 0));
    EXPECT_EQ(DateTime(2024, 1, 1).ToUtc(), DateTime(2023, 12, 31, 15, 0, 0));
    EXPECT_EQ(DateTime(2024, 1, 1, DateKind::Utc).ToUtc(), DateTime(2024, 1, 1));
    // Nine hours more would pass the year 9999, so the result stops at Max. Min stops in the same
    // way at the other end.
    EXPECT_EQ(DateTime::Max.ToLocal(), DateTime::Max);
    EXPECT_EQ(DateTime::Min.ToUtc(), DateTime::Min);
    EXPECT_EQ(DateTime::Max.WithKind(DateKind::Local).ToUtc().ToLocal(), DateTime::Max);
}

TEST(DateTime, FollowsSummerTime) {
    // Standard time is UTC+1. Summer time, UTC+2, runs from the last Sunday in March at 2:00 to
    // the last Sunday in October at 3:00, both in local time.
    const Zone zone("AAA-1BBB,M3.5.0,M10.5.0/3");
    const DateTime inWinter(2024, 1, 1, 12, 0, 0), inSummer(2024, 7, 1, 12, 0, 0);
    EXPECT_EQ(inWinter.ToUtc().Hour(), 11);
    EXPECT_EQ(inSummer.ToUtc().Hour(), 10);
    // Around the changes of summer time, converting back and forth returns the same time. The exception is the hour
    // that exists twice.
    for (int hour = 0; hour < 72; ++hour) {
        const DateTime spring = DateTime(2024, 3, 30, DateKind::Utc).AddHours(hour);
        EXPECT_EQ(spring.ToLocal().ToUtc(), spring);
        const DateTime autumn = DateTime(2024, 10, 26, DateKind::Utc).AddHours(hour);
        // Hour 24 is 27 October, 0:00 UTC, which is the first 2:00 local. The way back takes 2:00
        // as winter time and so gives 1:00 UTC.
        EXPECT_EQ(autumn.ToLocal().ToUtc(), autumn.AddHours(hour == 24 ? 1 : 0));
    }
    // Clocks jump from 2:00 to 3:00 that night, so 2:30 does not exist. It is read as winter time,
    // one hour ahead of UTC.
    EXPECT_EQ(DateTime(2024, 3, 31, 2, 30, 0).ToUtc(), DateTime(2024, 3, 31, 1, 30, 0));
}

TEST(DateTime, KeepsItsKindIn64Bits) {
    const Zone zone("XXX-9");
    const DateTime moment(2024, 5, 1, 18, 0, 0);
    EXPECT_EQ(moment.ToBinary(), moment.Ticks());
    // The highest tick count, about 3.16e18, is below 2^62, which leaves the upper bits free for
    // the kind.
    EXPECT_EQ(moment.WithKind(DateKind::Utc).ToBinary(), moment.Ticks() | 1ll << 62);
    for (const DateKind kind : {DateKind::Unspecified, DateKind::Utc, DateKind::Local}) {
        const DateTime read = DateTime::FromBinary(moment.WithKind(kind).ToBinary());
        EXPECT_EQ(read, moment);
        EXPECT_EQ(read.Kind(), kind);
    }
}

TEST(TimeSpan, ShowsItsPartsAndTotals) {
    const TimeSpan span = TimeSpan::FromDays(1.5) + TimeSpan::FromSeconds(61.25);
    EXPECT_EQ(span.Days(), 1);
    EXPECT_EQ(span.Hours(), 12);
    EXPECT_EQ(span.Minutes(), 1);
    EXPECT_EQ(span.Seconds(), 1);
    EXPECT_EQ(span.Milliseconds(), 250);
    // The parts of a negative span carry its sign.
    EXPECT_EQ((-span).Minutes(), -1);
    EXPECT_EQ(span.TotalHours(), 36 + 61.25 / 3600);
    // A billion days are 8.64e20 ticks, more than 64 bits can hold.
    EXPECT_THROW(TimeSpan::FromDays(1e9), Error);
}

} // namespace
} // namespace engine
