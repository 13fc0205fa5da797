#pragma once

#include "home/HomeGame.h"

// The seasons of the master quest. It opens for whoever has won the last stage that the server has; a ranking belongs
// to each season.
namespace HomeMasterQuest {

// Begins a new season where it is due, and asks for the dialog with which a ranking begins, if it may, or ends.
void FollowSeason(HomeGame& home, bool isCheckShowPop);
// The play buttons too; with their stage, if that may have changed.
void UpdateMasterQuestData(HomeGame& home, bool isUpdateButton, bool isCheckShowPop);

// States
Task<> OnShowDialogBeginMasterRanking_Enter(HomeGame& home);
Task<> OnShowMasterRankingPop_Enter(HomeGame& home);       // what the player has won, too, once it is over
Task<> OnShowMasterRankingResultPop_Enter(HomeGame& home); // the same by itself

} // namespace HomeMasterQuest
