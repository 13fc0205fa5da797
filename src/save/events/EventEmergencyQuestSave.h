#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// A monster that appears after some won stages, and leaves after a while.
class EventEmergencyQuestSave : public IEventSave {
public:
    int32_t PlayCount = 0;            // won stages since it last appeared
    bool IsActive = false;            // the monster is there
    bool IsShowing = false;           // it blocks the next stage
    int32_t StageType = 0;            // the type of the stage that it blocks
    bool ActionLogRequestFlg = false; // the analytics must still be told that it has appeared
    int32_t QuestIndex = 0;           // index in the event's stages
    int64_t MonsterLostTimeAt = 0;    // when it leaves

    bool IsOpen() const override; // true once the player has unlocked these monsters, at any time
    bool IsPlayEnable() const override;
    int64_t GetMonsterLostTime() const; // seconds until it leaves, at least 1 before that

private:
    DESCRIBED(EventEmergencyQuestSave);
};

} // namespace Data::User
