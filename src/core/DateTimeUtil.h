#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

// The game's clock, which follows the server, and the rules of its days, which change at 18:00 UTC.
// Moments are UTC and long numbers Unix seconds unless a name says otherwise.
namespace DateTimeUtil {

inline constexpr DateTime UnitTimeEpoch = DateTime::UnixEpoch;

// Every answer of the server brings its time. The clock never goes back by more than 5 seconds; 0 counts as no time.
void SetServerTime(int64_t time);
bool IsServerTimeKnown();
// The player goes on offline, where the device's clock has to do until the server answers.
void TrustDeviceClock();
// Before that nothing may count down, refill or expire: the device's clock can be wrong by hours.
bool IsTimeKnown();
// Runs on from the server's time, whatever happens to the device's clock, which serves only until the first answer.
int64_t NowSeconds();
double NowSecondsDouble();
DateTime Now(bool local = false);
// The start of 1970 until the first answer.
DateTime NowServerTime(bool local = true);
DateTime NowJST();
DateTime ConvertUtcToJST(DateTime date);
// Whether the server's last answer came at this time or later.
bool IsPassedTime(int64_t time);
double realtimeSinceStartup();

DateTime UnixTimeStampToDateTime(double unixTimeStamp, bool toLocal = false);
double DateTimeToUnixTimeStamp(DateTime dateTime, bool fromLocal = false);
double LoacalDateTimeToUnixTimeStamp(DateTime dateTime);
DateTime JavaTimeStampToDateTime(double javaTimeStamp);
// "2024-05-01T18:00:00"
Text DateTimeToHttpDate(DateTime dateTime);
// "Wed, 01 May 2024 18:00:00 GMT", in local time.
DateTime HttpDateToDateTime(const Text& httpDate);
// "2024/5/1 18:00:00" or "2024年5月1日 18:00:00"; the year, the month and the whole date may be missing.
DateTime StringToDateTime(const Text& dateString);

DateTime GetDateTime(int year, int month, int day, int hour, int minute, int second, int millsecond);
DateTime GetDate(int year, int month, int day);
DateTime GetDate4h(int year, int month, int day);
DateTime GetDate(DateTime dt);

// 0 is the last change of day up to this moment, 1 the first one after it.
int64_t GetDayChangeTime(int _count, DateTime _time);
int64_t GetDayChangeTime(int _count);
DateTime GetNextDayChangeTime(DateTime _dt);
DateTime GetNextDayChangeTime();
// Whether the day changes after fdt and up to tdt.
bool IsNextDayRocket(DateTime fdt, DateTime tdt);
// How often it changes between the two, in any order.
int64_t BetweenDays0_Rocket(DateTime fdt, DateTime tdt);

// Whole units from fdt to tdt; the spans of the past are rounded down too. Days0 counts dates of the calendar.
int64_t BetweenDays0(DateTime fdt, DateTime tdt);
int64_t BetweenDays(DateTime fdt, DateTime tdt);
int64_t BetweenHours(DateTime fdt, DateTime tdt);
int64_t BetweenMinutes(DateTime fdt, DateTime tdt);
int64_t BetweenSeconds(DateTime fdt, DateTime tdt);
bool IsSameDay(DateTime fdt, DateTime tdt);
bool IsDateTimeDefault(DateTime _dt);

// auto [hours, minutes, seconds] = SecondToHMS(left);
struct MS {
    int Minutes, Seconds;
};
struct HM {
    int Hours, Minutes;
};
struct HMS {
    int Hours, Minutes, Seconds;
};
struct DHMS {
    int Days, Hours, Minutes, Seconds;
};
MS SecondToMS(int64_t _second); // without whole hours
HM SecondToHM(int64_t _second);
HMS SecondToHMS(int64_t _second);
DHMS SecondToDHMS(int64_t _second);

// "Jan."; empty when there is no such month.
Text AbbreviatedMonthName(int month);
// The time left in the player's language. From ten years on, callers show a text of their own instead.
struct RemainTime {
    Text Message;
    bool IsTenYears;
};
RemainTime RemainTimeMsg(int64_t _second);

} // namespace DateTimeUtil
