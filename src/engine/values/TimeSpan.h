/*
 * Holds a length of time as one signed 64-bit count of ticks, from which the other values are
 * computed on demand. The From functions turn fractional units into ticks, the Total functions
 * express the whole span in one unit, and the part functions split it into days down to
 * milliseconds. Arithmetic and comparison work directly on the ticks.
 */
#pragma once

#include <compare>
#include <cstdint>

namespace engine {

// A length of time in ticks of 100 ns; may be negative.
class TimeSpan {
public:
    static constexpr int64_t TicksPerMillisecond = 10'000;
    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
    static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
    static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

    constexpr TimeSpan() = default;
    // Takes ticks, not milliseconds; being explicit, it keeps a plain number from turning into a
    // span unnoticed.
    constexpr explicit TimeSpan(int64_t ticks) : m_Ticks(ticks) {}
    // Rounds to the nearest millisecond. Throws if the result doesn't fit.
    static TimeSpan FromDays(double days);
    static TimeSpan FromHours(double hours);
    static TimeSpan FromMinutes(double minutes);
    static TimeSpan FromSeconds(double seconds);
    static TimeSpan FromMilliseconds(double milliseconds);

    // Exact, whereas the Total functions go through double, which holds each tick count exactly
    // only up to 2^53, about 28 years.
    constexpr int64_t Ticks() const { return m_Ticks; }
    // The whole span in one unit.
    constexpr double TotalDays() const { return static_cast<double>(m_Ticks) / TicksPerDay; }
    constexpr double TotalHours() const { return static_cast<double>(m_Ticks) / TicksPerHour; }
    constexpr double TotalMinutes() const { return static_cast<double>(m_Ticks) / TicksPerMinute; }
    constexpr double TotalSeconds() const { return static_cast<double>(m_Ticks) / TicksPerSecond; }
    constexpr double TotalMilliseconds() const { return static_cast<double>(m_Ticks) / TicksPerMillisecond; }
    // The parts of the span, as a clock shows them.
    constexpr int Days() const { return static_cast<int>(m_Ticks / TicksPerDay); }
    // The remainder drops what the larger unit already shows: 26.5 hours give 1 day, 2 hours and
    // 30 minutes. Division truncates towards zero, so the parts of a negative span are negative or
    // zero: -90 minutes give -1 hour and -30 minutes.
    constexpr int Hours() const { return static_cast<int>(m_Ticks / TicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(m_Ticks / TicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(m_Ticks / TicksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(m_Ticks / TicksPerMillisecond % 1000); }

    constexpr TimeSpan operator-() const { return TimeSpan(-m_Ticks); }
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(a.m_Ticks + b.m_Ticks); }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return TimeSpan(a.m_Ticks - b.m_Ticks); }
    friend constexpr auto operator<=>(TimeSpan a, TimeSpan b) = default;

private:
    int64_t m_Ticks = 0;
};

} // namespace engine
