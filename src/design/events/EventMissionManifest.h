#pragma once

#include "design/events/EventManifest.h"

struct EventMissionManifest : EventManifest {
    Text address; // address of the table of missions
    DESCRIBED(EventMissionManifest);
};
