#pragma once

#include "core/containers/BigBitFlag.h"
#include "core/containers/BitFlag.h"
#include "design/events/UserActivityManifest.h"
#include "engine/async/Callback.h"
#include "save/SaveSection.h"
#include "save/player/SavedFriend.h"

namespace ABTestManager {
enum class Kind : int32_t;
enum class Group : int32_t;
enum class PuzzleTutorialSkipState : int32_t;
struct GroupInfo;
} // namespace ABTestManager
namespace Define::Common {
enum class DownloadResourceMode : int32_t;
}
namespace Define::DeepLink {
enum class DeepLinkTransition : int32_t;
}

struct Stage;
namespace tavro_App_API {
struct LoginBonusResponse;
}

namespace Data::User {

// The player's account and progress. Nothing here saves; callers save the section.
//
// Times are Unix seconds of the server's clock unless they are dates. Stages are known by their ids.
class Player : public SaveSection {
public:
    class MasterQuestData;                     // PlayerMasterQuestData.h
    struct MasterRankingMatchingUser;          // there too
    struct PostMasterQuestPuzzleFinishRequest; // there too

    struct GDPRAgreeInfo {
        Text mCategory = "";  // "ad" is advertising
        int32_t mVersion = 0; // of the text that the player has agreed to
        bool mAgree = false;
        DESCRIBED(GDPRAgreeInfo);
    };
    struct LoginBonusDailyDispData {
        int32_t ItemID = 0;
        int32_t ItemNum = 0;
        DESCRIBED(LoginBonusDailyDispData);
    };
    struct LoginBonusIndividual {
        int32_t ActiveID = 0;
        DESCRIBED(LoginBonusIndividual);
    };
    // Reports or stories of the island's menu.
    struct IslandMenuSaveData {
        int32_t LastClearReportMasterId = -1;                     // the last one shown, or none
        List<int32_t> UnConfirmedIdList = List<int32_t>::Empty(); // reached, but not looked at yet
        void AfterRead();
        DESCRIBED(IslandMenuSaveData);
    };
    // The player's group in a test. It holds from ValidAt until before InvalidAt.
    struct ABTestInfo {
        ABTestManager::Group Group{};
        int64_t ValidAt = 0;
        int64_t InvalidAt = 0;
        List<Text> Params;
        DESCRIBED(ABTestInfo);
    };
    struct DeepLinkRewardItem {
        int32_t ID = 0; // of the item
        int32_t Num = 0;
        DESCRIBED(DeepLinkRewardItem);
    };
    struct DeepLinkRewardData {
        List<DeepLinkRewardItem> Item;
        DESCRIBED(DeepLinkRewardData);
    };
    // Something that a link from outside has asked the player to reach.
    struct DeepLinkTargetData {
        List<DeepLinkRewardItem> Item;
        Text ClearWebViewURL; // a page to open then
        int64_t DeadlineTime = 0;
        int32_t Condition = 0; // a Define::DeepLink::DeepLinkCondition
        Text Parameter;
        Text Path; // tells which rewards the player had already
        DESCRIBED(DeepLinkTargetData);
    };
    // Items that the server takes away.
    struct ConfiscateInfo {
        struct ConfiscateItemInfo {
            int32_t ItemId = 0;
            int32_t ItemNum = 0;
            DESCRIBED(ConfiscateItemInfo);
        };

        bool IsConfiscated = false; // done
        bool IsAbsolute = false;
        List<ConfiscateItemInfo> ConfiscateItemList;
        DESCRIBED(ConfiscateInfo);
    };
    struct EventAnnounceNotice {
        int64_t EndTime = 0;
        bool IsNeedNotice = false; // not shown yet
        DESCRIBED(EventAnnounceNotice);
    };

    Player();
    void BeginNow(); // by the clock of this moment

    // --- Account

    Text Uuid; // of the installation
    Text FriendCode = "";
    Text SupportID = "";
    Text AppName = ""; // sent with the log-in
    Text UserName = "Player";
    int32_t Country = -1;               // its place in the table of countries; 0 is Japan, -1 none
    int32_t Language = -1;              // a LANGUAGE, or -1 for no choice
    int64_t StartTime;                  // when the player began
    int32_t mTermsOfServiceVersion = 0; // accepted
    Dict<Text, GDPRAgreeInfo> mGDPRAgreeDict = Dict<Text, GDPRAgreeInfo>::Empty(); // by category

    // The transfer of the account to another device.
    Text MigratePassCode = "";
    Text MigrateOperation = ""; // the system that it left
    bool MigrateWatchedVipNote = false;
    int64_t LeadBackupPrevTime = 0; // when the player was last reminded of backups

    Text CountryCode() const; // empty when there is none
    bool CountryIsJapanese() const { return Country == 0; }
    bool IsReviewServer() const; // the account is one of those who review the game for a store

