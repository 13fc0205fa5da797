#pragma once

#include "design/DesignTable.h"

// The ranks of the island. They depend on the number of rescued companions.
struct IslandGrowthData : DesignTable<IslandGrowthData> {
    struct RankUpData {
        int32_t rankid = 0;
        int32_t releasemewkinnum = 0; // required number of rescued companions
        List<int32_t> islandbgms;     // the island's music
        int32_t islandperformancebgm = 0;
        Text ranknamekey;
        Text rankdiscriptionkey;

        Text LocalizeRankName() const;
        Text LocalizeRankDiscription() const;
        DESCRIBED(RankUpData);
    };

    int32_t version = 0;
    List<Shared<RankUpData>> rankupdatalist = List<Shared<RankUpData>>::Empty(); // ascending

    // Returns the rank for this number of companions.
    Shared<RankUpData> GetRankupDataLastFromReleaseMewkinNum(int32_t num) const;
    // Returns the rank that starts at exactly this number.
    Shared<RankUpData> GetRankupDataFromReleaseMewkinNum(int32_t num) const;
    Shared<RankUpData> GetRankupDataFromRankId(int32_t rankId) const;
    DESCRIBED(IslandGrowthData);
};
