#pragma once

#include "design/DesignTable.h"

// The heroine's reports about the companions that the player has rescued on the island.
struct MirelReportData : DesignTable<MirelReportData> {
    struct Info {
        int32_t masterid = 0;
        int32_t mewkinid = 0;
        int32_t dirtymewkinid = 0; // the same companion before it was rescued
        int32_t pictureid = 0;     // not used
        Text titlewordingkey;
        Text detailwordingkey;
        int32_t sortid = 0;
        Text releasecondition; // key of the island's step that unlocks the report

        Text LocalizeTitle() const;
        Text LocalizeDetail() const;
        DESCRIBED(Info);
    };

    int32_t version = 0;
    List<Shared<Info>> infolist = List<Shared<Info>>::Empty();

    // Reports by their own ids, and by the ids of the companions. Made by Initialize.
    Dict<int32_t, Shared<Info>> MirelReportDataDict = Dict<int32_t, Shared<Info>>::Empty();
    Dict<int32_t, Shared<Info>> MirelReportMewkinIdDict = Dict<int32_t, Shared<Info>>::Empty();

    void Initialize();
    DESCRIBED(MirelReportData);
};
