#pragma once

#include "design/events/EventManifest.h"

struct EventGrunbelRaceManifest : EventManifest {
    int32_t GetTargetScore() const; // which ends the race; 0 when the server has set none
    DESCRIBED(EventGrunbelRaceManifest);
};
