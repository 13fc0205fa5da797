/*
 * Lists what is stored of the player, and puts the data in order at each step of a save's life.
 * The constructor prepares a new player; AfterRead fills in the parts that a save lacks and adapts
 * older ones; AfterLoad and BeforeSave handle assets and the offline mode. The steps for older
 * saves compare the version that was stored with the data, so they depend on that number not being
 * raised before they run.
 */
#include "save/player/Player.h"

#include "assets/AddressablePseudo.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "design/events/ABTestManager.h"
#include "design/puzzle/StageIDHelper.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/player/PlayerMasterQuestData.h"
#include "server/records/LoginBonusRecords.h"

namespace Data::User {
namespace {

using Flag = Define::OtherFlag::Id;

constexpr int32_t RenounceSaveId = 3; // the id of these flags on the server

// The last versions before a change of the save.
constexpr int32_t LastWithOldLanguages = 1039, LastBefore2000 = 1999, LastBefore2120 = 2119, LastWithOldWordings = 2209;

} // namespace

DESCRIBE(Player::GDPRAgreeInfo, FIELD(mCategory), FIELD(mVersion), FIELD(mAgree));
DESCRIBE(Player::LoginBonusDailyDispData, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(Player::LoginBonusIndividual, FIELD(ActiveID));
DESCRIBE(Player::IslandMenuSaveData, FIELD(LastClearReportMasterId), FIELD(UnConfirmedIdList));
DESCRIBE(Player::ABTestInfo, FIELD(Group), FIELD(ValidAt, Anytime), FIELD(InvalidAt, Anytime), FIELD(Params));
DESCRIBE(Player::DeepLinkRewardItem, FIELD(ID), FIELD(Num));
DESCRIBE(Player::DeepLinkRewardData, FIELD(Item));
DESCRIBE(Player::DeepLinkTargetData, FIELD(Item), FIELD(ClearWebViewURL), FIELD(DeadlineTime, Anytime),
         FIELD(Condition), FIELD(Parameter), FIELD(Path));
DESCRIBE(Player::ConfiscateInfo::ConfiscateItemInfo, FIELD(ItemId), FIELD(ItemNum));
DESCRIBE(Player::ConfiscateInfo, FIELD(IsConfiscated), FIELD(IsAbsolute), FIELD(ConfiscateItemList));
DESCRIBE(Player::EventAnnounceNotice, FIELD(EndTime, Anytime), FIELD(IsNeedNotice));

// Only the fields listed here are stored, so a new one that must survive a restart needs an entry.
// FIELD_AS gives a key that differs from the member's name; changing a key would cut off the
// values in existing saves. Past stands with times of things that have happened, Anytime with
// those that may still lie ahead, such as deadlines.
DESCRIBE(Player, FIELD(MigratePassCode), FIELD(MigrateOperation), FIELD(MigrateWatchedVipNote), FIELD(DLResMode),
         FIELD(CatalogChanged), FIELD(LastIgnoreReadNoticeTimeStamp, Past), FIELD(LatestWelcomeBackTime, Past),
         FIELD(LatestLoginTime, Past), FIELD(LastBeforeWelcomeBackLoginTime, Past), FIELD(version),
         FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag), FIELD(Uuid), FIELD(FriendCode), FIELD(SupportID),
         FIELD(AppName), FIELD(mMaxCityID), FIELD(mMaxCityIDNight), FIELD(mMaxCamCityID), FIELD(mMaxCamCityIDNight),
         FIELD(mMaxStageDisplayID), FIELD(mIslandReleaseVer), FIELD(mTermsOfServiceVersion), FIELD(UserName),
         FIELD(Country), FIELD(Language), FIELD(LastPutMeLevel, Past), FIELD(LastGetVisitor, Past),
         FIELD(HonorRewardApiRequestFlg), FIELD(StartTime, Past), FIELD(TutorialFlag), FIELD(OtherFlag),
         FIELD(PuzzlePieceTutorialFlag), FIELD(IslandTutorialFlag), FIELD(RenounceFlag), FIELD(mCurrentCityID),
         FIELD(mCurrentStageID), FIELD(mLastStageID), FIELD(mLatestClearStageID), FIELD(mLatestNightClearStageID),
         FIELD(mLastPlayNightStageID), FIELD(mLastPlayCityID), FIELD(mLastMasterQuestStageID), FIELD(mTotalPlayNum),
         FIELD(mUsePartnerID), FIELD(mRecommendPhotographID), FIELD(mCurrentStarTrunkIndex),
         FIELD(mCurrentRocketStarTrunkIndex), FIELD(LeadBackupPrevTime, Past), FIELD(AutoFriendRequestPrevTime, Past),
         FIELD(mStatsPlayCnt), FIELD(mLosePlayCnt), FIELD(mDayStatsPlayCnt), FIELD(mGoodSignNum),
         FIELD(mGoodSignNextSendableTime, Anytime), FIELD(mGoodSignToFriendList), FIELD(mSendPresentLastTimeDict, Past),
         FIELD(mSendBoastLastTime, Past), FIELD(RecommendedFriendList),
         FIELD(NextRecommendedFriendConnectTime, Anytime), FIELD(mSlotFrameRarity), FIELD(AssetBundleVersion),
         FIELD(CanOfflineMode), FIELD(mGDPRAgreeDict), FIELD(MasterQuestSaveData), FIELD(LoginBonusDailyDispDataList),
         FIELD_AS(LoginBonusDailyDispTodayDataList, "LoginBonusDailyDispTodayData"), FIELD(LoginBonusDailyToday),
         FIELD(LoginBonusInDoubt, Anytime), FIELD(InterruptIntervalTime, Anytime), FIELD(LoginBonusIndividualList),
         FIELD(IslandMenuData), FIELD_AS(IslandMenuMemoryStoryData, "MemoryStory"), FIELD(ABTestInfoDic),
         FIELD(mPuzzleTutorialSkipState), FIELD(mUntilReviewStageNum), FIELD(DeepLinkReceivedTitleRewardPathList),
         FIELD(DeepLinkReceivedClearRewardPathList), FIELD(DeepLinkTargetDataList),
         FIELD_AS(mIntroducedFieldList, "IntroducedFieldList"), FIELD(InviteCode), FIELD(InviteTabFirstTime),
         FIELD(LeadInviteFriendsPrevTime, Past), FIELD(GotInvitedReward), FIELD(InviteFriendCode),
         FIELD(InviteFriendRequestSend), FIELD(InviteAchievementSend), FIELD(IsShowAdPresentNotice),
         FIELD(ConfiscateDict), FIELD(mUserActivityLoginTime, Past), FIELD(mUserActivityQuestTime, Past),
         FIELD(mUserActivityQuestType), FIELD(JemBoxFullLastAppealTime, Past), FIELD(EventAnnounceNoticeDict));

// The first stage is looked up by position 1 in city 1, which agrees with the initial
// mCurrentCityID.
Player::Player()
    : Uuid(ZUNBridge::getInstallationUUID()),
      RenounceFlag(RenounceSaveId),
      mCurrentStageID(StageIDHelper::OrderIDToStageID(1, 1)) {
    // Needed here because StartTime and LastIgnoreReadNoticeTimeStamp have no initial value in the
    // class.
    BeginNow();
    OtherFlag.On(Flag::CHANGE_PROFILE_FIRST);
    // These pointers start as null, but methods such as CurrentMasterQuestID use
    // MasterQuestSaveData without a check.
    MakeMissing(MasterQuestSaveData, IslandMenuData, IslandMenuMemoryStoryData);
}

void Player::BeginNow() {
    StartTime = DateTimeUtil::NowSeconds();
    // News from the last day before the start still count as unread. With a start at 1000000 the
    // limit is 913600. StartTime must be set first, since the limit is derived from it.
    LastIgnoreReadNoticeTimeStamp = StartTime - Define::Common::DAY_TO_SECOND;
}

// A save may have no such list; this gives it one, as AfterRead of the player does for its own
// containers.
void Player::IslandMenuSaveData::AfterRead() { MakeMissing(UnConfirmedIdList); }

void Player::AfterRead() {
    // Comes before the rest of the game uses the data, as older saves don't have all of these
    // parts. A container that is added to the stored fields later belongs in this list too.
    MakeMissing(mGDPRAgreeDict, MasterQuestSaveData, LoginBonusDailyDispDataList, LoginBonusIndividualList,
                IslandMenuData, IslandMenuMemoryStoryData, ABTestInfoDic, DeepLinkReceivedClearRewardPathList,
                DeepLinkReceivedTitleRewardPathList, DeepLinkTargetDataList, mIntroducedFieldList,
                mSendPresentLastTimeDict, ConfiscateDict, RecommendedFriendList, EventAnnounceNoticeDict);
    // 0 means that no last stage was stored. The current stage takes its place, so that there is a
    // stage to go back to.
    if (mLastStageID == 0) mLastStageID = mCurrentStageID;

    // Drops a language stored by version 1039 or lower, which leaves the player as one who has not
    // chosen yet.
    if (version <= LastWithOldLanguages) Language = -1;
    // The flags are stored, so they still tell where the player came from once the save has a
    // newer version. A save of version 1500 gets both flags, one of 2050 only the second, and one
    // of 2120 neither.
    if (version <= LastBefore2000) OtherFlag.On(Flag::BeforeV2000User);
    if (version <= LastBefore2120) OtherFlag.On(Flag::BeforeV2120);
}

void Player::AfterLoad() {
    // Goes by the version of the save, not of the program: 2209 still deletes the assets, 2210
    // doesn't.
    if (version <= LastWithOldWordings) AddressablePseudo::Instance()->DeleteSpecifiedAssetsFor2210();
}

void Player::BeforeSave() {
    // Works only while version still holds the number of the previous save. If it were raised to
    // Ver before this call, the test would fail and the offline mode would stay on after an
    // update.
    if (version < Define::Common::Ver) CanOfflineMode = false;
}

} // namespace Data::User
