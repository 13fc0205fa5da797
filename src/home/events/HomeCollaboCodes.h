#pragma once

#include "home/HomeGame.h"

// Campaigns that reward players with codes for partners' products. Announces new campaigns, and those whose missions
// the player has completed.
namespace HomeCollaboCodes {

void Check(HomeGame& home);
bool IsStartDue(HomeGame& home);
bool IsClearDue(HomeGame& home);

Task<> OnShowDialogStartCollaboCode_Enter(HomeGame& home);
Task<> OnShowDialogClearCollaboCode_Enter(HomeGame& home);
Task<> OnOptionConfirmCode_Enter(HomeGame& home);

} // namespace HomeCollaboCodes
