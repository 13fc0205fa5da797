#pragma once

#include "core/Prelude.h"

// A privacy document that the player is asked to accept.
struct GDPRInfo {
    Text mCategory = ""; // what it is about: "ad" or "save"
    Text mName = "";
    Text mURL = "";
    int32_t mVersion = 0; // a newer one is asked for again

    Text mLocalizedName() const;
    DESCRIBED(GDPRInfo);
};

// All of them. A new setting holds what counts until the server has told another one.
struct GDPRSetting {
    Text mOptOutURL = "";
    Text mSummary = "Summary";
    Text mSummaryURL;
    List<Shared<GDPRInfo>> mList;

    GDPRSetting();
    DESCRIBED(GDPRSetting);
};
