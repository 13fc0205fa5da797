#pragma once

#include "home/HomeGame.h"

// The seasons of the master quest, each with a ranking. It opens for players who have won the last main stage that the
// server offers.
namespace HomeMasterQuest {

// Starts a new season if it is due. With isCheckShowPop it also requests the dialog with which the ranking starts or
// ends.
void FollowSeason(HomeGame& home, bool isCheckShowPop);
// Calls FollowSeason, and updates the play buttons. With isUpdateButton it also loads their stage again.
void UpdateMasterQuestData(HomeGame& home, bool isUpdateButton, bool isCheckShowPop);

// --- States
Task<> OnShowDialogBeginMasterRanking_Enter(HomeGame& home);
// Shows the ranking, and the player's reward when it is over. Opened by its button.
Task<> OnShowMasterRankingPop_Enter(HomeGame& home);
Task<> OnShowMasterRankingResultPop_Enter(HomeGame& home); // shows the same screen, but opens by itself

} // namespace HomeMasterQuest
