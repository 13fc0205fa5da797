#pragma once

#include "design/EventManifest.h"

struct EventMissionManifest : EventManifest {
    Text address; // of the table of missions
    DESCRIBED(EventMissionManifest);
};
