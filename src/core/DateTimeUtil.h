#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

// The game's clock, which follows the server, and the rules of its days, which change at 18:00 UTC.
// Moments are UTC and long numbers Unix seconds unless a name says otherwise.
namespace DateTimeUtil {

inline constexpr DateTime UnitTimeEpoch = DateTime::UnixEpoch;

// Sets the clock to the time that came with a server response. Ignores 0, and times more than 5 seconds behind the
// clock.
void SetServerTime(int64_t time);
bool IsServerTimeKnown();
// Lets the device's clock count until the server responds. Called when the player continues offline.
void TrustDeviceClock();
// True if the server has responded or the player is offline. Until then nothing may count down, refill or expire, since
// the device's clock can be wrong by hours.
bool IsTimeKnown();
// Returns the server's time, advanced by the time since its response, so changes of the device's clock have no effect.
// Before the first response, returns the device's time.
int64_t NowSeconds();
double NowSecondsDouble();
DateTime Now(bool local = false);
// Returns the start of 1970 before the first response.
DateTime NowServerTime(bool local = true);
DateTime NowJST();
DateTime ConvertUtcToJST(DateTime date);
// True if the server's last response came at this time or later.
bool IsPassedTime(int64_t time);
double realtimeSinceStartup();

DateTime UnixTimeStampToDateTime(double unixTimeStamp, bool toLocal = false);
double DateTimeToUnixTimeStamp(DateTime dateTime, bool fromLocal = false);
double LoacalDateTimeToUnixTimeStamp(DateTime dateTime);
DateTime JavaTimeStampToDateTime(double javaTimeStamp);
// Writes UTC as "2024-05-01T18:00:00".
Text DateTimeToHttpDate(DateTime dateTime);
// Reads "Wed, 01 May 2024 18:00:00 GMT" and returns it in local time. Throws for any other form.
DateTime HttpDateToDateTime(const Text& httpDate);
// Reads "2024/5/1 18:00:00" or "2024年5月1日 18:00:00". The year, the month or the whole date may be missing;
// today's is used then. Throws for any other form.
DateTime StringToDateTime(const Text& dateString);

DateTime GetDateTime(int year, int month, int day, int hour, int minute, int second, int millsecond);
DateTime GetDate(int year, int month, int day);
DateTime GetDate4h(int year, int month, int day);
DateTime GetDate(DateTime dt);

// Returns when the game's day changes: with 0 the last change up to this moment, with 1 the next one, and so on.
int64_t GetDayChangeTime(int _count, DateTime _time);
int64_t GetDayChangeTime(int _count);
DateTime GetNextDayChangeTime(DateTime _dt);
DateTime GetNextDayChangeTime();
// True if the game's day changes after fdt and not later than tdt.
bool IsNextDayRocket(DateTime fdt, DateTime tdt);
// Returns how often the game's day changes between two moments, which may be in any order.
int64_t BetweenDays0_Rocket(DateTime fdt, DateTime tdt);

// These return the whole units from fdt to tdt, rounded down; negative if tdt is earlier. BetweenDays0 compares
// calendar dates and ignores the time of day.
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
MS SecondToMS(int64_t _second); // without the whole hours
HM SecondToHM(int64_t _second);
HMS SecondToHMS(int64_t _second);
DHMS SecondToDHMS(int64_t _second);

// Returns "Jan." and so on, or an empty text if there is no such month.
Text AbbreviatedMonthName(int month);
// A remaining time in the player's language. From ten years on, callers show a text of their own instead.
struct RemainTime {
    Text Message;
    bool IsTenYears;
};
RemainTime RemainTimeMsg(int64_t _second);

} // namespace DateTimeUtil
