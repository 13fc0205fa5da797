#pragma once

#include "save/events/EventSpRankingSave.h"

class PortraitStudio;

// A player in the list of a ranking.
struct SPRankingVerticalViewData {
    int32_t Rank = 0;
    bool IsMine = false;
    Shared<Data::User::EventSpRankingSave::CompetitionRankingMatchingUsers> Who;
    Ref<PortraitStudio> Portraits;
};
