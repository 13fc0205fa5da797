#pragma once

#include "events/vote/PomvelUnitListVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The board with the posters of the candidates.
class PomvelUnitListVerticalViewController : public VerticalViewController<PomvelUnitListVerticalViewData> {
    DESCRIBED(PomvelUnitListVerticalViewController);
};
