#pragma once

#include "design/DesignTable.h"

// What the heroine reports of the companions that have been rescued on the island.
struct MirelReportData : DesignTable<MirelReportData> {
    struct Info {
        int32_t masterid = 0;
        int32_t mewkinid = 0;
        int32_t dirtymewkinid = 0; // the same companion before
        int32_t pictureid = 0;
        Text titlewordingkey;
        Text detailwordingkey;
        int32_t sortid = 0;
        Text releasecondition; // the key of the island's step that brings the report

        Text LocalizeTitle() const;
        Text LocalizeDetail() const;
        DESCRIBED(Info);
    };

    int32_t version = 0;
    List<Shared<Info>> infolist = List<Shared<Info>>::Empty();

    // By their own ids, and by those of the companions; made by Initialize.
    Dict<int32_t, Shared<Info>> MirelReportDataDict = Dict<int32_t, Shared<Info>>::Empty();
    Dict<int32_t, Shared<Info>> MirelReportMewkinIdDict = Dict<int32_t, Shared<Info>>::Empty();

    void Initialize();
    DESCRIBED(MirelReportData);
};
