/*
 * Converts between calendar dates, clock kinds, Unix time and a packed 64-bit form, all by way of
 * one count of ticks since year 1. Dates pass through std::chrono days counted from 1970, shifted
 * by EpochDays. Arithmetic and outside input are range-checked and throw, while conversions
 * between UTC and local time clamp to the calendar instead.
 */
#include "engine/values/DateTime.h"

#include "engine/values/Error.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace engine {

namespace {

constexpr int64_t EpochTicks = DateTime::UnixEpoch.Ticks();
constexpr int64_t EpochDays = EpochTicks / TimeSpan::TicksPerDay;
// The largest tick count, about 3.16e18, is below 2^62 (about 4.61e18), so both top bits are free
// for the kind.
constexpr uint64_t UtcBit = 1ull << 62, LocalBit = 1ull << 63;

int64_t Checked(int64_t ticks) {
    if (ticks < 0 || ticks > DateTime::Max.Ticks())
        ThrowError(ErrorKind::Argument, "a date outside the years 1 to 9999");
    return ticks;
}

int64_t Clamped(int64_t ticks) { return std::clamp(ticks, int64_t(0), DateTime::Max.Ticks()); }

int64_t TicksOf(int year, int month, int day) {
    const auto date = std::chrono::year(year) / month / day;
    // The ranges are tested on the plain ints because chrono's month and day can't hold every int.
    // The call to ok() then rejects days such as 30 February.
    if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 || day > 31 || !date.ok())
        ThrowError(ErrorKind::Argument,
                   "no such date: " + std::to_string(year) + "-" + std::to_string(month) + "-" + std::to_string(day));
    return (std::chrono::sys_days(date).time_since_epoch().count() + EpochDays) * TimeSpan::TicksPerDay;
}

std::chrono::year_month_day DateOf(int64_t ticks) {
    return std::chrono::sys_days(std::chrono::days(ticks / TimeSpan::TicksPerDay - EpochDays));
}

// Returns how far local time is ahead of UTC at this moment of UTC.
int64_t LocalOffset(int64_t utcTicks) {
    const int64_t ticks = utcTicks - EpochTicks;
    // Division rounds towards zero, but moments before 1970 need rounding down: -15,000,000 ticks
    // are -1.5 seconds, which gives -1 - 1 = -2.
    const time_t seconds = ticks / TimeSpan::TicksPerSecond - (ticks % TimeSpan::TicksPerSecond < 0);
    std::tm local;
    return localtime_r(&seconds, &local) ? local.tm_gmtoff * TimeSpan::TicksPerSecond : 0;
}

} // namespace

DateTime::DateTime(int year, int month, int day, DateKind kind) : m_Ticks(TicksOf(year, month, day)), m_Kind(kind) {}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateKind kind)
    : DateTime(year, month, day, hour, minute, second, 0, kind) {}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond, DateKind kind)
    : DateTime(year, month, day, kind) {
    if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59 || millisecond < 0 ||
        millisecond > 999)
        ThrowError(ErrorKind::Argument, "no such time: " + std::to_string(hour) + ":" + std::to_string(minute) + ":" +
                                            std::to_string(second) + "." + std::to_string(millisecond));
    m_Ticks += hour * TimeSpan::TicksPerHour + minute * TimeSpan::TicksPerMinute + second * TimeSpan::TicksPerSecond +
               millisecond * TimeSpan::TicksPerMillisecond;
}

DateTime DateTime::FromTicks(int64_t ticks, DateKind kind) { return DateTime(Checked(ticks), kind); }

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
    // At this limit the product is 3e18, which still fits in 64 bits with EpochTicks added, yet
    // lies past Max, so FromTicks throws for it.
    constexpr int64_t Far = 300'000'000'000; // outside the calendar, and free of overflow
    return FromTicks(EpochTicks + std::clamp(seconds, -Far, Far) * TimeSpan::TicksPerSecond, DateKind::Utc);
}

DateTime DateTime::FromUnixSecondsExact(double seconds) { return UnixEpoch.AddSeconds(seconds); }

DateTime DateTime::UtcNow() {
    std::timespec now;
    std::timespec_get(&now, TIME_UTC);
    return FromTicks(EpochTicks + now.tv_sec * TimeSpan::TicksPerSecond + now.tv_nsec / 100, DateKind::Utc);
}

DateTime DateTime::LocalNow() { return UtcNow().ToLocal(); }

