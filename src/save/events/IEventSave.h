#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
}
namespace tavro_App_API {
struct Schedule;
}

namespace Data::User {

// The player's progress in an event of the schedule. Each kind of event has a derived class, and EventSaves owns the
// objects. Times are Unix seconds of the server's clock.
class IEventSave {
public:
    // The bits of _Flags. Some of them have a different meaning in each kind of event.
    enum class FlagBit : uint8_t {
        WatchedStartPopup = 1, // the player has started the event
        WatchedEndPopup = 2,
        WatchedRewardPopup = 2, // for rankings
        EndReceiveReward = 4,
        MatchingComplete = 4,   // for rankings: the rivals are known
        WatchedCodePopup = 4,   // for campaigns with codes
        SendAttendLog = 4,      // for the log trial
        MatchingDataSet = 8,    // for rankings
        WatchedRunOutOfMsg = 8, // for campaigns with codes
        WatchedStartRace = 16,
        HasPaid = 32, // the player has paid for something that may wait until the event's end
    };

    // Unused, but part of the stored form.
    int32_t version = 0;
    DateTime SaveTimeStamp;

    Text ID;                // of the schedule
    int32_t ScheduleId = 0; // ID as a number; set by ScheduleManager when it loads the event's design
    int32_t EventId = 0;    // the id of the event's design, also set by ScheduleManager
    Define::Schedule::EVENTTYPE Type{};
    uint8_t _Flags = 0;
    int64_t ValidAt = 0;
    int64_t InValidAt = 0;            // the end of play
    int64_t BufferedAt = 0;           // the end of the results
    int32_t ResultForceOpenCount = 0; // how often the home has opened the results by itself

    virtual ~IEventSave() = default;

    bool Has(FlagBit flag) const { return (_Flags & static_cast<uint8_t>(flag)) != 0; }
    void Set(FlagBit flag, bool value = true);

    virtual void SyncSchedule(const tavro_App_API::Schedule& schedule); // initialises a new save
    // Updates the times, which the server may have changed.
    virtual void UpdateSchedule(const tavro_App_API::Schedule& schedule);
    // True while the player must still get something that they have paid for, whatever the event's times. So the save
    // is kept if they have paid before the event's start, because the clock was ahead.
    virtual bool IsAwaited() const;
    // True if the player has paid for something and hasn't seen the event's end. Such a save is kept after the results
    // are over, until GameEvent::Settle has delivered what is left.
    virtual bool IsOwed() const { return Has(FlagBit::HasPaid) && !Has(FlagBit::WatchedEndPopup); }

    // These return whether the event has anything to show, and whether it can be played.
    virtual bool IsOpen() const;
    virtual bool IsPlayEnable() const;

    // These return the remaining seconds, at least 1 before the end.
    int64_t GetBufferedRemainTime() const;
    int64_t GetInvalidRemainTime() const;

    // These return the ids of the event and its schedule for the analytics.
    int32_t GetActionLogEventID() const;
    int32_t GetActionLogScheduleID() const;

    // Completes what a new save or an older file lacks.
    virtual void InitWork() {}
    void AfterRead() { InitWork(); }

protected:
    bool IsStarted() const { return Has(FlagBit::WatchedStartPopup); }
    bool IsInPeriod() const; // from ValidAt until just before InValidAt
    bool IsBeforeBufferedAt() const;
    // Called if the event continues although the player has seen its end, because the clock was ahead or the server has
    // changed the times.
    virtual void GoOn();

private:
    DESCRIBED(IEventSave);
};

} // namespace Data::User
