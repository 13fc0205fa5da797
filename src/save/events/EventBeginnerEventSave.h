#pragma once

#include "save/events/EventStageSave.h"

namespace Data::User {

// Stages for new players.
class EventBeginnerEventSave : public EventStageSave {
    DESCRIBED(EventBeginnerEventSave);
};

} // namespace Data::User
