#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The base class of events with stages of their own.
class EventStageSave : public IEventSave {
public:
    int32_t CurrentStageDispID = 1; // the number shown on the next stage
    int32_t LastStageDispID = 0;    // the number of the stage that was started last
    int32_t CurrentStageIndex = 0;  // index in the event's stages, which repeat
    int32_t TotalPlayNum = 0;       // unused, but part of the stored form
    // For the current stage.
    int32_t StatsPlayCount = 0;
    int32_t LosePlayCount = 0;
    int32_t PlayCount = 0; // if this is below 2, a first try may count twice

private:
    DESCRIBED(EventStageSave);
};

} // namespace Data::User
