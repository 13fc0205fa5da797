#pragma once

#include "design/DesignTable.h"

// The ranks of the island, which it reaches with the companions that have been rescued there.
struct IslandGrowthData : DesignTable<IslandGrowthData> {
    struct RankUpData {
        int32_t rankid = 0;
        int32_t releasemewkinnum = 0; // rescued companions
        List<int32_t> islandbgms;     // what plays on the island
        int32_t islandperformancebgm = 0;
        Text ranknamekey;
        Text rankdiscriptionkey;

        Text LocalizeRankName() const;
        Text LocalizeRankDiscription() const;
        DESCRIBED(RankUpData);
    };

    int32_t version = 0;
    List<Shared<RankUpData>> rankupdatalist = List<Shared<RankUpData>>::Empty(); // ascending

    Shared<RankUpData> GetRankupDataLastFromReleaseMewkinNum(int32_t num) const; // the rank that so many have reached
    Shared<RankUpData> GetRankupDataFromReleaseMewkinNum(int32_t num) const;     // the one that begins with so many
    Shared<RankUpData> GetRankupDataFromRankId(int32_t rankId) const;
    DESCRIBED(IslandGrowthData);
};
