#include "EventCalendar.h"

#include "ServerTest.h"
#include "assets/ScheduleHelper.h"
#include "core/define/Schedule.h"
#include "design/events/EventManifest.h"
#include "engine/text/Parse.h"
#include "events/EventDesigns.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/GoodsRecords.h"

namespace {

using namespace tavro_App_API;
using Type = Define::Schedule::EVENTTYPE;

constexpr int64_t Hour = 3600, Day = 24 * Hour, Today = 20811 * Day;

// Returns a calendar for which all tables exist.
EventCalendar Full() {
    auto tables = Set<Text>::Empty();
    for (const Text& table : EventCalendar(EventCalendar::Plans(), {}).MissingTables()) tables.Add(table);
    return {EventCalendar::Plans(), tables};
}

Text DesignOf(const Schedule& event) { return Json::Read<EventManifest>(event.Manifest.View()).Argument(0); }

struct EventCalendarTest : ServerTest {};

TEST_F(EventCalendarTest, AlwaysHasASmallAndALargeEvent) {
    const Set<Text> small = {"PowerUp", "LogTrial"},
                    ofCity = {"SearchEvent", "FashionFortune", "SeasonPassNS", "CoopMonsterBattleNS"};
    const Set<Text> others = {"SeasonPass", "Bingo", "CoopMonsterBattle"};
    const EventCalendar calendar = Full();
    Dict<Text, int64_t> last;
    for (int64_t now = Today; now < Today + 400 * Day; now += 6 * Hour) {
        int32_t smallOnes = 0, largeOnes = 0, earning = 0;
        Set<Text> shown;
        for (const Schedule& event : calendar.Between(now, now)) {
            const Text& type = event.ScheduleType;
            EXPECT_TRUE(shown.Add(type)) << "two at once of " << type.Str();
            if (now < event.ValidAt || now >= event.InvalidAt) continue;
            last.Put(type, now);
            smallOnes += small.Contains(type);
            earning += ofCity.Contains(type);
            largeOnes += ofCity.Contains(type) || others.Contains(type);
        }
        EXPECT_GE(smallOnes, 1) << now;
        EXPECT_GE(largeOnes, 1) << now;
        EXPECT_LE(earning, 1) << now << ": only the first earns from ordinary stages";
        constexpr int64_t TwoMonths = 60 * Day;
        if (now >= Today + TwoMonths)
            for (const EventPlan& plan : EventCalendar::Plans())
                EXPECT_LE(now - last.Get(plan.Type, 0), TwoMonths) << plan.Type.Str();
    }
}

// Saves refer to events by these ids, so an id must never change.
TEST_F(EventCalendarTest, NamesEachEventOnceAndForAll) {
    const EventCalendar calendar = Full();
    Dict<Text, Schedule> known;
    for (int64_t now = Today; now < Today + 400 * Day; now += 5 * Day)
        for (const Schedule& event : calendar.Between(now, now + 30 * Day)) {
            const Schedule first = known.Get(event.ScheduleID, event);
            known.Put(event.ScheduleID, first);
            EXPECT_EQ(first.ScheduleType, event.ScheduleType);
            EXPECT_EQ(first.ValidAt, event.ValidAt);
            EXPECT_GT(ParseOr<int32_t>(event.ScheduleID, 0), 0);
            EXPECT_EQ(event.ScheduleType == "PowerUp",
                      ScheduleHelper::GetEventTypeFromScheduleType(event.ScheduleType) == Type::POWERUP)
                << "the game doesn't know this word";
        }
    for (const Text& table : EventCalendar(EventCalendar::Plans(), {}).MissingTables())
        EXPECT_TRUE(FindEventDesign(table.View())) << table.Str();
}

TEST_F(EventCalendarTest, LetsDesignsTakeTurns) {
    const EventPlan plan{.Type = "Bingo", .Every = 10, .Days = 4, .After = 2, .Designs = {1, 2, 3}};
    const auto designs = [&](const Set<Text>& tables) {
        std::string found;
        for (const Schedule& event : EventCalendar({plan}, tables).Between(0, 59 * Day)) found += DesignOf(event).Str();
        return found;
    };
    EXPECT_EQ(designs({"EventBingoData00001", "EventBingoData00002", "EventBingoData00003"}), "123123");
    EXPECT_EQ(designs({"EventBingoData00001", "EventBingoData00003"}), "133133") << "the turns of the others stay";
    EXPECT_EQ(designs({}), "");
    const EventCalendar calendar({plan}, {"EventBingoData00001"});
    const int64_t over = (10 + 4 + 2) * Day + 6 * Hour;
    EXPECT_EQ(calendar.Between(over - 1, over - 1).Count(), 1) << "its results can still be seen";
    EXPECT_EQ(calendar.Between(over, over).Count(), 0);
}

TEST_F(EventCalendarTest, IsHandedOut) {
    GoTo("EmergencyQuest");
    LogIn("ann");
    const auto isMonster = [](const Schedule& schedule) { return schedule.ScheduleType == "EmergencyQuest"; };
    const auto answer = Ask<ScheduleResponse>(AppServer::API::GetSchedules);
    const Schedule* running = answer->Schedules.Find(isMonster);
    ASSERT_TRUE(running);
    EXPECT_EQ(DesignOf(*running), "1");
    const auto announced = Ask<ScheduleResponse>(AppServer::API::GetSchedulesAnnounce);
    const auto isNext = [&](const Schedule& schedule) {
        return isMonster(schedule) && schedule.ValidAt > running->InvalidAt;
    };
    EXPECT_TRUE(announced->Schedules.Find(isNext));
}

} // namespace
