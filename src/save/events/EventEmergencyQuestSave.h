#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// A monster that appears after some stages won, and waits for a while.
class EventEmergencyQuestSave : public IEventSave {
public:
    int32_t PlayCount = 0;            // stages won since it last appeared
    bool IsActive = false;            // it waits
    bool IsShowing = false;           // for the next stage
    int32_t StageType = 0;            // of the stage for which it was shown
    bool ActionLogRequestFlg = false; // the analytics do not know yet that it has appeared
    int32_t QuestIndex = 0;           // among the event's stages
    int64_t MonsterLostTimeAt = 0;    // when it leaves

    bool IsOpen() const override; // for players who have come so far, whatever the time
    bool IsPlayEnable() const override;
    int64_t GetMonsterLostTime() const; // the seconds left, the last one included

private:
    DESCRIBED(EventEmergencyQuestSave);
};

} // namespace Data::User
