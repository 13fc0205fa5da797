#pragma once

#include "save/events/EventSeasonPassESSave.h"

namespace Data::User {

// The season pass that is played on the main stages and the master quest.
class EventSeasonPassNSSave : public EventSeasonPassESSave {
public:
    int32_t GetPuzzlePlayCount() const; // for the current stage

private:
    DESCRIBED(EventSeasonPassNSSave);
};

} // namespace Data::User
