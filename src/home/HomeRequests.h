#pragma once

#include "home/HomeGame.h"

// What waits to be shown. Anybody may ask for it, and HomeEntry comes to it when it is its turn.
//     HomeGame::Instance()->Requests->m_PossibleNewStageId = stage->displayid;
class HomeRequests : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    int32_t m_PossibleNewStageId = -1; // the number of a main stage that has just opened

    // Events that begin for the player, and results of those that have ended.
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
    // By the ids of their schedules.
    List<Text> CollaboCodeStartPopupRequest = List<Text>::Empty(), CollaboCodeClearPopupRequest = List<Text>::Empty();

    bool LacksBackup = false;                                             // nothing would bring the game back
    List<Text> SuggestedFriends = List<Text>::Empty();                    // whom the player could ask
    Dict<int32_t, int32_t> m_LostItems = Dict<int32_t, int32_t>::Empty(); // by item: how many were not used in time
    bool OpensAchievements = false;                                       // with the next look at what there is to do
    int32_t NextMewkinSelectProgressId = -1; // the step with which the player may begin to help somebody else
    bool ShowsHeroinesHome = false;          // when the island's editor opens the next time
    bool ExplainsJewelBox = false;           // when it opens the next time
    int32_t ShopPage = 0;                    // on which the jewel store opens the next time
    bool m_HasRefusedDownload = false;       // of what the game lacks, or it has failed
    Text Option_SelectLoginBonusID;          // at which the player wants to look
    bool m_IsOverflowStartUpTime = false;    // the game has run for a day, and starts afresh
};
