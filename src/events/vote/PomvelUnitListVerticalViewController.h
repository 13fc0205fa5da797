#pragma once

#include "events/vote/PomvelUnitListVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The board with the posters of those who stand for a vote.
class PomvelUnitListVerticalViewController : public VerticalViewController<PomvelUnitListVerticalViewData> {
    DESCRIBED(PomvelUnitListVerticalViewController);
};
