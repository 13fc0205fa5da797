#pragma once

#include "design/events/EventManifest.h"

struct EventGrunbelRaceManifest : EventManifest {
    int32_t GetTargetScore() const; // the score that ends the race, or 0 if the server hasn't set any
    DESCRIBED(EventGrunbelRaceManifest);
};
