#include "core/DateTimeUtil.h"

#include "core/StringUtils.h"
#include "core/define/Common.h"
#include "core/hooks/TextHooks.h"
#include "engine/frame/Time.h"
#include "engine/text/Dates.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Split.h"
#include "engine/values/Numbers.h"

namespace DateTimeUtil {

namespace {

using Define::Common::DAY_TO_SECOND;

constexpr int64_t DayChange = Define::Common::DayChangeHour * TimeSpan::TicksPerHour;
constexpr int64_t LargestStepBack = 5;

struct ServerClock {
    int64_t ServerTime = 0; // 0 before the first response
    double StartTime = 0;   // when the response came, in real time since the start
    bool IsDeviceTrusted = false;
};
Static<ServerClock> s_Clock;

int64_t ServerSeconds() { return s_Clock.ServerTime + ToLong(Time::RealSeconds() - s_Clock.StartTime); }

int64_t Floor(int64_t ticks, int64_t unit) { return ticks / unit - (ticks % unit < 0); }
int64_t Between(DateTime from, DateTime to, int64_t unit) { return Floor((to - from).Ticks(), unit); }

// Returns how many of the game's days have begun up to this moment.
int64_t GameDay(DateTime time) { return Floor(time.Ticks() - DayChange, TimeSpan::TicksPerDay); }

} // namespace

void SetServerTime(int64_t time) {
    if (time == 0 || time < ServerSeconds() - LargestStepBack) return;
    s_Clock.ServerTime = time;
    s_Clock.StartTime = Time::RealSeconds();
}

bool IsServerTimeKnown() { return s_Clock.ServerTime != 0; }
void TrustDeviceClock() { s_Clock.IsDeviceTrusted = true; }
bool IsTimeKnown() { return IsServerTimeKnown() || s_Clock.IsDeviceTrusted; }

int64_t NowSeconds() { return s_Clock.ServerTime != 0 ? ServerSeconds() : DateTime::UtcNow().UnixSeconds(); }

double NowSecondsDouble() {
    if (s_Clock.ServerTime == 0) return DateTime::UtcNow().UnixSecondsExact();
    return static_cast<double>(s_Clock.ServerTime) + (Time::RealSeconds() - s_Clock.StartTime);
}

DateTime Now(bool local) { return UnixTimeStampToDateTime(static_cast<double>(NowSeconds()), local); }
DateTime NowServerTime(bool local) { return s_Clock.ServerTime != 0 ? Now(local) : UnitTimeEpoch; }
DateTime NowJST() { return ConvertUtcToJST(Now()); }
DateTime ConvertUtcToJST(DateTime date) { return date.AddHours(9).WithKind(DateKind::Unspecified); }
bool IsPassedTime(int64_t time) { return s_Clock.ServerTime >= time; }
double realtimeSinceStartup() { return Time::RealSeconds(); }

DateTime UnixTimeStampToDateTime(double unixTimeStamp, bool toLocal) {
    // The years 1 to 9999. A server's time may lie beyond them, if it's in milliseconds by mistake.
    constexpr double First = -62'135'596'800, Last = 253'402'300'799;
    const DateTime utc = DateTime::FromUnixSecondsExact(std::clamp(unixTimeStamp, First, Last));
    return toLocal ? utc.ToLocal() : utc;
}
double DateTimeToUnixTimeStamp(DateTime dateTime, bool fromLocal) {
    return (fromLocal ? dateTime.ToUtc() : dateTime).UnixSecondsExact();
}
double LoacalDateTimeToUnixTimeStamp(DateTime dateTime) { return DateTimeToUnixTimeStamp(dateTime, true); }
DateTime JavaTimeStampToDateTime(double javaTimeStamp) {
    return DateTime::FromUnixSecondsExact(std::nearbyint(javaTimeStamp / 1000));
}

Text DateTimeToHttpDate(DateTime dateTime) { return ToText(dateTime.ToUtc(), "yyyy-MM-dd'T'HH:mm:ss"); }

DateTime HttpDateToDateTime(const Text& httpDate) {
    const Nullable<DateTime> date = ParseDate(httpDate, "ddd, dd MMM yyyy HH:mm:ss 'GMT'");
    if (!date.HasValue()) ThrowError(ErrorKind::Format, "not a date of a web server: \"" + httpDate.Str() + '"');
    return date.Value().WithKind(DateKind::Utc).ToLocal();
}

DateTime StringToDateTime(const Text& dateString) {
    const List<Text> parts = Split(dateString.Replace("年", "/").Replace("月", "/").Replace("日", ""), " ");
    const bool hasDate = parts.Count() > 1;
    const List<Text> date = hasDate ? Split(parts[0], "/") : List<Text>::Empty(), time = Split(parts[hasDate], ":");
    if (date.Count() > 3 || time.Count() < 3)
        ThrowError(ErrorKind::Format, "not a date and time: \"" + dateString.Str() + '"');

    const auto number = [&](const Text& field) {
        const Nullable<int> value = Parse<int>(field);
        if (!value.HasValue()) ThrowError(ErrorKind::Format, "not a date and time: \"" + dateString.Str() + '"');
        return value.Value();
    };
    const DateTime today = Now();
    int fields[] = {today.Year(), today.Month(), today.Day()};
    for (int i = 0; i < date.Count(); ++i) fields[3 - date.Count() + i] = number(date[i]);
    return GetDateTime(fields[0], fields[1], fields[2], number(time[0]), number(time[1]), number(time[2]), 0);
}

DateTime GetDateTime(int year, int month, int day, int hour, int minute, int second, int millsecond) {
    return DateTime(year, month, day, hour, minute, second, millsecond, DateKind::Utc);
}
DateTime GetDate(int year, int month, int day) { return DateTime(year, month, day, DateKind::Utc); }
DateTime GetDate4h(int year, int month, int day) { return GetDateTime(year, month, day, 4, 0, 0, 0); }
DateTime GetDate(DateTime dt) { return dt.Date().WithKind(DateKind::Utc); }

int64_t GetDayChangeTime(int _count, DateTime _time) {
    constexpr int64_t FirstChange = (DayChange - UnitTimeEpoch.Ticks()) / TimeSpan::TicksPerSecond;
    return FirstChange + (GameDay(_time) + _count) * DAY_TO_SECOND;
}
int64_t GetDayChangeTime(int _count) { return GetDayChangeTime(_count, Now()); }
DateTime GetNextDayChangeTime(DateTime _dt) { return DateTime::FromUnixSeconds(GetDayChangeTime(1, _dt)); }
DateTime GetNextDayChangeTime() { return GetNextDayChangeTime(Now()); }
bool IsNextDayRocket(DateTime fdt, DateTime tdt) { return GameDay(fdt) < GameDay(tdt); }
int64_t BetweenDays0_Rocket(DateTime fdt, DateTime tdt) { return std::abs(GameDay(tdt) - GameDay(fdt)); }

int64_t BetweenDays0(DateTime fdt, DateTime tdt) { return BetweenDays(fdt.Date(), tdt.Date()); }
int64_t BetweenDays(DateTime fdt, DateTime tdt) { return Between(fdt, tdt, TimeSpan::TicksPerDay); }
int64_t BetweenHours(DateTime fdt, DateTime tdt) { return Between(fdt, tdt, TimeSpan::TicksPerHour); }
int64_t BetweenMinutes(DateTime fdt, DateTime tdt) { return Between(fdt, tdt, TimeSpan::TicksPerMinute); }
int64_t BetweenSeconds(DateTime fdt, DateTime tdt) { return Between(fdt, tdt, TimeSpan::TicksPerSecond); }
bool IsSameDay(DateTime fdt, DateTime tdt) { return fdt.Date() == tdt.Date(); }
bool IsDateTimeDefault(DateTime _dt) { return _dt == DateTime(); }

DHMS SecondToDHMS(int64_t _second) {
    const auto part = [&](int64_t unit, int64_t next) { return static_cast<int>(_second % next / unit); };
    return {static_cast<int>(_second / DAY_TO_SECOND), part(3600, DAY_TO_SECOND), part(60, 3600), part(1, 60)};
}
HMS SecondToHMS(int64_t _second) {
    const DHMS parts = SecondToDHMS(_second);
    return {static_cast<int>(_second / 3600), parts.Minutes, parts.Seconds};
}
HM SecondToHM(int64_t _second) {
    const HMS parts = SecondToHMS(_second);
    return {parts.Hours, parts.Minutes};
}
MS SecondToMS(int64_t _second) {
    const HMS parts = SecondToHMS(_second);
    return {parts.Minutes, parts.Seconds};
}

Text AbbreviatedMonthName(int month) {
    static constexpr const char* Names[] = {"Jan.", "Feb.", "Mar.", "Apr.", "May",  "Jun.",
                                            "Jul.", "Aug.", "Sep.", "Oct.", "Nov.", "Dec."};
    return month >= 1 && month <= 12 ? Names[month - 1] : "";
}

RemainTime RemainTimeMsg(int64_t _second) {
    if (_second < 0) return {"", false};
    const auto [days, hours, minutes, seconds] = SecondToDHMS(_second);
    const auto message = [](const char* key, int first, int second) {
        return StringUtils::SafeFormat(TextHooks::GetWording(key), first, second);
    };
    if (days >= 3650) return {message("COMMON_REMAIN_TIME_000", days, hours), true};
    if (days > 0 && hours > 0) return {message("COMMON_REMAIN_TIME_000", days, hours), false};
    if (days > 0) return {message("COMMON_REMAIN_TIME_001", days, hours), false};
    if (hours > 0) return {message("COMMON_REMAIN_TIME_002", hours, minutes), false};
    return {message("COMMON_REMAIN_TIME_003", minutes, seconds), false};
}

} // namespace DateTimeUtil
