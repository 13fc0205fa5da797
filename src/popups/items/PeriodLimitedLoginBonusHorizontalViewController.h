#pragma once

#include "engine/async/Routine.h"
#include "popups/items/LoginBonusDay.h"
#include "ui/lists/TableViewController.h"

// The days of a season, in a row that the player can pull along.
class PeriodLimitedLoginBonusHorizontalViewController : public HorizontalViewController<LoginBonusDayData> {
public:
    // Slides until the day stands at the left, fast at first.
    Routine LerpScroll(int32_t index);
    DESCRIBED(PeriodLimitedLoginBonusHorizontalViewController);
};
