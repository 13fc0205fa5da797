#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The save of an event in which the player's stages count.
class EventStageSave : public IEventSave {
public:
    int32_t CurrentStageDispID = 1; // the number that the next stage shows
    int32_t LastStageDispID = 0;    // of the one last started
    int32_t CurrentStageIndex = 0;  // among the event's stages; the first one follows the last
    int32_t TotalPlayNum = 0;       // read by nobody, but kept
    // Of the current stage.
    int32_t StatsPlayCount = 0;
    int32_t LosePlayCount = 0;
    int32_t PlayCount = 0; // below 2, a first try may count twice

private:
    DESCRIBED(EventStageSave);
};

} // namespace Data::User
