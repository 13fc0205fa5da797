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
// Times are Unix seconds of the server's clock unless they are dates. Stages are identified by their ids.
class Player : public SaveSection {
public:
    class MasterQuestData;                     // PlayerMasterQuestData.h
    struct MasterRankingMatchingUser;          // there too
    struct PostMasterQuestPuzzleFinishRequest; // also there

    struct GDPRAgreeInfo {
        Text mCategory = "";  // such as "ad" for advertising
        int32_t mVersion = 0; // the version of the text that the player has answered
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
    // The reports or stories in the island's menu.
    struct IslandMenuSaveData {
        int32_t LastClearReportMasterId = -1;                     // the last one shown; -1 for none
        List<int32_t> UnConfirmedIdList = List<int32_t>::Empty(); // unlocked, but not seen yet
        void AfterRead();
        DESCRIBED(IslandMenuSaveData);
    };
    // The player's group in an A/B test. It is valid from ValidAt until just before InvalidAt.
    struct ABTestInfo {
        ABTestManager::Group Group{};
        int64_t ValidAt = 0;
        int64_t InvalidAt = 0;
        List<Text> Params;
        DESCRIBED(ABTestInfo);
    };
    struct DeepLinkRewardItem {
        int32_t ID = 0; // the item's id
        int32_t Num = 0;
        DESCRIBED(DeepLinkRewardItem);
    };
    struct DeepLinkRewardData {
        List<DeepLinkRewardItem> Item;
        DESCRIBED(DeepLinkRewardData);
    };
    // A goal that a deep link has set for the player.
    struct DeepLinkTargetData {
        List<DeepLinkRewardItem> Item;
        Text ClearWebViewURL; // a page that opens when the goal is reached
        int64_t DeadlineTime = 0;
        int32_t Condition = 0; // a Define::DeepLink::DeepLinkCondition
        Text Parameter;
        Text Path; // identifies the goal in the list of received rewards
        DESCRIBED(DeepLinkTargetData);
    };
    // Items that the server wants to take away.
    struct ConfiscateInfo {
        struct ConfiscateItemInfo {
            int32_t ItemId = 0;
            int32_t ItemNum = 0;
            DESCRIBED(ConfiscateItemInfo);
        };

        bool IsConfiscated = false; // already taken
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
    void BeginNow(); // sets the start time to now

    // --- Account

    Text Uuid; // the id of the installation
    Text FriendCode = "";
    Text SupportID = "";
    Text AppName = ""; // sent at log-in
    Text UserName = "Player";
    int32_t Country = -1;               // an index in PlayerCountryDatas; 0 is Japan, -1 is unknown
    int32_t Language = -1;              // a LANGUAGE; -1 if the player has not chosen one
    int64_t StartTime;                  // when the player started the game for the first time
    int32_t mTermsOfServiceVersion = 0; // the accepted version
    Dict<Text, GDPRAgreeInfo> mGDPRAgreeDict = Dict<Text, GDPRAgreeInfo>::Empty(); // by category

    // The transfer of the account to another device.
    Text MigratePassCode = "";
    Text MigrateOperation = ""; // the operating system of the previous device
    bool MigrateWatchedVipNote = false;
    int64_t LeadBackupPrevTime = 0; // when the player was last reminded to make a backup

    Text CountryCode() const; // empty if it is unknown
    bool CountryIsJapanese() const { return Country == 0; }
    bool IsReviewServer() const; // true for accounts of people who review the game for a store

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
    int32_t mCurrentStageID;         // the next stage to play
    int32_t mLastStageID = 0;        // the last stage that was opened
    int32_t mLatestClearStageID = 0; // the furthest main stage that was won; 0 for none
    int32_t mLastPlayCityID = 0;
    int32_t mMaxStageDisplayID = 0; // the number of the last stage that the player can play
    int32_t mTotalPlayNum = 0;
    int32_t mStatsPlayCnt = 0; // since the statistics were last reset, like mLosePlayCnt
    int32_t mLosePlayCnt = 0;
    int32_t mDayStatsPlayCnt = 0;
    int32_t mUntilReviewStageNum = 0; // stages until the player is asked for a review
    int32_t mUsePartnerID = 20001;

    // These call the callback below if the value changes.
    void SetCurrentCityID(int32_t value) { Change(mCurrentCityID, value, OnChangedCity); }
    void SetCurrentStageID(int32_t value) { Change(mCurrentStageID, value, OnChangedStage); }
    void SetUsePartnerID(int32_t value) { Change(mUsePartnerID, value, OnChangedPartner); }
    Callback<int32_t> OnChangedCity, OnChangedStage, OnChangedPartner;

    // These get and set the current stage, by its position in the current city or by its number. Numbers without a
    // stage are ignored.
    int32_t CurrentStageOrderID() const;
    void SetCurrentStageOrderID(int32_t value);
    int32_t CurrentStageDisplayID() const;
    void SetCurrentStageDisplayID(int32_t value);

    // Moves on after a win. Returns true if the city has no further stage, and always in the master quest.
    bool SetNextStage();
    Shared<Stage> GetNextStageData() const; // null after the last one
    bool IsCityFinalStage(int32_t _orderid) const;
    int32_t GetLatestNextChallengeStageID() const; // 0 or less if there is none
    void RecalLatestClearStageID();                // updates mLatestClearStageID from the results of the stages

    Shared<MasterQuestData> MasterQuestSaveData;
    int32_t mLastMasterQuestStageID = 0;

    bool IsMasterQuestActive() const;
    int32_t GetMasterQuestStageId() const; // 0 for none, like the next one
    int32_t GetNextMasterQuestStageId() const;
    int32_t CurrentMasterQuestID() const;
    int32_t CurrentMasterQuestDisplayID() const { return CurrentMasterQuestID() + 1; }
    int32_t GetMaterQuestCurrentID() const; // 0 until the player has seen the start of the master quest

