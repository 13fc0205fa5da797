#pragma once

#include "popups/companions/RireRankVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The ranks of the cat's power.
class RireRankVerticalViewController : public VerticalViewController<RireRankVerticalViewData> {
public:
    bool ChangeIndex(int32_t rank); // scrolls there, if there is such a rank

private:
    DESCRIBED(RireRankVerticalViewController);
};
