#pragma once

#include "events/ranking/SPRankingVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// All players of a ranking, the best first.
class SPRankingVerticalViewController : public VerticalViewController<SPRankingVerticalViewData> {
    DESCRIBED(SPRankingVerticalViewController);
};