    bool IsGDPRAgree(const Text& _category) const;
    void ClearGDPRAgree(const Text& _category);

    // --- Flags

    BigBitFlag TutorialFlag; // by Define::TutorialFlag::Id
    BigBitFlag OtherFlag;    // by Define::OtherFlag::Id
    BigBitFlag PuzzlePieceTutorialFlag;
    BigBitFlag IslandTutorialFlag;
    BitFlag RenounceFlag; // masks of Define::RenounceFlag::Id

    // --- Stages

    int32_t mCurrentCityID = 1;
    int32_t mCurrentStageID;         // the next to play
    int32_t mLastStageID = 0;        // the last one opened
    int32_t mLatestClearStageID = 0; // the furthest main stage cleared, 0 for none
    int32_t mLastPlayCityID = 0;
    int32_t mMaxStageDisplayID = 0; // the highest number open to the player
    int32_t mTotalPlayNum = 0;
    int32_t mStatsPlayCnt = 0; // since the statistics were last reset, like the losses
    int32_t mLosePlayCnt = 0;
    int32_t mDayStatsPlayCnt = 0;
    int32_t mUntilReviewStageNum = 0; // until the player is asked for a review
    int32_t mUsePartnerID = 20001;

    // Each tells its new value, if it is one.
    void SetCurrentCityID(int32_t value) { Change(mCurrentCityID, value, OnChangedCity); }
    void SetCurrentStageID(int32_t value) { Change(mCurrentStageID, value, OnChangedStage); }
    void SetUsePartnerID(int32_t value) { Change(mUsePartnerID, value, OnChangedPartner); }
    Callback<int32_t> OnChangedCity, OnChangedStage, OnChangedPartner;

    // The current stage by its place in the current city, and by its number in city 1. Numbers without a stage change
    // nothing.
    int32_t CurrentStageOrderID() const;
    void SetCurrentStageOrderID(int32_t value);
    int32_t CurrentStageDisplayID() const;
    void SetCurrentStageDisplayID(int32_t value);

    // After a win. True when the city has no further stage, and in the master quest, which always goes on.
    bool SetNextStage();
    Shared<Stage> GetNextStageData() const; // none after the last one
    bool IsCityFinalStage(int32_t _orderid) const;
    int32_t GetLatestNextChallengeStageID() const; // 0 or less when there is none
    void RecalLatestClearStageID();                // from the results of the stages

    Shared<MasterQuestData> MasterQuestSaveData;
    int32_t mLastMasterQuestStageID = 0;

    bool IsMasterQuestActive() const;
    int32_t GetMasterQuestStageId() const; // 0 when there is none, like the next one
    int32_t GetNextMasterQuestStageId() const;
    int32_t CurrentMasterQuestID() const;
    int32_t CurrentMasterQuestDisplayID() const { return CurrentMasterQuestID() + 1; }
    int32_t GetMaterQuestCurrentID() const; // 0 until the player has seen how the master quest begins

    // --- Island

    int32_t mIslandReleaseVer = 0;
    Shared<IslandMenuSaveData> IslandMenuData, IslandMenuMemoryStoryData;
    List<int32_t> mIntroducedFieldList = List<int32_t>::Empty(); // backgrounds of boards that have been presented

    // --- Friends

    int32_t mGoodSignNum = 0;                                                    // likes
    Dict<Text, int64_t> mSendPresentLastTimeDict = Dict<Text, int64_t>::Empty(); // by friend
    List<RecommendedFriend> RecommendedFriendList = List<RecommendedFriend>::Empty();
    DateTime LastGetVisitor;                      // when the visitors of the island were last fetched
    int64_t NextRecommendedFriendConnectTime = 0; // no new list is fetched until then
    int64_t AutoFriendRequestPrevTime = 0;
    DateTime LastPutMeLevel;               // when the server last learned the player's level
    bool HonorRewardApiRequestFlg = false; // some wait to be told to the server

    Text InviteCode = "";            // the player's own
    bool InviteTabFirstTime = false; // opened once
    int64_t LeadInviteFriendsPrevTime = 0;
    bool GotInvitedReward = false;
    Text InviteFriendCode = ""; // of the friend who has invited the player
    bool InviteFriendRequestSend = false;
    bool InviteAchievementSend = false;

    // Friends see what the player does. It is uploaded when the type changes, or after ten minutes:
    //     if (player->IsSendUserActivity(type, now)) {
    //         for (const TYPE done : {TYPE::LOGIN, type}) player->SetUserActivity(done, now);
    //         data->SavePlayerData();
    //         Upload(player->GetMyActivityJson());
    //     }
    int64_t mUserActivityLoginTime = 0;
    int64_t mUserActivityQuestTime = 0;
    int32_t mUserActivityQuestType = 0; // a UserActivityManifest::TYPE
    bool IsSendUserActivity(UserActivityManifest::TYPE type, int64_t time) const;
    void SetUserActivity(UserActivityManifest::TYPE type, int64_t time);
    Text GetMyActivityJson() const;

