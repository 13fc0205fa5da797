#pragma once

#include "design/DesignTable.h"
#include "engine/values/DateTime.h"

// The times at which content is released. Not used.
struct ReleaseTimeData : DesignTable<ReleaseTimeData> {
    struct ReleaseTimeInfo {
        int32_t masterid = 0; // id of the content
        DateTime activatetime;
        DESCRIBED(ReleaseTimeInfo);
    };

    int32_t version = 0;
    List<Shared<ReleaseTimeInfo>> list;

    Shared<ReleaseTimeInfo> GetReleaseTimeInfo(int32_t masterId) const;
    // True if the content is released according to the server's time. Content without a row is never released.
    bool IsOverReleaseTime(int32_t masterId) const;
    DESCRIBED(ReleaseTimeData);
};
