/*
 * Numbers the player's flags from 1 to 71. The values are positions of bits, not masks as in
 * LocalSettingFlag: OpenNightMode is 5 and means bit 5, so it has to be shifted before it is
 * combined with others. The numbers go beyond 63, so the flags do not fit into a single 64-bit
 * word.
 */
#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The player's general flags, by bit number.
namespace Define::OtherFlag {

// Most values follow from the position in the list, so a new name belongs at the end; one inserted
// earlier would shift the bits of all names up to the next explicit number. The explicit 19 leaves
// 18 without a name.
ENUM(Id, int32_t, PlayedFirstPuzzle = 1, WatchedGuideStagePlayPopup_Play, GDPR_Analysis, GDPR_Advertisement,
     OpenNightMode, OpenPhotoMode, FirstLogined, OpenEvent, CHANGE_PROFILE_GENELAL, CHANGE_PROFILE_BESTSHOT,
     CHANGE_PROFILE_FIRST, FirstTitlePlayPushed, FirstResourceDownloaded, FirstReadPhonePermissionDialogPassed,
     OpenReviewPopup, VerifyDownloadResource, IsWatchedReviewPopup, OpenEvent_PowerUp = 19, FirstGDPR,
     CompleteDownloadResource, NormalNoticeMode, FirstStartUp, isFirstPlayed, OpenWeeklyRanking, OpenToDO, OpenFriend,
     OpenSelectStage, BeforeV2000User, FirstDLGiftRequest, ConvertV2000, Weekly_UploadSaveData,
     OpenEvent_StarCollection, OpenEvent_SpRanking, FirstResourceDownloadedAfterReloaded,
     FirstResourceDownloadingInTheBack, FirstResourceDownloadSelect, FirstTermsOfService, FirstGDPRCheck, FirstSplash,
     IsInitScheduleSetting, FirstResourceDownloadCoercion, OfflineAPIRequest, ForceDownloadAfterVersionUp,
     MirelAreaOpend, OpenEvent_SeasonPassES, OpenEvent_Bingo, FontDownloaded, FirstCharactorMake, EncountScorvane,
     InputName, EndFirstDressUpAvatar, EndFirstSelectDesign, OpenEvent_GrunbelRace, BeforeV2100User, OpenRirePower,
     InitializedRirePower, UnlockEatingContest, UnlockCoopMonsterBattleES, UnlockSearchEvent, BeforeV2120, ConvertV2120,
     PlayStartMasterQuestMemoryStory, PlayMemoryStoryFirstSinario, GetMasterQuestRankingFirstReward,
     UnlockBeginnerEvent, UnlockFashionFortune, OpenEvent_SeasonPassNS, UnlockCoopMonsterBattleNS, UnlockEmergencyQuest,
     UnlockLogTrial);

} // namespace Define::OtherFlag
