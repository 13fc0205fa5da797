#pragma once

#include "design/events/Schedule.h"
#include "engine/values/Set.h"

struct EventManifest;

// When events of a kind run, from data/calendar.json. Days begin at 06:00 UTC, which leaves everybody whole evenings,
// and a plan comes round by itself, counted from a Thursday:
//     {"Type": "Bingo", "Every": 28, "On": 14, "Days": 8, "After": 3, "Designs": [1, 2]}
struct EventPlan {
    Text Type;                      // the word of its schedules
    Text Table;                     // of its designs without the number; "Event<Type>Data" if it has another name
    int32_t Every = 0;              // days from one turn to the next; 0 for what is always there
    int32_t On = 0;                 // the day of a turn on which it begins
    int32_t Days = 0;               // that it lasts
    int32_t After = 0;              // that its results can still be seen
    List<int32_t> Designs;          // they take turns; none for a kind that has no tables
    Shared<EventManifest> Manifest; // its arguments follow the number of the design
    DESCRIBED(EventPlan);
};

// The same events for everybody, on any day that is asked for. What has no table in the content yet is left out.
class EventCalendar {
public:
    using Schedule = tavro_App_API::Schedule;

    static List<EventPlan> Plans(); // of data/calendar.json

    explicit EventCalendar(const Text& content); // the folder with the downloads
    EventCalendar(List<EventPlan> plans, Set<Text> tables);

    // Those that run or show their results at any time from the first to the last moment, in their order.
    List<Schedule> Between(int64_t first, int64_t last) const;
    List<Text> MissingTables() const;

private:
    void Add(const EventPlan& plan, int64_t turn, int64_t first, int64_t last, List<Schedule>& found) const;
    // Whose turn it is, or the next one that there is; 0 for none.
    int32_t DesignOf(const EventPlan& plan, int64_t turn) const;

    List<EventPlan> m_Plans;
    Set<Text> m_Tables;
};
