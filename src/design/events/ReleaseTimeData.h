#pragma once

#include "design/DesignTable.h"
#include "engine/values/DateTime.h"

// When content becomes available.
struct ReleaseTimeData : DesignTable<ReleaseTimeData> {
    struct ReleaseTimeInfo {
        int32_t masterid = 0; // of the content
        DateTime activatetime;
        DESCRIBED(ReleaseTimeInfo);
    };

    int32_t version = 0;
    List<Shared<ReleaseTimeInfo>> list;

    Shared<ReleaseTimeInfo> GetReleaseTimeInfo(int32_t masterId) const;
    // By the server's time. Content without a row is not released.
    bool IsOverReleaseTime(int32_t masterId) const;
    DESCRIBED(ReleaseTimeData);
};
