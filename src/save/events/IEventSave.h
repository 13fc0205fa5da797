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

// How far the player is with one event of the schedule. The kinds of events extend it; EventSaves owns the saves.
// Times are Unix seconds of the server's clock.
class IEventSave {
public:
    // The bits of _Flags. Their meaning from the third one on, and in rankings from the second one, depends on the
    // event.
    enum class FlagBit : uint8_t {
        WatchedStartPopup = 1, // the player has begun
        WatchedEndPopup = 2,
        WatchedRewardPopup = 2, // of a ranking
        EndReceiveReward = 4,
        MatchingComplete = 4,   // of a ranking: the rivals are known
        WatchedCodePopup = 4,   // of a campaign with codes
        SendAttendLog = 4,      // of the log trial
        MatchingDataSet = 8,    // of a ranking
        WatchedRunOutOfMsg = 8, // of a campaign with codes
        WatchedStartRace = 16,
    };

    // Written by nobody, but kept.
    int32_t version = 0;
    DateTime SaveTimeStamp;

    Text ID;                // of the schedule
    int32_t ScheduleId = 0; // the same as a number; the schedule's manager sets it when it loads the event's design
    int32_t EventId = 0;    // of the event's design, set there too
    Define::Schedule::EVENTTYPE Type{};
    uint8_t _Flags = 0;
    int64_t ValidAt = 0;
    int64_t InValidAt = 0;            // when play ends
    int64_t BufferedAt = 0;           // until when results show
    int32_t ResultForceOpenCount = 0; // how often the home has opened the results by itself

    virtual ~IEventSave() = default;

    bool Has(FlagBit flag) const { return (_Flags & static_cast<uint8_t>(flag)) != 0; }
    void Set(FlagBit flag, bool value = true);

    virtual void SyncSchedule(const tavro_App_API::Schedule& schedule);   // for a new save
    virtual void UpdateSchedule(const tavro_App_API::Schedule& schedule); // when the server may have moved the times
    virtual bool IsAwaited() const { return false; } // something that was paid for is still to come, also after the end

    // Whether the event has something to show, and whether it can be played for.
    virtual bool IsOpen() const;
    virtual bool IsPlayEnable() const;

    // Seconds, the last one included; below 1 it is over.
    int64_t GetBufferedRemainTime() const;
    int64_t GetInvalidRemainTime() const;

    // By which the analytics know the event and its schedule.
    int32_t GetActionLogEventID() const;
    int32_t GetActionLogScheduleID() const;

    // Completes what a new save or an older file lacks.
    virtual void InitWork() {}
    void AfterRead() { InitWork(); }

protected:
    bool IsStarted() const { return Has(FlagBit::WatchedStartPopup); }
    bool IsInPeriod() const; // from ValidAt until before InValidAt
    bool IsBeforeBufferedAt() const;
    // The player was shown an end that is still to come: a clock was ahead, or the server has moved it.
    virtual void GoOn();

private:
    DESCRIBED(IEventSave);
};

} // namespace Data::User
