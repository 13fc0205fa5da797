#pragma once

#include "design/events/EventManifest.h"

namespace tavro_App_API {
struct Schedule;
}

// A campaign during which stages give higher rewards.
struct EventPuzzleCampaignManifest : EventManifest {
    Shared<tavro_App_API::Schedule> schedule; // must be set by the code that reads the manifest

    // True if the campaign is running and open to this player.
    bool IsEnable() const;
    Text GetRemainTime() const; // a notice unless it is enabled; empty from ten years on

    // These return -1 for values that the campaign doesn't change. They are rounded to one decimal.
    float GetZozorefullTime() const; // additional seconds of the rush
    float GetMaterialUpRatio() const;
    float GetGemUpRatio() const;
    DESCRIBED(EventPuzzleCampaignManifest);
};
