#pragma once

#include "core/Prelude.h"

// The texts of an event in which players compete. The rules come from the server.
struct CompetitionData {
    int32_t dataid = 0;
    Text titleKey;
    Text descriptionKey;
    int32_t disp3dnum = 0; // number of ranks that are shown large
    DESCRIBED(CompetitionData);
};

using EventEatingContestData = CompetitionData;
using EventGrunbelRaceData = CompetitionData;
using EventSpRankingData = CompetitionData;
