#pragma once

#include "core/Language.h"

// A notice from the server. Its texts hold all languages.
struct NoticeManifest {
    int32_t PriorityOffset = 0;
    Text Banner; // the address of a picture; a notice without one shows its body
    Text Title;
    Text Body;
    int32_t Color = 0; // a NoticePopup::ColorType
    Text URL;
    int32_t External = 0; // how the address opens: 0 in the game, 1 in the browser
    int32_t Term = 0;     // not 0 to show its time
    int64_t ForceTime = 0;
    float BannerPosY = 0;
    int32_t TitleBannerPriority = 0; // above 0 the title screen shows it too, the lowest first
    int32_t EmergencyForceShow = 0;
    // Those of its schedule, in Unix seconds.
    int64_t ValidAt = 0;
    int64_t InvalidAt = 0;
    int64_t BufferedAt = 0;

    Text GetBanner(LANGUAGE language) const;
    Text GetTitle(LANGUAGE language) const;
    Text GetBody(LANGUAGE language) const;
    Text GetURL(LANGUAGE language) const; // its reserved words are still to be replaced
    bool ShowTerm() const { return Term != 0; }
    // Whether players see it who have chosen, at this time, to skip the notices.
    bool IsForce(int64_t skippedAt) const { return skippedAt < ForceTime; }
    DESCRIBED(NoticeManifest);
};
