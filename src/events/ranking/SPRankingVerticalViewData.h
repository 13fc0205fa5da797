/*
 * Holds what one list entry needs for its display and its click.
 */
#pragma once

#include "events/ranking/RankingGroup.h"

#include <functional>

class PortraitStudio;

// A player in a ranking.
struct SPRankingVerticalViewData {
    int32_t Rank = 0;
    bool IsMine = false;
    Shared<RankingGroup::Member> Who;
    Ref<PortraitStudio> Portraits;
    std::function<void()> OnClick;
};
