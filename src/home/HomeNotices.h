#pragma once

#include "home/HomeGame.h"

// What the game has to tell the player about itself: news, and why it must go back to the title.
namespace HomeNotices {

// Whether the board of news opens at this return to the home.
void DecideNotice();

Task<> OnNotice_Enter(HomeGame& home);
Task<> OnShowAppUpdate_Enter(HomeGame& home);
Task<> OnMaintenanceGoToTitle_Enter(HomeGame& home);
Task<> OnResourceNeedUpdateGoToTitle_Enter(HomeGame& home);
Task<> OnNeedUpdateGoToTitle_Enter(HomeGame& home);
Task<> OnShowReviewOfferPopup_Enter(HomeGame& home);

} // namespace HomeNotices
