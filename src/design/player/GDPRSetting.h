#pragma once

#include "core/Prelude.h"

// A privacy document that the player is asked to accept.
struct GDPRInfo {
    Text mCategory = ""; // its subject: "ad" or "save"
    Text mName = "";
    Text mURL = "";
    int32_t mVersion = 0; // players must accept each new version

    Text mLocalizedName() const;
    DESCRIBED(GDPRInfo);
};

// All privacy documents. The default values apply until the server has sent others.
struct GDPRSetting {
    Text mOptOutURL = "";      // not used
    Text mSummary = "Summary"; // not used
    Text mSummaryURL;
    List<Shared<GDPRInfo>> mList;

    GDPRSetting();
    DESCRIBED(GDPRSetting);
};
