/*
 * Turns the plans of the calendar into dated events and remembers in the store which of them have
 * begun. Between computes the runs of each plan from the time alone, so the same plans and tables
 * give the same events and ids. EventsUntil puts the noted events first and lets the calendar fill
 * the gaps, noting what begins within a day. Notes without a player hold for everyone; permanent
 * events are noted for each player. NoteFirstEvents must run before the first EventsUntil on an
 * old database, since it stops once a shared note exists.
 */
#include "EventCalendar.h"

#include "Call.h"
#include "DataFile.h"
#include "assets/AddressCatalog.h"
#include "assets/ScheduleHelper.h"
#include "core/define/Schedule.h"
#include "design/events/EventManifest.h"
#include "engine/describe/Json.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"

#include <filesystem>

DESCRIBE(EventPlan, FIELD(Type), FIELD(Table), FIELD(Every), FIELD(On), FIELD(Days), FIELD(After), FIELD(Designs),
         FIELD(Manifest));
DESCRIBE(BegunEvent, BASE(EventCalendar::Schedule), FIELD(Table));

namespace {

using Schedule = EventCalendar::Schedule;

// All in seconds. Never serves as the end of permanent events, so that they can be compared like
// dated ones.
constexpr int64_t Day = 86400, Morning = 6 * 3600, Never = 4102444800;
constexpr const char* Begun = "event";

// The type Bingo without a table of its own and with design 1 gives EventBingoData00001.
Text AddressOf(const EventPlan& plan, int32_t design) {
    const Text table = plan.Table.IsEmpty() ? "Event" + plan.Type + "Data" : plan.Table;
    return Format("{0}{1:D5}", table, design);
}

// Returns the addresses of all assets that players can download.
Set<Text> FindTables(const Text& content) {
    auto found = Set<Text>::Empty();
    // With an error code, a folder that can't be opened gives an empty set instead of an
    // exception, and an error on the way ends the search with what was found so far.
    std::error_code error;
    for (std::filesystem::recursive_directory_iterator entry(content.Str(), error), end; !error && entry != end;
         entry.increment(error)) {
        if (entry->path().filename() != "catalog.bytes") continue;
        const auto catalog = Types::AddressCatalog::Read(Files::Read(entry->path().string()));
        for (const auto& [address, bundle] : catalog->AddressMap) found.Add(address);
    }
    return found;
}

// Returns the schedule's id, made of the kind, the day and the design. Saves refer to events by this number, so no two
// may share one.
Text IdOf(const EventPlan& plan, int64_t day, int32_t design) {
    // A kind with the number 3 on day 19614 with design 2 gives 100000000 + 30000000 + 1961400 + 2
    // = 131961402. The parts stay apart as long as designs are below 100 and days below 100000.
    constexpr int64_t First = 100000000, Kind = 10000000, Designs = 100;
    const auto type = static_cast<int64_t>(ScheduleHelper::GetEventTypeFromScheduleType(plan.Type));
    return ToText(First + type * Kind + day * Designs + design);
}

// Returns whether an event is left out beside one that has begun. The game knows only one event of each kind at a time,
// and counts the city's stages for only one event.
bool GivesWay(const Schedule& event, const Schedule& begun) {
    // Events of the same kind must not touch each other's results, so they are compared up to
    // BufferedAt. Different kinds of the city may overlap with results, so InvalidAt counts there.
    // An event that starts just when the other ends stays. An event also gives way to its own
    // note, which keeps it from being listed twice.
    static const Set<Text> s_OfCity = {"SearchEvent", "FashionFortune", "SeasonPassNS", "CoopMonsterBattleNS"};
    if (event.ScheduleType == begun.ScheduleType)
        return begun.ValidAt < event.BufferedAt && event.ValidAt < begun.BufferedAt;
    return s_OfCity.Contains(event.ScheduleType) && s_OfCity.Contains(begun.ScheduleType) &&
           begun.ValidAt < event.InvalidAt && event.ValidAt < begun.InvalidAt;
}

} // namespace

void EventPlan::AfterRead() {
    if (!Define::Schedule::EventTypeTbl.Contains(Type))
        ThrowError(ErrorKind::Format, Format("there is no event \"{0}\"", Type));
}

List<EventPlan> EventCalendar::Plans(const char* file) {
    return DataFile::ReadEntries<EventPlan>(file, DataFile::Read(file));
}

EventCalendar::EventCalendar(const Text& content) : EventCalendar(Plans(), FindTables(content)) {}

EventCalendar::EventCalendar(List<EventPlan> plans, Set<Text> tables)
    : m_Plans(std::move(plans)), m_Tables(std::move(tables)) {}

// With the designs 1 and 2, turn 700 starts at index 700 % 2 = 0, so design 1 is tried first, then
// 2. Without designs the loop doesn't run, and the result is 0.
int32_t EventCalendar::DesignOf(const EventPlan& plan, int64_t turn) const {
    const int32_t count = plan.Designs.Count();
    for (int32_t i = 0; i < count; ++i) {
        const int32_t design = plan.Designs[static_cast<int32_t>((turn + i) % count)];
        if (m_Tables.Contains(AddressOf(plan, design))) return design;
    }
    return 0;
}