    // --- Island

    int32_t mIslandReleaseVer = 0;
    Shared<IslandMenuSaveData> IslandMenuData, IslandMenuMemoryStoryData;
    List<int32_t> mIntroducedFieldList = List<int32_t>::Empty(); // board backgrounds that were already presented

    // --- Friends

    int32_t mGoodSignNum = 0;                                                    // the number of likes
    Dict<Text, int64_t> mSendPresentLastTimeDict = Dict<Text, int64_t>::Empty(); // by friend id
    List<RecommendedFriend> RecommendedFriendList = List<RecommendedFriend>::Empty();
    DateTime LastGetVisitor;                      // when the island's visitors were last loaded
    int64_t NextRecommendedFriendConnectTime = 0; // the list isn't loaded again before this time
    int64_t AutoFriendRequestPrevTime = 0;
    DateTime LastPutMeLevel;               // when the player's level was last sent to the server
    bool HonorRewardApiRequestFlg = false; // new honours must be sent to the server

    Text InviteCode = "";            // the player's own code
    bool InviteTabFirstTime = false; // the player has opened the page
    int64_t LeadInviteFriendsPrevTime = 0;
    bool GotInvitedReward = false;
    Text InviteFriendCode = ""; // the friend who invited the player
    bool InviteFriendRequestSend = false;
    bool InviteAchievementSend = false;

    // What the player is doing, which friends can see. It is uploaded if the type has changed, or after ten minutes:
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
    bool CanOfflineMode = false; // reset by the first save of a new version

    // --- Log-ins, notices, tests and links

    int64_t LatestLoginTime = 0;
    int64_t LatestWelcomeBackTime = 0;
    int64_t LastBeforeWelcomeBackLoginTime = 0;
    // No offers or news open by themselves before this time, after the comeback bonus.
    int64_t InterruptIntervalTime = 0;
    List<LoginBonusDailyDispData> LoginBonusDailyDispDataList = List<LoginBonusDailyDispData>::Empty(); // by day
    List<LoginBonusIndividual> LoginBonusIndividualList = List<LoginBonusIndividual>::Empty();
    // Bonuses that are given as soon as the server confirms them.
    Shared<tavro_App_API::LoginBonusResponse> LoginBonusInDoubt;

    // Copies the days of the response, and sorts them there by day.
    void ClearLoginBonusDailyDispData(tavro_App_API::LoginBonusResponse& res);
    bool LoginBonusIndividualListCheck(int32_t id) const;
    void LoginBonusIndividualListAdd(int32_t id);
    void LoginBonusIndividualListSub(const List<int32_t>& list); // keeps only the ids in the list

    int64_t LastIgnoreReadNoticeTimeStamp; // older news count as read
    bool IsShowAdPresentNotice = true;
    int32_t JemBoxFullLastAppealTime = 0;
    // By schedule id.
    Dict<Text, EventAnnounceNotice> EventAnnounceNoticeDict = Dict<Text, EventAnnounceNotice>::Empty();
    Dict<Text, ConfiscateInfo> ConfiscateDict = Dict<Text, ConfiscateInfo>::Empty(); // by the server's id

    Dict<ABTestManager::Kind, Shared<ABTestInfo>> ABTestInfoDic =
        Dict<ABTestManager::Kind, Shared<ABTestInfo>>::Empty();
    ABTestManager::PuzzleTutorialSkipState mPuzzleTutorialSkipState{};

    void UpdateABTestInfoDic(ABTestManager::Kind kind, const ABTestManager::GroupInfo& groupInfo);
    bool IsValidABTest(ABTestManager::Kind kind) const;
    Shared<ABTestInfo> GetABTest(ABTestManager::Kind kind) const { return ABTestInfoDic.Get(kind); }
    void RemoveABTest(ABTestManager::Kind kind) { ABTestInfoDic.Remove(kind); }
    void RemoveABTestAll(); // for all kinds that this version knows

    List<DeepLinkTargetData> DeepLinkTargetDataList = List<DeepLinkTargetData>::Empty();
    // The paths of links whose rewards the player has received.
    List<Text> DeepLinkReceivedTitleRewardPathList = List<Text>::Empty();
    List<Text> DeepLinkReceivedClearRewardPathList = List<Text>::Empty();

    // --- Unused, but part of the stored form

    int32_t mMaxCityID = 3, mMaxCityIDNight = 3, mMaxCamCityID = 0, mMaxCamCityIDNight = 0;
    int32_t mLatestNightClearStageID = 0, mLastPlayNightStageID = 0;
    Text mRecommendPhotographID;
    int32_t mCurrentStarTrunkIndex = 0, mCurrentRocketStarTrunkIndex = 0, mSlotFrameRarity = 0;
    int64_t mGoodSignNextSendableTime = 0, mSendBoastLastTime = 0;
    List<Text> mGoodSignToFriendList = List<Text>::Empty();
    List<LoginBonusDailyDispData> LoginBonusDailyDispTodayDataList;
    int32_t LoginBonusDailyToday = 0;

    // --- Only for this run, not stored

    bool CanVeiryResourceInInit = false;
    bool AutoTitleResCheck = false;
    int64_t LatestStartUpTime = 0;
    bool HasShowNoticePopup = false;
    bool IsShowWarning = true; // the next monster stage warns the player first
    bool AlreadyShowGuidanceMigrateIdPopup = false;
    int32_t LastSelectStageOrderID = 0;
    int32_t EnterPuzzleStageOrderID = 0;
    // The screen and the event that a deep link asks for.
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
