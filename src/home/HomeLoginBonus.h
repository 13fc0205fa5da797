#pragma once

#include "home/HomeGame.h"

// The log-in bonuses: what the server counts, what it gives, and how the player sees it.
namespace HomeLoginBonus {

// At each return to the home. The player doesn't wait for the server: what is due comes when it has answered.
Task<> BringUpToDate(HomeGame& home);
bool HasCalendar(); // of the daily one, which opens after some stages
// The player has rebuilt something on the island, for which a bonus may begin.
Task<> FollowProgress(HomeGame& home);

Task<> OnPutLoginBonusAct_Enter(HomeGame& home);
Task<> OnGetLoginBonusActivate_Enter(HomeGame& home);
Task<> OnGetLoginBonusApiRequest_Enter(HomeGame& home);
Task<> OnShowDialogComebackLoginBonus_Enter(HomeGame& home);
Task<> OnShowDialogBeginnerLoginBonus_Enter(HomeGame& home);
Task<> OnShowDialogBeginnerLoginBonusAgain_Enter(HomeGame& home);
Task<> OnShowDialogIndividualLoginBonus_Enter(HomeGame& home);
Task<> OnShowDialogPeriodLimitedLoginBonus_Enter(HomeGame& home);
Task<> OnShowDialogLoginBonus_Enter(HomeGame& home);
Task<> OnOptionDailyLoginBonus_Enter(HomeGame& home);

} // namespace HomeLoginBonus
