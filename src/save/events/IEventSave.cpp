/*
 * Keeps an event's times and flags in step with the schedule, and derives from them whether it is
 * open, playable or still awaited. SyncSchedule fills a new save, and UpdateSchedule later
 * refreshes the times and may call GoOn to reopen an event. The state checks compare the stored
 * times with the current time at each call, so their results can change without any change to the
 * save.
 */
#include "save/events/IEventSave.h"

#include "assets/ScheduleHelper.h"
#include "core/DateTimeUtil.h"
#include "core/define/Event.h"
#include "design/events/Schedule.h"
#include "engine/text/Parse.h"
#include "save/TimeMarks.h"

#include <algorithm>

namespace Data::User {

// ResultForceOpenCount isn't part of this description, so a derived class that wants it stored
// must list it itself.
DESCRIBE(IEventSave, FIELD(version), FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(ScheduleId), FIELD(EventId),
         FIELD(Type), FIELD(_Flags), FIELD(ValidAt, Anytime), FIELD(InValidAt, Anytime), FIELD(BufferedAt, Anytime));

void IEventSave::Set(FlagBit flag, bool value) {
    const auto mask = static_cast<uint8_t>(flag);
    // Other bits stay as they are: with _Flags 5, clearing the bit 4 leaves 1. Flags that share a
    // bit are set and cleared together.
    _Flags = static_cast<uint8_t>(value ? _Flags | mask : _Flags & ~mask);
}

// ScheduleId and EventId are not set here. Until ScheduleId is set, GetActionLogScheduleID has to
// read the number from ID.
void IEventSave::SyncSchedule(const tavro_App_API::Schedule& schedule) {
    ID = schedule.ScheduleID;
    Type = ScheduleHelper::GetEventTypeFromScheduleType(schedule.ScheduleType);
    ValidAt = schedule.ValidAt;
    InValidAt = schedule.InvalidAt;
    BufferedAt = schedule.BufferedAt;
}

void IEventSave::UpdateSchedule(const tavro_App_API::Schedule& schedule) {
    ValidAt = schedule.ValidAt;
    InValidAt = schedule.InvalidAt;
    BufferedAt = schedule.BufferedAt;
    constexpr int64_t Step = 60; // the clock may be set back by some seconds just after the end
    // The new times must be stored before this check, which reads them. GoOn changes the player's
    // flags, so it waits for the server's time. With InValidAt 1000 it is called at 940, where 61
    // seconds remain, but not at 941, where 60 remain.
    if (DateTimeUtil::IsServerTimeKnown() && IsInPeriod() && GetInvalidRemainTime() > Step) GoOn();
}

void IEventSave::GoOn() {
    using enum Define::Schedule::EVENTTYPE;
    // Other events end when the player has done everything, or use the flag for something else.
    static constexpr Define::Schedule::EVENTTYPE EndWithTheirTime[] = {
        SEASONPASS_ES,        SEASONPASS_NS, BINGO,          COOPMONSTERBATTLE_ES,
        COOPMONSTERBATTLE_NS, SEARCHEVENT,   FASHIONFORTUNE, LOGTRIAL,
    };
    if (std::ranges::find(EndWithTheirTime, Type) == std::end(EndWithTheirTime)) return;
    // IsOpen and IsOwed refuse an event whose end was watched, so clearing the flag lets both
    // return true again if their other conditions hold.
    Set(FlagBit::WatchedEndPopup, false);
    ResultForceOpenCount = 0;
}

// IsOwed is virtual, so a derived class that extends it also extends this check.
bool IEventSave::IsAwaited() const { return IsOwed() && DateTimeUtil::NowSeconds() < ValidAt; }

bool IEventSave::IsOpen() const { return IsStarted() && !Has(FlagBit::WatchedEndPopup) && IsBeforeBufferedAt(); }
bool IEventSave::IsPlayEnable() const { return IsStarted() && IsInPeriod(); }

bool IEventSave::IsInPeriod() const {
    const int64_t now = DateTimeUtil::NowSeconds();
    // The end is exclusive here, whereas BufferedAt itself still counts as open.
    return ValidAt <= now && now < InValidAt;
}
bool IEventSave::IsBeforeBufferedAt() const { return DateTimeUtil::NowSeconds() <= BufferedAt; }

// The added 1 counts the current second: at BufferedAt the result is 1, and one second later it is
// 0.
int64_t IEventSave::GetBufferedRemainTime() const { return BufferedAt - DateTimeUtil::NowSeconds() + 1; }
int64_t IEventSave::GetInvalidRemainTime() const { return InValidAt - DateTimeUtil::NowSeconds() + 1; }

int32_t IEventSave::GetActionLogEventID() const {
    using enum Define::Schedule::EVENTTYPE;
    static constexpr std::pair<Define::Schedule::EVENTTYPE, int32_t> Offsets[] = {
        {SEASONPASS_ES, Define::Event::PuzzleLogSeasonPassES},
        {BINGO, Define::Event::PuzzleLogBingo},
        {COOPMONSTERBATTLE_ES, Define::Event::PuzzleLogCoopMonsterBattleES},
        {SEARCHEVENT, Define::Event::PuzzleLogSearch},
        {BEGINNEREVENT, Define::Event::PuzzleLogBeginner},
        {FASHIONFORTUNE, Define::Event::PuzzleLogFashion},
        {SEASONPASS_NS, Define::Event::PuzzleLogSeasonPassNS},
        {COOPMONSTERBATTLE_NS, Define::Event::PuzzleLogCoopMonsterBattleNS},
        {EMERGENCYQUEST, Define::Event::PuzzleLogEmergencyQuest},
    };
    for (const auto& [type, offset] : Offsets)
        if (type == Type) return EventId + offset;
    // Types without an offset log the plain event id.
    return EventId;
}

int32_t IEventSave::GetActionLogScheduleID() const {
    // An ID that isn't a number gives 0.
    return ScheduleId != 0 ? ScheduleId : ParseOr<int32_t>(ID.View(), 0);
}

} // namespace Data::User
