/*
 * Checks which events the server's calendar yields at a given time, which designs they use, and
 * that whatever a player has begun keeps its id and its end when the plans change. An
 * EventCalendar works out its events from plans and from the names of the tables that exist,
 * including those that are over but whose results can still be seen. EventsUntil also considers
 * what a player was given before, which is noted in the Store. With a shared Store, earlier calls
 * therefore change what later ones return.
 */
#include "EventCalendar.h"

#include "Call.h"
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

// The day is fixed and not taken from the clock, so that each run walks through the same events.
constexpr int64_t Hour = 3600, Day = 24 * Hour, Today = 20811 * Day;

// Returns a calendar for which all tables exist.
EventCalendar Full() {
    // A calendar without any tables misses every one that its plans need, so its complaints are
    // just the list that makes it complete.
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
    // Events begin six hours into a day, as Start further down shows. Steps of six hours from
    // midnight meet such changes exactly, where a gap or an overlap would appear.
    for (int64_t now = Today; now < Today + 400 * Day; now += 6 * Hour) {
        int32_t smallOnes = 0, largeOnes = 0, earning = 0;
        Set<Text> shown;
        for (const Schedule& event : calendar.Between(now, now)) {
            const Text& type = event.ScheduleType;
            // Add returns false for a type that is already there. Events whose results are still
            // shown count here too, so the next one of a type must not come before they are gone.
            EXPECT_TRUE(shown.Add(type)) << "two at once of " << type.Str();
            // From here on only running events count; results alone don't give the player anything
            // to do.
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
        // Before two months have passed, a rare event may rightly not have come yet. A type that
        // never ran gets the time 0, which makes the difference huge and fails the check.
        if (now >= Today + TwoMonths)
            for (const EventPlan& plan : EventCalendar::Plans())
                EXPECT_LE(now - last.Get(plan.Type, 0), TwoMonths) << plan.Type.Str();
    }
}

// Whoever plays once a week must still get what the end brings, such as the meals of the last monsters.
TEST_F(EventCalendarTest, KeepsResultsForAWeek) {
    for (const EventPlan& plan : EventCalendar::Plans())
        if (plan.After > 0 && plan.Type != "LogTrial") // where nothing comes at the end
            EXPECT_GE(plan.After, 7) << plan.Type.Str();
}

// Saves refer to events by these ids, so an id must never change.
TEST_F(EventCalendarTest, NamesEachEventOnceAndForAll) {
    const EventCalendar calendar = Full();
    Dict<Text, Schedule> known;
    // Windows of 30 days that move by 5 meet the same event several times. Its id must not depend
    // on the span that was asked for.
    for (int64_t now = Today; now < Today + 400 * Day; now += 5 * Day)
        for (const Schedule& event : calendar.Between(now, now + 30 * Day)) {
            // The first meeting yields the event itself and later ones what was noted then, so
            // that changes can't creep in step by step.
            const Schedule first = known.Get(event.ScheduleID, event);
            known.Put(event.ScheduleID, first);
            EXPECT_EQ(first.ScheduleType, event.ScheduleType);
            EXPECT_EQ(first.ValidAt, event.ValidAt);
            EXPECT_GT(ParseOr<int32_t>(event.ScheduleID, 0), 0);
            // For a word it doesn't know the game falls back to POWERUP, so no type but PowerUp
            // itself may lead there.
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
        // Turns begin every ten days, on days 0 to 50, which makes six events in these 59 days and
        // six digits in the text.
        for (const Schedule& event : EventCalendar({plan}, tables).Between(0, 59 * Day)) found += DesignOf(event).Str();
        return found;
    };
    EXPECT_EQ(designs({"EventBingoData00001", "EventBingoData00002", "EventBingoData00003"}), "123123");
    // The second turn belongs to design 2, which has no table. Design 3 steps in, and the turns of
    // 1 and 3 remain where they were.
    EXPECT_EQ(designs({"EventBingoData00001", "EventBingoData00003"}), "133133") << "the turns of the others stay";
    EXPECT_EQ(designs({}), "");
    const EventCalendar calendar({plan}, {"EventBingoData00001"});
    // The second turn begins on day 10 at six o'clock, runs for 4 days and shows its results for 2
    // more. At the end of that time, on day 16 at six, it is gone.
    const int64_t over = (10 + 4 + 2) * Day + 6 * Hour;
    EXPECT_EQ(calendar.Between(over - 1, over - 1).Count(), 1) << "its results can still be seen";
    EXPECT_EQ(calendar.Between(over, over).Count(), 0);
}

// Saves refer to events by their ids, so a changed calendar must not end what a player has begun.
TEST_F(EventCalendarTest, ContinuesWhatHasBegunWhenItChanges) {
    const Set<Text> tables = {"EventBingoData00001", "EventBingoData00002", "EventSearchEventData00001",
                              "EventSeasonPassNSData00001"};
    const EventPlan bingo{.Type = "Bingo", .Every = 20, .On = 2, .Days = 5, .After = 3, .Designs = {1}};
    // Turn is a multiple of the plan's 20 days and thus the beginning of a turn. The event starts
    // there after the 2 days of On plus six hours, and ends 5 days later.
    constexpr int64_t Turn = 1000 * 20 * Day, Start = Turn + 2 * Day + 6 * Hour, End = Start + 5 * Day;
    // Asks as a player does, for now and the seven days to come. What is returned is also noted in
    // data for this player, so calls are repeated on purpose, some just for their notes.
    const auto until = [](Store& data, const EventCalendar& calendar, int64_t now, const char* player = "ann") {
        return EventsUntil(
            {.Of = AppServer::Endpoint::All()[0], .Player = player, .Data = data, .Events = calendar, .Now = now},
            now + 7 * Day);
    };
    // Each change would disturb the running turn: another design, a start two days later or one
    // day earlier, or an end after a single day. The empty list in the loop removes the plan
    // altogether.
    EventPlan others = bingo, later = bingo, earlier = bingo, shorter = bingo;
    others.Designs = {2, 1};
    later.On = 4;
    earlier.On = 1;
    shorter.Days = 1;
    const EventCalendar before({bingo}, tables);
    for (const List<EventPlan>& changed :
         {List{others}, List{later}, List{earlier}, List{shorter}, List<EventPlan>::Empty()}) {
        Store data;
        // An hour before the start the event is already handed out, because the span reaches seven
        // days ahead. That is enough for it to count as begun.
        const Schedule begun = until(data, before, Start - Hour)[0]; // the game begins it without asking again
        const EventCalendar after(changed, tables);
        // The times lie shortly after the start, in the last second of the event and in the last
        // second of its three days of results. The begun event must replace the planned one, not
        // stand beside it.
        for (const int64_t now : {Start + 2 * Hour, End - 1, End + 3 * Day - 1}) {
            const List<Schedule> events = until(data, after, now);
            ASSERT_EQ(events.Count(), 1) << now - Start;
            EXPECT_EQ(events[0].ScheduleID, begun.ScheduleID);
            EXPECT_EQ(events[0].InvalidAt, begun.InvalidAt);
            EXPECT_EQ(events[0].BufferedAt, begun.BufferedAt) << "its results wait";
        }
        EXPECT_TRUE(until(data, after, End + 3 * Day).IsEmpty());
        EXPECT_EQ(until(data, after, Start + 20 * Day).Count(), changed.Count()) << "the next one is as planned";
    }
    Store data;
    until(data, before, Start);
    // Now only the table of design 2 exists. The noted event with design 1 can't be continued, and
    // the plan's own choice takes its place.
    const List<Schedule> instead = until(data, EventCalendar({others}, {"EventBingoData00002"}), Start + Hour);
    ASSERT_EQ(instead.Count(), 1) << "without its table it is withdrawn";
    EXPECT_EQ(DesignOf(instead[0]), "2");

    EventPlan season = bingo, search = later;
    season.Type = "SeasonPassNS";
    search.Type = "SearchEvent";
    until(data, EventCalendar({season}, tables), Start);
    // By its plan SearchEvent starts two days after Start, so it would be running now. The season
    // that ann has begun lasts five days, and both earn from the same stages, so it is held back.
    for (const Schedule& event : until(data, EventCalendar({season, search}, tables), Start + 3 * Day))
        EXPECT_NE(event.ScheduleType, "SearchEvent") << "which would take the city's stages from the season";

    // Without Every and Days the plan has no turns, and its event is there at any time.
    const auto always = [&](int32_t design) {
        return EventCalendar({{.Type = "BeginnerEvent", .Designs = {design}}},
                             {"EventBeginnerEventData00001", "EventBeginnerEventData00002"});
    };
    until(data, always(1), Start);
    EXPECT_EQ(DesignOf(until(data, always(2), Start)[0]), "1");
    EXPECT_EQ(DesignOf(until(data, always(2), Start, "bob")[0]), "2") << "for new players";
    // The table is still there although no plan mentions the event. The other events noted for ann
    // don't count, since their tables aren't given here.
    const EventCalendar none({}, {"EventBeginnerEventData00001"});
    EXPECT_EQ(until(data, none, Start).Count(), 1) << "who has begun it keeps it without its row, too";
}

// They didn't note what has begun.
TEST_F(EventCalendarTest, ContinuesWhatHasBegunInEarlierVersions) {
    const List<EventPlan> plans = EventCalendar::Plans("first-calendar.json");
    auto tables = Set<Text>::Empty();
    for (const Text& table : EventCalendar(plans, {}).MissingTables()) tables.Add(table);
    // The changed calendar has no plans at all, so whatever EventsUntil returns from it can come
    // only from the notes.
    const EventCalendar first(plans, tables), changed({}, tables);
    Store data;
    const auto countFor = [&](const char* player) {
        NoteFirstEvents(data, Folders::Package() + "/../server", Today);
        const auto& any = AppServer::Endpoint::All()[0];
        return EventsUntil({.Of = any, .Player = player, .Data = data, .Events = changed, .Now = Today}, Today).Count();
    };
    EXPECT_EQ(countFor("ann"), 0) << "a new database";
    // A stored device shows that the database has been in use, so NoteFirstEvents now notes what
    // was running. Before this line the same call for ann had to leave everything empty.
    data.PutText("", "device", "phone", "ann");
    const int32_t running = first.Between(Today, Today).Count();
    EXPECT_EQ(countFor("ann"), running);
    EXPECT_EQ(countFor("bob"), running - 1) << "the event for beginners begins with each player";
}

TEST_F(EventCalendarTest, IsHandedOut) {
    GoTo("EmergencyQuest");
    LogIn("ann");
    const auto isMonster = [](const Schedule& schedule) { return schedule.ScheduleType == "EmergencyQuest"; };
    const auto answer = Ask<ScheduleResponse>(AppServer::API::GetSchedules);
    const Schedule* running = answer->Schedules.Find(isMonster);
    // The pointer is used below, so the test must end here if there is no such event. It points
    // into answer, which has to live as long.
    ASSERT_TRUE(running);
    EXPECT_EQ(DesignOf(*running), "1");
    const auto announced = Ask<ScheduleResponse>(AppServer::API::GetSchedulesAnnounce);
    const auto isNext = [&](const Schedule& schedule) {
        // The next one must begin after the running one has ended, so the running event itself
        // doesn't pass for an announcement.
        return isMonster(schedule) && schedule.ValidAt > running->InvalidAt;
    };
    EXPECT_TRUE(announced->Schedules.Find(isNext));
}

} // namespace
