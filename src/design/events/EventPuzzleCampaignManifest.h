#pragma once

#include "design/events/EventManifest.h"

namespace tavro_App_API {
struct Schedule;
}

// A time in which stages give more.
struct EventPuzzleCampaignManifest : EventManifest {
    Shared<tavro_App_API::Schedule> schedule; // whoever reads the manifest sets it

    // It runs, and the player has come far enough for it.
    bool IsEnable() const;
    Text GetRemainTime() const; // empty when that is not worth showing

    // -1 for what stays as it is. One decimal counts.
    float GetZozorefullTime() const; // more seconds of the rush
    float GetMaterialUpRatio() const;
    float GetGemUpRatio() const;
    DESCRIBED(EventPuzzleCampaignManifest);
};
