#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace AppServer {

// The operations of the game server. Their numbers are fixed.
ENUM(API, int32_t, GetCompetitionEatingPuzzleStart = 0, GetCompetitionEatingRanking, GetCompetitionRacePuzzleStart,
     GetCompetitionRaceRanking, GetCompetitionPuzzleStart, GetCompetitionRanking, GetCompetitionRankingReward,
     GetConfiscateList, GetFriendInvitation, GetFriendRequestsFromMe, GetFriendRequestsToMe, GetFriends,
     GetGamedataBackup, GetGamedataRecover, GetGamedataVerify, GetLoginBonuses, GetLoginBonusesBeginnerProgress,
     GetLoginBonusesIndividual, GetLoginBonusesIndividualList, GetMaintenanceCheck, GetMasterQuestPuzzleStart,
     GetMasterRanking, GetMigrateLinked, GetUserByBackupCode, GetUserByLinkedID, GetPaymentSubscription,
     GetPaymentUserExist, GetPresents, GetPresentRestore, GetPromotionCodeExternalStock, GetRaidFriendsCandidates,
     GetRaidPuzzleStart, GetSchedules, GetSchedulesAnnounce, GetSearchEventStatus, GetActivity, GetMewkin,
     GetUsersDetail, GetIsland, GetRandomUsers, GetUsersSearch, GetVersionCheck, GetVisitor, GetWordsCheck,
     PostAgreementCollectDataRefuse, PostCompetitionEatingPuzzleFinish, PostCompetitionEatingRankingMatching,
     PostCompetitionRacePuzzleFinish, PostCompetitionRaceRankingMatching, PostCompetitionPuzzleFinish,
     PostCompetitionRankingMatching, PostFriendInvitationAccept, PostFriendRequestsFromMeSendMulti,
     PostFriendRequestsFromMeSend, PostGamedataTransactionFinish, PostGamedataTransactionStart, PostLogin,
     PostMasterQuestPuzzleFinish, PostMasterRankingMatching, PostMigrateBackupCode = 60, PostMigrateQuickStart,
     PostMigrateRestoreFinishByBackupCode, PostMigrateRestoreStartByBackupCode, PostMigrateRestoreFinishByLinkedID,
     PostMigrateRestoreStartByLinkedID, PostPaymentReceiptAck, PostPaymentVerifyReceipt, PostPaymentVerifyTransaction,
     PostPresentsAck, PostPromotionCodeExternalAllocation, PostPromotionCodeUse, PostRaidHeart, PostRaidPuzzleDoubleUp,
     PostRaidPuzzleFinish, PostRaidStatus, PostRaidTeamEdit, PostSearchEventDig, PostUsersProfiles,
     PostVersionUpdateConvert, PutActionLog, PutCompetitionEatingRankingMatchingPartner,
     PutCompetitionRaceRankingFinish, PutDebugCompetitionReset, PutDebugSearchEventReset, PutFriendInvitationComplete,
     PutFriendRequestsFromMeCancel, PutFriendRequestsToMeAccept, PutFriendRequestsToMeRefuse, PutFriendsGoodSendAll,
     SendGood, PutFriendsCancel, PutGamedataBackup, PutGamedataTransactionBackup, PutLoginAck, PutLoginBonusesAck,
     PutLoginBonusesActivate, PutActivity, PutMewkin, PutMeCountry, PutCurrency, MeAllDelete, PutDictionaryCount,
     PutExtraItem, PutHonorReward, PutMeIdfa, PutIsland, PutLevel, PutMasterRankingRibbon, PutMeRirePower, PutPlayTime,
     PutMeProfile, PutMigrateAppleRefreshToken, PutCancelMigrateLinkedID, PutRegisterMigrateLinkedID,
     PutPresentRestoreAck, PutSearchEventStatus, PutVoteSingle);

} // namespace AppServer
