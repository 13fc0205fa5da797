#pragma once

#include "home/HomeGame.h"

// The log-in bonuses at home: asks the server for them, gives the items and shows the dialogs.
namespace HomeLoginBonus {

// Updates the bonuses at each return to the home. The player doesn't wait for it: bonuses that are due are shown when
// the server has answered.
Task<> BringUpToDate(HomeGame& home);
bool HasCalendar(); // true if the daily bonus is unlocked and its calendar is known
// Returns the item of the next day in the beginners' bonus, or in the second one that follows it. 0 if that bonus isn't
// running.
int32_t NextBeginnerItem(bool isSecond);
// Starts bonuses that require a step of the island. Called when the player has rebuilt something.
Task<> FollowProgress(HomeGame& home);

Task<> OnPutLoginBonusAct_Enter(HomeGame& home);
Task<> OnGetLoginBonusActivate_Enter(HomeGame& home);
Task<> OnGetLoginBonusApiRequest_Enter(HomeGame& home);
Task<> OnShowDialogComebackLoginBonus_Enter(HomeGame& home);
Task<> OnShowDialogBeginnerLoginBonus_Enter(HomeGame& home);
Task<> OnShowDialogBeginnerLoginBonusAgain_Enter(HomeGame& home);
Task<> OnIslandUI_LoginBonusBeginner1_Enter(HomeGame& home);
Task<> OnIslandUI_LoginBonusBeginner2_Enter(HomeGame& home);
Task<> OnShowDialogIndividualLoginBonus_Enter(HomeGame& home);
Task<> OnShowDialogPeriodLimitedLoginBonus_Enter(HomeGame& home);
Task<> OnShowDialogLoginBonus_Enter(HomeGame& home);
bool HasChoice(); // true if the player can choose between several bonuses
Task<> OnOptionDailyLoginBonus_Enter(HomeGame& home);
Task<> OnOptionSelectLoginBonus_Enter(HomeGame& home);
Task<> OnOptionIndividualLoginBonus_Enter(HomeGame& home);

} // namespace HomeLoginBonus