    // --- Downloads

    Define::Common::DownloadResourceMode DLResMode{};
    bool CatalogChanged = false; // since the last check
    int32_t AssetBundleVersion = 0;
    bool CanOfflineMode = false; // withdrawn by the first save of a new version

    // --- Log-ins, notices, tests and links

    int64_t LatestLoginTime = 0;
    int64_t LatestWelcomeBackTime = 0;
    int64_t LastBeforeWelcomeBackLoginTime = 0;
    int64_t InterruptIntervalTime = 0; // the bonus for coming back pauses until then
    List<LoginBonusDailyDispData> LoginBonusDailyDispDataList = List<LoginBonusDailyDispData>::Empty(); // one a day
    List<LoginBonusIndividual> LoginBonusIndividualList = List<LoginBonusIndividual>::Empty();
    // Those that the server is being told of: the player gets them as soon as it knows.
    Shared<tavro_App_API::LoginBonusResponse> LoginBonusInDoubt;

    // Takes over the days of the server's answer, and brings them into their order there.
    void ClearLoginBonusDailyDispData(tavro_App_API::LoginBonusResponse& res);
    bool LoginBonusIndividualListCheck(int32_t id) const;
    void LoginBonusIndividualListAdd(int32_t id);
    void LoginBonusIndividualListSub(const List<int32_t>& list); // drops all others

    int64_t LastIgnoreReadNoticeTimeStamp; // older notices count as read
    bool IsShowAdPresentNotice = true;
    int32_t JemBoxFullLastAppealTime = 0;
    Dict<Text, EventAnnounceNotice> EventAnnounceNoticeDict = Dict<Text, EventAnnounceNotice>::Empty(); // by schedule
    Dict<Text, ConfiscateInfo> ConfiscateDict = Dict<Text, ConfiscateInfo>::Empty(); // by the server's id

    Dict<ABTestManager::Kind, Shared<ABTestInfo>> ABTestInfoDic =
        Dict<ABTestManager::Kind, Shared<ABTestInfo>>::Empty();
    ABTestManager::PuzzleTutorialSkipState mPuzzleTutorialSkipState{};

    void UpdateABTestInfoDic(ABTestManager::Kind kind, const ABTestManager::GroupInfo& groupInfo);
    bool IsValidABTest(ABTestManager::Kind kind) const;
    Shared<ABTestInfo> GetABTest(ABTestManager::Kind kind) const { return ABTestInfoDic.Get(kind); }
    void RemoveABTest(ABTestManager::Kind kind) { ABTestInfoDic.Remove(kind); }
    void RemoveABTestAll(); // of the kinds that this version knows

    List<DeepLinkTargetData> DeepLinkTargetDataList = List<DeepLinkTargetData>::Empty();
    // Whose rewards the player has.
    List<Text> DeepLinkReceivedTitleRewardPathList = List<Text>::Empty();
    List<Text> DeepLinkReceivedClearRewardPathList = List<Text>::Empty();

    // --- Read by nobody, but kept

    int32_t mMaxCityID = 3, mMaxCityIDNight = 3, mMaxCamCityID = 0, mMaxCamCityIDNight = 0;
    int32_t mLatestNightClearStageID = 0, mLastPlayNightStageID = 0;
    Text mRecommendPhotographID;
    int32_t mCurrentStarTrunkIndex = 0, mCurrentRocketStarTrunkIndex = 0, mSlotFrameRarity = 0;
    int64_t mGoodSignNextSendableTime = 0, mSendBoastLastTime = 0;
    List<Text> mGoodSignToFriendList = List<Text>::Empty();
    List<LoginBonusDailyDispData> LoginBonusDailyDispTodayDataList;
    int32_t LoginBonusDailyToday = 0;

    // --- Of this run, not stored

    bool CanVeiryResourceInInit = false;
    bool AutoTitleResCheck = false;
    int64_t LatestStartUpTime = 0;
    bool HasShowNoticePopup = false;
    bool IsShowWarning = true; // before a stage
    bool AlreadyShowGuidanceMigrateIdPopup = false;
    int32_t LastSelectStageOrderID = 0;
    int32_t EnterPuzzleStageOrderID = 0;
    // The screen that a link from outside asks for, and the event.
    Define::DeepLink::DeepLinkTransition DeepLinkTransitionTarget{};
    int32_t DeepLinkTransitionParameter = 0;
    bool DeepLinkEventFlag = false;
    Text DeepLinkEventSid = "";

    void AfterRead();

protected:
    void BeforeSave() override;
    void AfterLoad() override;

private:
    static void Change(int32_t& field, int32_t value, const Callback<int32_t>& changed);

    DESCRIBED(Player);
};

} // namespace Data::User
