#pragma once

#include "home/HomeGame.h"

// Screens that wait to be shown. Any code may set a request; HomeEntry handles it when its turn comes:
//     HomeGame::Instance()->Requests->m_PossibleNewStageId = stage->displayid;
class HomeRequests : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    int32_t m_PossibleNewStageId = -1; // the number of the newest main stage that has just opened; -1 for none

    // Events that start for the player, and results of events that have ended
    bool m_PowerUpStartPopupRequest = false, m_PowerUpEndPopupRequest = false;
    bool m_SpRankingStartPopupRequest = false, m_SpRankingResultPopupRequest = false;
    bool MasterRankingStartPopupRequest = false, MasterRankingResultPopupRequest = false;
    bool IsStartEatingContest = false, EatingContestResultPopupRequest = false;
    bool m_GrunbelRaceStartPopupRequest = false, GrunbelRaceResultPopupRequest = false;
    bool LogTrialStartPopupRequest = false;
    bool SeasonPassESStartPopupRequest = false, SeasonPassESResultPopupRequest = false;
    bool SeasonPassNSStartPopupRequest = false, SeasonPassNSResultPopupRequest = false;
    bool BingoStartPopupRequest = false, BingoResultPopupRequest = false;
    bool CoopMonsterBattleESStartPopupRequest = false, CoopMonsterBattleESResultPopupRequest = false;
    bool CoopMonsterBattleNSStartPopupRequest = false, CoopMonsterBattleNSResultPopupRequest = false;
    bool SearchEventStartPopupRequest = false, SearchEventResultPopupRequest = false;
    bool FashionFortuneStartPopupRequest = false, FashionFortuneResultPopupRequest = false;
    bool BeginnerEventStartPopupRequest = false;
    // By schedule id
    List<Text> CollaboCodeStartPopupRequest = List<Text>::Empty(), CollaboCodeClearPopupRequest = List<Text>::Empty();

    bool LacksBackup = false;                          // the server has no backup of the game
    List<Text> SuggestedFriends = List<Text>::Empty(); // the ids of players whom the player could ask
    Dict<int32_t, int32_t> m_LostItems = Dict<int32_t, int32_t>::Empty(); // by item id: how many have expired
    bool OpensAchievements = false;          // the missions dialog opens on its achievements next time
    int32_t NextMewkinSelectProgressId = -1; // the step before which the player chooses the next cat to help
    bool ShowsHeroinesHome = false;          // the island editor teaches about the heroine's home next time
    bool ExplainsJewelBox = false;           // the jewel box opens with its help next time
    int32_t ShopPage = 0;                    // the page on which the jewel store opens next time
    bool m_HasRefusedDownload = false;       // the player has refused the full download, or it has failed
    Text Option_SelectLoginBonusID;          // the log-in bonus that the player wants to see
    bool m_IsOverflowStartUpTime = false;    // the game has run for a day and must restart
};
