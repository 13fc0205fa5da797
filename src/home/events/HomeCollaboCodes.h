#pragma once

#include "home/HomeGame.h"

// Campaigns that give codes for partners' products: tells of those that have begun, and of those whose missions the
// player has done.
namespace HomeCollaboCodes {

void Check(HomeGame& home);
bool IsStartDue(HomeGame& home);
bool IsClearDue(HomeGame& home);

Task<> OnShowDialogStartCollaboCode_Enter(HomeGame& home);
Task<> OnShowDialogClearCollaboCode_Enter(HomeGame& home);
Task<> OnOptionConfirmCode_Enter(HomeGame& home);

} // namespace HomeCollaboCodes
