#pragma once

#include "popups/items/LoginBonusDay.h"
#include "ui/lists/TableViewController.h"

// The row of cards of a log-in bonus that lasts longer than a week.
class LoginBonusIndividualHorizontalViewController : public HorizontalViewController<LoginBonusDayData> {
    DESCRIBED(LoginBonusIndividualHorizontalViewController);
};
