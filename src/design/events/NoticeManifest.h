#pragma once

#include "core/Language.h"

// A notice from the server. Its texts contain all languages.
struct NoticeManifest {
    int32_t PriorityOffset = 0;
    Text Banner; // address of a picture; without one, the notice shows its text
    Text Title;
    Text Body;
    int32_t Color = 0; // a NoticePopup::ColorType
    Text URL;
    int32_t External = 0; // where the address opens: 0 in the game, 1 in the browser
    int32_t Term = 0;     // not 0 to show the period
    int64_t ForceTime = 0;
    float BannerPosY = 0;
    int32_t TitleBannerPriority = 0; // if above 0, the notice is also shown on the title; the lowest number comes first
    int32_t EmergencyForceShow = 0;
    // The times of its schedule, in Unix seconds.
    int64_t ValidAt = 0;
    int64_t InvalidAt = 0;
    int64_t BufferedAt = 0;

    Text GetBanner(LANGUAGE language) const;
    Text GetTitle(LANGUAGE language) const;
    Text GetBody(LANGUAGE language) const;
    Text GetURL(LANGUAGE language) const; // may contain reserved words, which must be replaced
    bool ShowTerm() const { return Term != 0; }
    // True if the notice is also shown to players who have chosen to skip notices at this time.
    bool IsForce(int64_t skippedAt) const { return skippedAt < ForceTime; }
    DESCRIBED(NoticeManifest);
};