int DateTime::Year() const { return static_cast<int>(DateOf(m_Ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DateOf(m_Ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DateOf(m_Ticks).day())); }

int DateTime::DaysInMonth(int year, int month) {
    // Called only for its check, which throws on a bad year or month.
    TicksOf(year, month, 1);
    const auto last = std::chrono::year(year) / month / std::chrono::last;
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

DateTime DateTime::AddMonths(int months) const {
    // Counts months from year 0, so that one division carries across years. For 31 January 2024
    // plus one month, 2024 * 12 + 0 + 1 = 24289 splits into year 2024 and month 2, and the day
    // becomes min(31, 29) = 29.
    const int64_t month = Year() * 12ll + Month() - 1 + months;
    if (month < 12 || month >= 120'000) ThrowError(ErrorKind::Argument, "a date outside the years 1 to 9999");
    const int year = static_cast<int>(month / 12), inYear = static_cast<int>(month % 12) + 1;
    const int day = std::min(Day(), DaysInMonth(year, inYear));
    return DateTime(TicksOf(year, inYear, day) + TimeOfDay().Ticks(), m_Kind);
}

// Clamping prevents overflow in the multiplication; 10,000 years leave the calendar from any date,
// so AddMonths still throws.
DateTime DateTime::AddYears(int years) const { return AddMonths(std::clamp(years, -10'000, 10'000) * 12); }

DateTime DateTime::ToUtc() const {
    if (m_Kind == DateKind::Utc) return *this;
    // When clocks change, a local time may exist twice or not at all. Both count as standard time.
    const int64_t before = LocalOffset(m_Ticks - TimeSpan::TicksPerDay),
                  after = LocalOffset(m_Ticks + TimeSpan::TicksPerDay);
    // The offsets a day earlier and a day later bracket a clock change. The smaller one is
    // standard time and is tried first; the larger one wins only if it alone is consistent with
    // the UTC moment it yields. With offsets of 1 and 2 hours, a skipped 02:30 fits neither and
    // becomes 01:30 UTC, and a repeated 02:30 fits the smaller and also becomes 01:30 UTC.
    int64_t offset = std::min(before, after);
    if (before != after && LocalOffset(m_Ticks - offset) != offset) {
        const int64_t other = std::max(before, after);
        if (LocalOffset(m_Ticks - other) == other) offset = other;
    }
    return DateTime(Clamped(m_Ticks - offset), DateKind::Utc);
}

DateTime DateTime::ToLocal() const {
    return m_Kind == DateKind::Local ? *this : DateTime(Clamped(m_Ticks + LocalOffset(m_Ticks)), DateKind::Local);
}

int64_t DateTime::UnixSeconds() const { return (m_Ticks - EpochTicks) / TimeSpan::TicksPerSecond; }
double DateTime::UnixSecondsExact() const { return TimeSpan(m_Ticks - EpochTicks).TotalSeconds(); }

int64_t DateTime::ToBinary() const {
    if (m_Kind != DateKind::Local) return m_Kind == DateKind::Utc ? m_Ticks | UtcBit : m_Ticks;
    // Local moments are stored in UTC, so reading them under another time zone keeps the moment
    // and changes the clock reading.
    return static_cast<int64_t>(static_cast<uint64_t>(ToUtc().m_Ticks) | LocalBit);
}

DateTime DateTime::FromBinary(int64_t binary) {
    const uint64_t bits = static_cast<uint64_t>(binary);
    const int64_t ticks = static_cast<int64_t>(bits & (UtcBit - 1));
    // The local bit is tested first, so bit 62 has no effect when both are set. The 62 tick bits
    // can exceed Max, in which case FromTicks throws.
    if (bits & LocalBit) return FromTicks(ticks, DateKind::Utc).ToLocal();
    return FromTicks(ticks, bits & UtcBit ? DateKind::Utc : DateKind::Unspecified);
}

DateTime operator+(DateTime a, TimeSpan b) {
    int64_t ticks;
    // On overflow, -1 stands in for the result, so that Checked throws as for any date outside the
    // calendar.
    if (__builtin_add_overflow(a.m_Ticks, b.Ticks(), &ticks)) ticks = -1;
    return DateTime(Checked(ticks), a.m_Kind);
}

DateTime operator-(DateTime a, TimeSpan b) {
    int64_t ticks;
    if (__builtin_sub_overflow(a.m_Ticks, b.Ticks(), &ticks)) ticks = -1;
    return DateTime(Checked(ticks), a.m_Kind);
}

} // namespace engine
