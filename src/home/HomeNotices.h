#pragma once

#include "home/HomeGame.h"

// News about the game itself, and the dialogs that explain why the player must return to the title.
namespace HomeNotices {

// Decides whether the news open by themselves during this visit to the home.
void DecideNotice();

Task<> OnNotice_Enter(HomeGame& home);
Task<> OnShowAppUpdate_Enter(HomeGame& home);
Task<> OnMaintenanceGoToTitle_Enter(HomeGame& home);
Task<> OnResourceNeedUpdateGoToTitle_Enter(HomeGame& home);
Task<> OnNeedUpdateGoToTitle_Enter(HomeGame& home);
Task<> OnShowReviewOfferPopup_Enter(HomeGame& home);

} // namespace HomeNotices
