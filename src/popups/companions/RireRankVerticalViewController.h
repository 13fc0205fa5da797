#pragma once

#include "popups/companions/RireRankVerticalViewData.h"
#include "ui/lists/TableViewController.h"

// The list of cat power ranks.
class RireRankVerticalViewController : public VerticalViewController<RireRankVerticalViewData> {
public:
    bool ChangeIndex(int32_t rank); // scrolls to the rank; returns false if it doesn't exist

private:
    DESCRIBED(RireRankVerticalViewController);
};
