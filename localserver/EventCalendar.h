#pragma once

#include "design/events/Schedule.h"
#include "engine/values/Set.h"

class Store;
struct Call;
struct EventManifest;

// Tells when events of a kind run. Read from data/calendar.json. Days begin at 06:00 UTC, so that an event includes
// whole evenings everywhere. Plans repeat, counted from a Thursday:
//     {"Type": "Bingo", "Every": 28, "On": 14, "Days": 8, "After": 7, "Designs": [1, 2]}
struct EventPlan {
    Text Type;                      // the type in its schedules
    Text Table;                     // prefix of the table of a design; empty for "Event<Type>Data"
    int32_t Every = 0;              // days from one run to the next; 0 for a permanent event
    int32_t On = 0;                 // the day of the cycle on which the event begins
    int32_t Days = 0;               // length of the event
    int32_t After = 0;              // days for which the results stay visible afterwards
    List<int32_t> Designs;          // used in turns; empty for a kind without tables
    Shared<EventManifest> Manifest; // its arguments are appended to the number of the design
    DESCRIBED(EventPlan);

    void AfterRead(); // throws for an unknown type
};

// Lists the events of any period, which are the same for all players. Leaves out designs whose table is missing in the
// content.
class EventCalendar {
public:
    using Schedule = tavro_App_API::Schedule;

    static List<EventPlan> Plans(const char* file = "calendar.json"); // reads a file in data

    explicit EventCalendar(const Text& content); // the folder with the downloads
    EventCalendar(List<EventPlan> plans, Set<Text> tables);

    // Returns the events that run or show their results at any time between the two, ordered by start.
    List<Schedule> Between(int64_t first, int64_t last) const;
    List<Text> MissingTables() const;
    Text TableOf(const Schedule& event) const; // the address; empty for a kind without tables
    bool Has(const Text& table) const { return m_Tables.Contains(table); }

private:
    void Add(const EventPlan& plan, int64_t turn, int64_t first, int64_t last, List<Schedule>& found) const;
    // Returns the design for this run. If its table is missing, returns the next one that exists, or 0.
    int32_t DesignOf(const EventPlan& plan, int64_t turn) const;

    List<EventPlan> m_Plans;
    Set<Text> m_Tables;
};

// An event as it was announced to the players who have begun it.
struct BegunEvent : EventCalendar::Schedule {
    Text Table; // the address of its table; empty if it has none
    DESCRIBED(BegunEvent);
};

// Returns the events that run or show their results at any time from now until then. Saves refer to events, so one that
// has begun continues as it was announced, even if the calendar has changed since then. It is only dropped if its table
// is missing. Left out are runs of the same kind that overlap with it or its results, and events that would take the
// city's stages from it.
List<EventCalendar::Schedule> EventsUntil(const Call& call, int64_t last);
// Notes the events that have begun in a database of an earlier version, which didn't note them. They followed the
// calendar in data/first-calendar.json. Does nothing for other databases.
void NoteFirstEvents(Store& data, const Text& content, int64_t now);
// Returns the id of the latest event of this type that has ended; empty if nobody was there.
Text LastOf(const Store& data, const Text& type, int64_t now);
