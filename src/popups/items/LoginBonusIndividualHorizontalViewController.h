#pragma once

#include "popups/items/LoginBonusDay.h"
#include "ui/lists/TableViewController.h"

// The cards of a bonus that lasts longer than a week.
class LoginBonusIndividualHorizontalViewController : public HorizontalViewController<LoginBonusDayData> {
    DESCRIBED(LoginBonusIndividualHorizontalViewController);
};
