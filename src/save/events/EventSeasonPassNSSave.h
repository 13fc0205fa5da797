#pragma once

#include "save/events/EventSeasonPassESSave.h"

namespace Data::User {

// The season pass that is played on the city's stages and the master quest.
class EventSeasonPassNSSave : public EventSeasonPassESSave {
public:
    int32_t GetPuzzlePlayCount() const; // of the stage being played

private:
    DESCRIBED(EventSeasonPassNSSave);
};

} // namespace Data::User
