#pragma once

#include "core/define/ActionLog.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "save/SaveSection.h"

namespace Define::ActionLog {
enum class KIND : int32_t;
}

namespace Data::User {

// Analytics records that wait to be sent, and counters of the player's sessions for them:
//     logs->Stack(KIND::login, json, true);
//     logs->Send();
class ActiionLogSaves : public SaveSection {
public:
    using KIND = Define::ActionLog::KIND;
    using TutorialPlace = Define::ActionLog::TutorialPlace;
    using ItemId = Define::Item::Id;

    static constexpr int32_t MAX_STACK_COUNT = 1000; // for records that may get lost
    static constexpr int32_t maxSendOnce = 10;

    // The stored form has a place for the record itself, which is always empty. Only its text is used.
    struct StoredLog {
        DESCRIBED(StoredLog);
    };
    struct ActiionLogSave {
        KIND kind{};
        Shared<StoredLog> log;
        Text flag_name; // the name of the kind
        Text flag_body; // JSON
        DESCRIBED(ActiionLogSave);
    };
    // Stages played while the player had endless lives or an endless booster.
    struct InfinitePlayLogSave {
        int32_t PlayCount = 0;
        int32_t WinCount = 0;
        int32_t LoseCount = 0;
        void Reset() { *this = {}; }
        DESCRIBED(InfinitePlayLogSave);
    };
    // How often a special visitor has come to the island today.
    struct MewkinAppearData {
        int32_t mCountDay = 0;
        DateTime mLastTime; // UTC
        DESCRIBED(MewkinAppearData);
    };
    ENUM(ResourceDLType, int32_t, None, Compact, Full, Other);

    ActiionLogSaves();

    List<Shared<ActiionLogSave>> mActionLogList = List<Shared<ActiionLogSave>>::Empty(); // oldest first
    List<Shared<ActiionLogSave>> mActionLogCertaintySendList = List<Shared<ActiionLogSave>>::Empty();
    DateTime mLastSettionTime; // until when days are counted; the default until the time is known
    int32_t mTotalPlayDays = 1;
    int32_t mContinuousDays = 1;
    int32_t mIntervalDays = 0;  // days between the last two days of play
    int64_t mTotalPlayTime = 0; // seconds
    int32_t dummy_0009 = 0, dummy_0010 = 0;
    int32_t mMissionEntryNum = 0;
    int32_t mTakePhotoNum = 0;
    int32_t mLastProgress = 0, mLastSection = 0, mLastArea = 0; // the player's position on the island
    DateTime mLastTimeSuspendResumeLogSent;
    int32_t mStepPassedCount = 0;
    int32_t mAgeDialogPopCount = 0;
    Text m_Store_CountryCode_Google = "", m_Store_CountryCode_iOS = "", m_Store_CountryCode_Amazon = "";
    Text m_Store_CurrencyCode_Google = "", m_Store_CurrencyCode_iOS = "", m_Store_CurrencyCode_Amazon = "";
    int32_t mResourceLoadID = 0;
    int32_t dummy_0026 = 0, dummy_0027 = 0;
    int32_t mShopEntryNum = 0;
    int32_t dummy_0029 = 0, dummy_0030 = 0;
    int32_t mLastStageID = 0;
    int32_t mLastStageType = static_cast<int32_t>(Define::Stage::StageType::Normal);
    int32_t mLastEventID = 0;
    Shared<MewkinAppearData> AdMobMewkinAppearData;
    Shared<MewkinAppearData> SurveyMewkinAppearData;
    int64_t mLastLoginDate = 0; // Unix seconds
    Dict<ItemId, Shared<InfinitePlayLogSave>> InfinitePlayLogDict;
    Dict<TutorialPlace, List<int32_t>> SentStepList;
    Dict<int32_t, int64_t> mConditionKindPlayCntDict; // by kind of condition

    // Not stored.
    int32_t mResourceDLType = 0;
    int64_t mResourceDLSize = 0;
    int32_t mResourceDLErrorCount = 0;
    int64_t mResourceDLStartTime = 0, mResourceDLFinishTime = 0;
    Text mBuckupFlagsJson = "";
    int64_t mCountedSeconds = 0; // seconds of the running game up to which the play time is counted
    int32_t mPrevProgress = 0, mPrevSection = 0, mPrevArea = 0;
    int32_t mEnableVisitFriendNum = 0;

    // Adds a record; the next save stores it. If there are too many, the oldest one is dropped, but never one with
    // certainty_send.
    void Stack(KIND kind, const Text& json, bool certainty_send);
    // Sends all records in small parts, one at a time. Failed ones wait for the next call.
    void Send();
    bool IsSending() const { return sendingFlg; }
    // Copies the unsent records to the section that replaces this one.
    void HandOver(ActiionLogSaves& next) const;

    // Updates the play time and the days of play, which change at midnight in Japan. With initLastSettionTime the time
    // since the last call doesn't count as play time.
    void UpdatePlayTime(bool initLastSettionTime);
    void InitLastSessionTime();

    Text GetLastStageID() const;
    int32_t GetLastStageID_Int() const { return mLastStageID; }

    // These reset the visitors' counts if the day has changed, at 18:00 UTC.
    void UpdateViewAdMobMewkinCountDay();
    void UpdateViewSurveyMewkinCountDay();

    // AddInfinitePlayLogDict replaces the counts of an item; the others ignore items without counts.
    void AddInfinitePlayLogDict(ItemId itemId, const InfinitePlayLogSave& counters);
    Shared<InfinitePlayLogSave> GetInfinitePlayLog(ItemId itemId) const { return InfinitePlayLogDict.Get(itemId); }
    void ResetInfinitePlayLog(ItemId itemId);
    void AddInfinitePlayLogPlayCount(ItemId itemId);
    void AddInfinitePlayLogWinCount(ItemId itemId);
    void UpdateInfinitePlayLogLoseCount(ItemId itemId);

    void AddSentStepList(TutorialPlace place, int32_t stepId) { SentStepList.GetOrAdd(place).Add(stepId); }
    bool CheckSentStep(TutorialPlace place, int32_t stepId) const;

    void UpdateIslandProgress(int32_t progressId);
    void RevertIslandProgress();

    void AfterRead();

protected:
    void AfterLoad() override;

private:
    void CountDays();
    void SendNext();
    enum class Outcome { Lost, Refused, Sent };
    void FinishSending(Outcome outcome);

    List<Shared<ActiionLogSave>> mReqList; // being sent
    bool sendingFlg = false;
    bool m_SendsAgain = false;
    int32_t m_Suspects = 0; // records that the server has refused together, and which are now sent one by one

    DESCRIBED(ActiionLogSaves);
};

} // namespace Data::User