void EventCalendar::Add(const EventPlan& plan, int64_t turn, int64_t first, int64_t last, List<Schedule>& found) const {
    // Every 28, On 14, Days 8 and After 7 in turn 700 give day 19614, a start at 1694671200, an
    // end at 1695362400 and results until 1695967200. A permanent event starts at 0, which
    // EventsUntil and NoteFirstEvents take as the sign that it begins with each player.
    const int64_t day = turn * plan.Every + plan.On, start = plan.Every > 0 ? day * Day + Morning : 0;
    const int64_t end = plan.Every > 0 ? start + plan.Days * Day : Never, over = end + plan.After * Day;
    if (over <= first || start > last) return;
    EventManifest manifest = plan.Manifest ? *plan.Manifest : EventManifest();
    manifest.args = List<Text>::Empty();
    const int32_t design = DesignOf(plan, turn);
    // A plan with designs but no table for any of them skips this run. A plan without designs goes
    // on, with 0 in its id.
    if (!plan.Designs.IsEmpty()) {
        if (design == 0) return;
        manifest.args.Add(ToText(design));
    }
    // The plan's own arguments come after the design, because TableOf reads the design back from
    // argument 0.
    if (plan.Manifest) manifest.args.AddAll(plan.Manifest->args);
    found.Add({.BufferedAt = over,
               .InvalidAt = end,
               .Manifest = Json::Write(manifest, Json::Form::WithoutAbsent),
               .ScheduleCategory = "Event",
               .ScheduleID = IdOf(plan, day, design),
               .ScheduleType = plan.Type,
               .ValidAt = start});
}

List<Schedule> EventCalendar::Between(int64_t first, int64_t last) const {
    auto found = List<Schedule>::Empty();
    for (const EventPlan& plan : m_Plans) {
        if (plan.Every < 1) {
            Add(plan, 0, first, last, found);
            continue;
        }
        const int64_t length = plan.Every * Day;
        // Runs of earlier cycles can reach into this one: with On 14, Days 8 and After 7, results
        // last until day 29 of a cycle of 28. Two cycles back are enough while the three add up to
        // less than three cycles. Add drops the runs that don't touch the period.
        for (int64_t turn = first / length - 2; turn <= last / length; ++turn) Add(plan, turn, first, last, found);
    }
    found.Sort([](const Schedule& a, const Schedule& b) { return a.ValidAt < b.ValidAt; });
    return found;
}

List<Text> EventCalendar::MissingTables() const {
    auto missing = List<Text>::Empty();
    for (const EventPlan& plan : m_Plans)
        for (const int32_t design : plan.Designs)
            if (const Text address = AddressOf(plan, design); !m_Tables.Contains(address)) missing.Add(address);
    return missing;
}

// Reads the design from the event instead of computing it again, so a run that used a replacement
// design names the table it really uses.
Text EventCalendar::TableOf(const Schedule& event) const {
    const EventPlan* plan = m_Plans.Find([&](const EventPlan& each) { return each.Type == event.ScheduleType; });
    if (!plan || plan->Designs.IsEmpty()) return "";
    return AddressOf(*plan, ParseOr(Json::Read<EventManifest>(event.Manifest.View()).Argument(0).View(), 0));
}

List<Schedule> EventsUntil(const Call& call, int64_t last) {
    constexpr int64_t Kept = 365 * Day; // after the results, since the clock may be ahead for a while
    // Events of the coming day count as begun, too, since a running game begins them without asking again.
    const int64_t soon = call.Now + Day;
    const auto isThere = [&](const BegunEvent& event) { return event.Table.IsEmpty() || call.Events.Has(event.Table); };
    auto events = List<Schedule>::Empty(), begun = List<Schedule>::Empty();
    for (const Text& owner : {Text(""), call.Player})
        for (const auto& [id, event] : call.Data.All<BegunEvent>(owner, Begun)) {
            // Notes are made at most a day ahead, so a start beyond that means that the clock has
            // been set back.
            if (soon < event.ValidAt || event.BufferedAt + Kept < call.Now) {
                call.Data.Remove(owner, Begun, id);
            } else if (isThere(event)) {
                // Ended events are kept in begun as well, though not returned. One whose table is
                // missing stays in the store but blocks nothing, so the calendar may fill its
                // place.
                begun.Add(event);
                if (event.ValidAt <= last && call.Now < event.BufferedAt) events.Add(event);
            }
        }
    for (const Schedule& event : call.Events.Between(call.Now, last)) {
        if (begun.Find([&](const Schedule& other) { return GivesWay(event, other); })) continue;
        events.Add(event);
        const Text owner = event.ValidAt == 0 ? call.Player : ""; // without dates, it begins with each player
        // Later events aren't noted yet, so changes to the calendar still reach them.
        if (event.ValidAt <= soon)
            call.Data.Put(owner, Begun, event.ScheduleID, BegunEvent{event, call.Events.TableOf(event)});
    }
    events.Sort([](const Schedule& a, const Schedule& b) { return a.ValidAt < b.ValidAt; });
    return events;
}

void NoteFirstEvents(Store& data, const Text& content, int64_t now) {
    const List<Store::Entry> devices = data.AllTexts("", "device");
    // Without devices nobody has played yet, so there is nothing to preserve.
    if (devices.IsEmpty() || !data.AllTexts("", Begun).IsEmpty()) return;
    const EventCalendar first(EventCalendar::Plans("first-calendar.json"), FindTables(content));
    for (const Schedule& event : first.Between(now, now)) {
        const BegunEvent begun{event, first.TableOf(event)};
        if (event.ValidAt > 0) data.Put("", Begun, event.ScheduleID, begun);
        else // it begins with each player
            for (const Store::Entry& device : devices) data.Put(device.Json, Begun, event.ScheduleID, begun);
    }
}

// Searches the shared notes, so permanent events aren't found, nor those that EventsUntil has
// removed a year after their results. An event counts from InvalidAt on, even while its results
// still show.
Text LastOf(const Store& data, const Text& type, int64_t now) {
    BegunEvent last;
    for (const auto& [id, event] : data.All<BegunEvent>("", Begun))
        if (event.ScheduleType == type && last.InvalidAt < event.InvalidAt && event.InvalidAt <= now) last = event;
    return last.ScheduleID;
}
