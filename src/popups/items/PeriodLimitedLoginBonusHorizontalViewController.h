#pragma once

#include "engine/async/Routine.h"
#include "popups/items/LoginBonusDay.h"
#include "ui/lists/TableViewController.h"

// The scrollable row of days in the seasonal log-in bonus.
class PeriodLimitedLoginBonusHorizontalViewController : public HorizontalViewController<LoginBonusDayData> {
public:
    // Scrolls until the day is at the left edge, slowing down towards the end.
    Routine LerpScroll(int32_t index);
    DESCRIBED(PeriodLimitedLoginBonusHorizontalViewController);
};
