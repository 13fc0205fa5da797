#pragma once

#include "engine/values/TimeSpan.h"

#include <functional>

namespace engine {

enum class DateKind : int32_t { Unspecified = 0, Utc, Local };

// A moment of the calendar from year 1 to 9999, in ticks of 100 ns, with a kind that says whose clock shows it.
// Comparisons and differences go by the clock reading and ignore the kind.
class DateTime {
public:
    // The first moment of year 1.
    constexpr DateTime() = default;
    // Midnight by default. Throws if the date doesn't exist.
    DateTime(int year, int month, int day, DateKind kind = DateKind::Unspecified);
    DateTime(int year, int month, int day, int hour, int minute, int second, DateKind kind = DateKind::Unspecified);
    DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond,
             DateKind kind = DateKind::Unspecified);
    static DateTime FromTicks(int64_t ticks, DateKind kind = DateKind::Unspecified);
    // Returns a moment in UTC. Throws if it is outside of the calendar.
    static DateTime FromUnixSeconds(int64_t seconds);
    // The same with a fraction, which is rounded to the nearest millisecond.
    static DateTime FromUnixSecondsExact(double seconds);

    static const DateTime Min, Max, UnixEpoch;

    // Reads the device's clock.
    static DateTime UtcNow();
    static DateTime LocalNow();

    constexpr int64_t Ticks() const { return m_Ticks; }
    constexpr DateKind Kind() const { return m_Kind; }
    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int Millisecond() const { return TimeOfDay().Milliseconds(); }
    // 0 is Sunday.
    int DayOfWeek() const { return static_cast<int>((m_Ticks / TimeSpan::TicksPerDay + 1) % 7); }
    constexpr TimeSpan TimeOfDay() const { return TimeSpan(m_Ticks % TimeSpan::TicksPerDay); }
    // Midnight of the same day.
    constexpr DateTime Date() const { return DateTime(m_Ticks - m_Ticks % TimeSpan::TicksPerDay, m_Kind); }
    static int DaysInMonth(int year, int month);

    // Keeps the kind. Throws if the result is outside of the calendar.
    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    // A day that the month lacks becomes its last one.
    DateTime AddMonths(int months) const;
    DateTime AddYears(int years) const;

    // Converts between the clocks. A moment without a kind counts as one of the other clock. Results outside of the
    // calendar become Min or Max.
    DateTime ToUtc() const;
    DateTime ToLocal() const;
    constexpr DateTime WithKind(DateKind kind) const { return DateTime(m_Ticks, kind); }

    // Seconds from the start of 1970, whatever the kind; the whole ones drop the fraction.
    int64_t UnixSeconds() const;
    double UnixSecondsExact() const;

    // Ticks and kind in 64 bits, as files keep them: bit 62 marks UTC, bit 63 a local moment, whose ticks are in UTC.
    int64_t ToBinary() const;
    static DateTime FromBinary(int64_t binary);

    friend DateTime operator+(DateTime a, TimeSpan b);
    friend DateTime operator-(DateTime a, TimeSpan b);
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a.m_Ticks - b.m_Ticks); }
    friend constexpr bool operator==(DateTime a, DateTime b) { return a.m_Ticks == b.m_Ticks; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.m_Ticks <=> b.m_Ticks; }

private:
    constexpr DateTime(int64_t ticks, DateKind kind) : m_Ticks(ticks), m_Kind(kind) {}

    int64_t m_Ticks = 0;
    DateKind m_Kind = DateKind::Unspecified;
};

inline constexpr DateTime DateTime::Min = DateTime(int64_t(0), DateKind::Unspecified);
inline constexpr DateTime DateTime::Max = DateTime(int64_t(3'155'378'975'999'999'999), DateKind::Unspecified);
inline constexpr DateTime DateTime::UnixEpoch = DateTime(int64_t(621'355'968'000'000'000), DateKind::Utc);

} // namespace engine

template <>
struct std::hash<engine::DateTime> {
    size_t operator()(engine::DateTime moment) const noexcept { return static_cast<size_t>(moment.Ticks()); }
};
