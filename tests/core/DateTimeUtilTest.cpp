/*
 * Checks the server clock, the parsing of dates, the day change at 18:00 and the texts for
 * remaining time. Tests that depend on the current time set the server time first, then let real
 * seconds pass or parse incomplete dates against it. The others turn fixed UTC dates into results
 * and compare them with tables that concentrate on the boundaries.
 */
#include "core/DateTimeUtil.h"
#include "core/hooks/TextHooks.h"
#include "engine/frame/Time.h"
#include "engine/testing/GameTest.h"

namespace {

using namespace DateTimeUtil;

DateTime Utc(const char* text) { return StringToDateTime(text); }
int64_t Seconds(const char* text) { return Utc(text).UnixSeconds(); }

struct ServerClockTest : GameTest {};

TEST_F(ServerClockTest, FollowsTheServerAndNeverGoesFarBack) {
    // Until a server time is set, the clock follows the device, while NowServerTime stays at the
    // epoch.
    EXPECT_NEAR(static_cast<double>(NowSeconds()), DateTime::UtcNow().UnixSecondsExact(), 2);
    EXPECT_EQ(NowServerTime(), UnitTimeEpoch);

    const int64_t t = 1'700'000'000;
    SetServerTime(t);
    EXPECT_EQ(NowSeconds(), t);
    Time::PassRealSeconds(10.9);
    // Whole seconds are cut, not rounded: 10.9 seconds later the clock shows t + 10.
    EXPECT_EQ(NowSeconds(), t + 10);
    EXPECT_NEAR(NowSecondsDouble(), t + 10.9, 1e-3);
    EXPECT_TRUE(IsPassedTime(t));
    // The clock already shows t + 10, yet t + 1 hasn't passed: IsPassedTime doesn't go by the
    // running clock.
    EXPECT_FALSE(IsPassedTime(t + 1));

    // While the clock shows t + 10, the times 0, t and t + 4 change nothing. The time t + 5 is
    // accepted below, although it sets the clock back, and so is a jump forward.
    for (const int64_t ignored : {int64_t(0), t + 4, t}) {
        SetServerTime(ignored);
        EXPECT_EQ(NowSeconds(), t + 10) << ignored;
    }
    SetServerTime(t + 5);
    EXPECT_EQ(NowSeconds(), t + 5);
    SetServerTime(t + 1000);
    EXPECT_EQ(Now(), DateTime::FromUnixSeconds(t + 1000));
    EXPECT_EQ(NowJST() - Now(), TimeSpan::FromHours(9));
}

TEST_F(ServerClockTest, ReadsDatesThatLackTheirBeginning) {
    // Missing parts are taken from this moment: "2/29" gets the year 2024, "3" the year and May,
    // and a bare time the whole date.
    SetServerTime(Seconds("2024/5/17 12:00:00"));
    const struct {
        const char* Written;
        DateTime Expected;
    } Cases[] = {
        {"2023年12月31日 23:59:58", DateTime(2023, 12, 31, 23, 59, 58)},
        {"2/29 4:05:06", DateTime(2024, 2, 29, 4, 5, 6)},
        {"3 0:0:0", DateTime(2024, 5, 3)},
        {"6:07:08", DateTime(2024, 5, 17, 6, 7, 8)},
    };
    for (const auto& [written, expected] : Cases) {
        EXPECT_EQ(StringToDateTime(written), expected) << written;
        EXPECT_EQ(StringToDateTime(written).Kind(), DateKind::Utc);
    }
    // The time needs hours, minutes and seconds. A day that doesn't exist, a fourth part of the
    // date or a letter among the digits is an error too.
    for (const char* wrong :
         {"", "2024/5/1", "2024/5/1 10:00", "2024/2/30 1:0:0", "a/1 1:0:0", "1/2/3/4 1:0:0", "1:2:x"})
        EXPECT_THROW(StringToDateTime(wrong), Error) << wrong;
}

TEST(DateTimeUtil, ChangesTheDayAt18) {
    // Count 1 is the next change, 0 the latest one and -1 the one before that. At exactly 18:00:00
    // the change has already happened, so 1 leads to the next day. At midnight on 2024/3/1 the
    // latest was on the leap day, so -1 gives 2/28.
    const struct {
        int Count;
        const char* Time;
        const char* Expected;
    } Cases[] = {
        {1, "2024/5/1 17:59:59", "2024/5/1 18:00:00"},  {1, "2024/5/1 18:00:00", "2024/5/2 18:00:00"},
        {0, "2024/5/1 17:59:59", "2024/4/30 18:00:00"}, {0, "2024/5/1 18:00:00", "2024/5/1 18:00:00"},
        {-1, "2024/3/1 0:00:00", "2024/2/28 18:00:00"}, {3, "1969/12/31 0:00:00", "1970/1/2 18:00:00"},
    };
    for (const auto& [count, time, expected] : Cases)
        EXPECT_EQ(GetDayChangeTime(count, Utc(time)), Seconds(expected)) << count << " after " << time;
    EXPECT_EQ(GetNextDayChangeTime(Utc("2024/5/1 18:00:00")), Utc("2024/5/2 18:00:00"));
}

TEST(DateTimeUtil, CountsChangesOfDay) {
    // Counts each 18:00 after the earlier time up to and including the later one. From 5/1 17:00
    // to 5/3 19:00 there are three; from 5/1 18:00 to 5/2 17:59:59 there is none.
    const struct {
        const char* From;
        const char* To;
        int64_t Expected;
    } Cases[] = {
        {"2024/5/1 17:00:00", "2024/5/3 19:00:00", 3}, {"2024/5/1 18:00:00", "2024/5/2 18:00:00", 1},
        {"2024/5/1 17:59:59", "2024/5/1 18:00:00", 1}, {"2024/5/1 18:00:00", "2024/5/2 17:59:59", 0},
        {"2024/5/1 19:00:00", "2024/5/4 17:00:00", 2}, {"2024/5/1 18:00:00", "2024/5/1 18:00:00", 0},
    };
    for (const auto& [from, to, expected] : Cases) {
        EXPECT_EQ(BetweenDays0_Rocket(Utc(from), Utc(to)), expected) << from << " to " << to;
        EXPECT_EQ(BetweenDays0_Rocket(Utc(to), Utc(from)), expected) << to << " to " << from;
        EXPECT_EQ(IsNextDayRocket(Utc(from), Utc(to)), expected > 0);
    }
    // The count ignores the order of its arguments, but this question doesn't: going backwards is
    // never a next day.
    EXPECT_FALSE(IsNextDayRocket(Utc("2024/5/2 19:00:00"), Utc("2024/5/1 17:00:00")));
}

TEST(DateTimeUtil, RoundsSpansDown) {
    const DateTime noon = Utc("2024/5/1 12:00:00"), before = Utc("2024/5/1 11:30:00");
    // From noon back to 11:30 is -0.5 hours, which becomes -1 and not 0.
    EXPECT_EQ(BetweenHours(noon, before), -1);
    EXPECT_EQ(BetweenMinutes(noon, before), -30);
    EXPECT_EQ(BetweenDays(before, noon), 0);
    // BetweenDays0 goes by the calendar date, so one second across midnight is a day, in either
    // direction.
    EXPECT_EQ(BetweenDays0(Utc("2024/5/1 23:59:59"), Utc("2024/5/2 0:00:00")), 1);
    EXPECT_EQ(BetweenDays0(Utc("2024/5/2 0:00:00"), Utc("2024/5/1 23:59:59")), -1);
}

TEST(DateTimeUtil, ConvertsDates) {
    const DateTime date = Utc("2024/5/1 18:00:00");
    EXPECT_EQ(DateTimeToHttpDate(date), "2024-05-01T18:00:00");
    // Reads the GMT form only; the text that DateTimeToHttpDate writes is refused below.
    EXPECT_EQ(HttpDateToDateTime("Wed, 01 May 2024 18:00:00 GMT").ToUtc(), date);
    EXPECT_THROW(HttpDateToDateTime("2024-05-01T18:00:00"), Error);
    // Fractions are cut at the millisecond here (1.4 becomes 1), and at the second in the line
    // below (2500 ms becomes 2 s).
    EXPECT_EQ(UnixTimeStampToDateTime(0.0014), UnitTimeEpoch + TimeSpan::FromMilliseconds(1));
    EXPECT_EQ(JavaTimeStampToDateTime(2500), UnixTimeStampToDateTime(2));
    EXPECT_EQ(UnixTimeStampToDateTime(4.1e12).Year(), 9999) << "milliseconds in place of seconds";
    EXPECT_EQ(LoacalDateTimeToUnixTimeStamp(date.ToLocal()), DateTimeToUnixTimeStamp(date));
    EXPECT_EQ(AbbreviatedMonthName(5), "May");
    EXPECT_EQ(AbbreviatedMonthName(12), "Dec.");
    EXPECT_EQ(AbbreviatedMonthName(0), "");
    EXPECT_EQ(AbbreviatedMonthName(13), "");
}

struct RemainTimeTest : GameTest {};

TEST_F(RemainTimeTest, ShowsTheTwoLargestUnits) {
    // Each wording is the last three characters of its key and the two numbers, so the expected
    // texts also show which key was chosen.
    TextHooks::GetWording = [](const Text& key) { return Text(key.Str().substr(key.Size() - 3) + ": {0} {1}"); };
    constexpr int64_t Day = 86400;
    // Below an hour the text has minutes and seconds, below a day hours and minutes, and then days
    // and hours. A single day has its own key, 001. A negative time gives an empty text.
    const struct {
        int64_t Left;
        const char* Expected;
        // Set from 3650 days on; one second less is still an ordinary time.
        bool IsTenYears = false;
    } Cases[] = {
        {-1, ""},
        {0, "003: 0 0"},
        {59, "003: 0 59"},
        {3600, "002: 1 0"},
        {Day - 1, "002: 23 59"},
        {2 * Day + 7200, "000: 2 2"},
        {Day + 59, "001: 1 0"},
        {3650 * Day, "000: 3650 0", true},
        {3650 * Day - 1, "000: 3649 23"},
    };
    for (const auto& [left, expected, isTenYears] : Cases) {
        const RemainTime time = RemainTimeMsg(left);
        EXPECT_EQ(time.Message, expected) << left;
        EXPECT_EQ(time.IsTenYears, isTenYears) << left;
    }
    const auto [hours, minutes, seconds] = SecondToHMS(100 * 3600 + 61);
    // Hours aren't carried over into days.
    EXPECT_EQ(hours, 100);
    EXPECT_EQ(minutes, 1);
    EXPECT_EQ(seconds, 1);
    // The parts of a negative span are negative themselves: -86461 seconds has -1 minute.
    EXPECT_EQ(SecondToDHMS(-Day - 61).Minutes, -1);
}

} // namespace
