#pragma once

#include "home/HomeGame.h"

// The log-in bonuses: what the server counts, what it gives, and how the player sees it.
namespace HomeLoginBonus {

// At each return to the home. The player doesn't wait for the server: what is due comes when it has answered.
Task<> BringUpToDate(HomeGame& home);
bool HasCalendar(); // of the daily one, which opens after some stages
// What the next day of the one for beginners brings, or of the one that follows it; 0 when it isn't running.
int32_t NextBeginnerItem(bool isSecond);
// The player has rebuilt something on the island, for which a bonus may begin.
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
bool HasChoice(); // of several that the player can look at
Task<> OnOptionDailyLoginBonus_Enter(HomeGame& home);
Task<> OnOptionSelectLoginBonus_Enter(HomeGame& home);
Task<> OnOptionIndividualLoginBonus_Enter(HomeGame& home);

} // namespace HomeLoginBonus
