#pragma once

#include "events/ranking/SPRankingVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The list of all players of a ranking, sorted by score.
class SPRankingVerticalViewController : public VerticalViewController<SPRankingVerticalViewData> {
    DESCRIBED(SPRankingVerticalViewController);
};
