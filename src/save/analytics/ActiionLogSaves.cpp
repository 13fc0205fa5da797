/*
 * Counts play time, days of play, visitors and endless-item stages for the analytics records, and
 * remembers the player's place on the island. InitLastSessionTime sets two marks, a date and a
 * number of running seconds, and UpdatePlayTime measures from them, moves them forward and saves.
 * The other methods here change memory and leave saving to their callers. AfterRead must run on a
 * section filled from a file before its counters are used, because it fills gaps that the other
 * methods don't expect.
 */
#include "save/analytics/ActiionLogSaves.h"

#include "core/DateTimeUtil.h"
#include "core/define/ActionLogKind.h"
#include "core/hooks/IslandHooks.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"

namespace Data::User {

DESCRIBE(ActiionLogSaves::StoredLog, POSITIONAL);
DESCRIBE(ActiionLogSaves::ActiionLogSave, POSITIONAL, FIELD(kind), FIELD(log), FIELD(flag_name), FIELD(flag_body));
DESCRIBE(ActiionLogSaves::InfinitePlayLogSave, POSITIONAL, FIELD(PlayCount), FIELD(WinCount), FIELD(LoseCount));
DESCRIBE(ActiionLogSaves::MewkinAppearData, POSITIONAL, FIELD(mCountDay), FIELD(mLastTime, Past));

// The order is part of the stored form, and the dummy fields hold their places in it: counting
// from zero, dummy_0009 stands at 9 and dummy_0026 at 26. Moving or removing a field would shift
// all that follow, so new ones belong at the end.
DESCRIBE(ActiionLogSaves, POSITIONAL, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mActionLogList),
         FIELD(mActionLogCertaintySendList), FIELD(mLastSettionTime, Past), FIELD(mTotalPlayDays),
         FIELD(mContinuousDays), FIELD(mIntervalDays), FIELD(mTotalPlayTime), FIELD(dummy_0009), FIELD(dummy_0010),
         FIELD(mMissionEntryNum), FIELD(mTakePhotoNum), FIELD(mLastProgress), FIELD(mLastSection), FIELD(mLastArea),
         FIELD(mLastTimeSuspendResumeLogSent, Past), FIELD(mStepPassedCount), FIELD(mAgeDialogPopCount),
         FIELD(m_Store_CountryCode_Google), FIELD(m_Store_CountryCode_iOS), FIELD(m_Store_CountryCode_Amazon),
         FIELD(m_Store_CurrencyCode_Google), FIELD(m_Store_CurrencyCode_iOS), FIELD(m_Store_CurrencyCode_Amazon),
         FIELD(mResourceLoadID), FIELD(dummy_0026), FIELD(dummy_0027), FIELD(mShopEntryNum), FIELD(dummy_0029),
         FIELD(dummy_0030), FIELD(mLastStageID), FIELD(mLastStageType), FIELD(mLastEventID),
         FIELD(AdMobMewkinAppearData), FIELD(SurveyMewkinAppearData), FIELD(mLastLoginDate, Past),
         FIELD(InfinitePlayLogDict), FIELD(SentStepList), FIELD(mFileCheckFlag), FIELD(mConditionKindPlayCntDict));

ActiionLogSaves::ActiionLogSaves() {
    // StartNewDay dereferences the visitors' data without a check, so it has to exist even if no
    // file is ever read.
    MakeMissing(AdMobMewkinAppearData, SurveyMewkinAppearData, InfinitePlayLogDict, SentStepList,
                mConditionKindPlayCntDict);
    InitLastSessionTime();
}

void ActiionLogSaves::AfterRead() {
    if (mLastStageType == static_cast<int32_t>(Define::Stage::StageType::None))
        mLastStageType = static_cast<int32_t>(Define::Stage::StageType::Normal);
    MakeMissing(mActionLogList, mActionLogCertaintySendList, AdMobMewkinAppearData, SurveyMewkinAppearData,
                InfinitePlayLogDict, SentStepList, mConditionKindPlayCntDict);
    // The methods that reset or raise these counts skip items without an entry, so each endless
    // item gets one here. The dictionary itself must have been made before.
    for (const ItemId item : Define::Item::InfiniteItemIdTbl) MakeMissing(InfinitePlayLogDict.GetOrAdd(item));
}

void ActiionLogSaves::InitLastSessionTime() {
    // While the time is unknown, the default date makes CountDays treat its first call as the
    // start, with no days passed.
    mLastSettionTime = DateTimeUtil::IsTimeKnown() ? DateTimeUtil::Now() : DateTime();
    mCountedSeconds = static_cast<int64_t>(Time::UnscaledSeconds());
}

void ActiionLogSaves::UpdatePlayTime(bool initLastSettionTime) {
    // Doesn't use the clock, which may be corrected in the meantime, nor real time, which also advances while the
    // computer sleeps with the game open.
    const auto seconds = static_cast<int64_t>(Time::UnscaledSeconds());
    // Both values are whole seconds since the same start, so dropped fractions don't add up. With
    // 100 counted and 160 now, 60 are added. With initLastSettionTime the mark moves to 160 and
    // the total stays.
    if (!initLastSettionTime) mTotalPlayTime += seconds - mCountedSeconds;
    mCountedSeconds = seconds;
    if (DateTimeUtil::IsTimeKnown()) CountDays();
    UserData::Instance()->SaveActionLogs();
}

// Compares calendar days in Japan, not spans of 24 hours: from 14:30 to 15:30 UTC is 23:30 to
// 00:30 there, which is one day. Needs a known time, which UpdatePlayTime checks.
void ActiionLogSaves::CountDays() {
    const DateTime now = DateTimeUtil::Now();
    const bool isFirst = DateTimeUtil::IsDateTimeDefault(mLastSettionTime);
    // Ignores a device's clock that is behind. The server's clock never is.
    if (!isFirst && now < mLastSettionTime && !DateTimeUtil::IsServerTimeKnown()) return;
    const int64_t days = isFirst ? 0
                                 : DateTimeUtil::BetweenDays0(DateTimeUtil::ConvertUtcToJST(mLastSettionTime),
                                                              DateTimeUtil::ConvertUtcToJST(now));
    if (days > 0) {
        ++mTotalPlayDays;
        // After a gap of one day, a run of 4 becomes 5. After a gap of three days, the run
        // restarts at 1 and mIntervalDays is 3, but mTotalPlayDays still grows by just 1, as it
        // counts days with play.
        mContinuousDays = days == 1 ? mContinuousDays + 1 : 1;
        mIntervalDays = static_cast<int32_t>(days);
    }
    mLastSettionTime = now;
}

Text ActiionLogSaves::GetLastStageID() const { return ToText(mLastStageID); }

namespace {

// Leaves mLastTime as it is. Whoever raises mCountDay must also set mLastTime, or the next call on
// that day clears the count again.
void StartNewDay(ActiionLogSaves::MewkinAppearData& data) {
    if (DateTimeUtil::IsNextDayRocket(data.mLastTime, DateTimeUtil::Now())) data.mCountDay = 0;
}

} // namespace

void ActiionLogSaves::UpdateViewAdMobMewkinCountDay() { StartNewDay(*AdMobMewkinAppearData); }
void ActiionLogSaves::UpdateViewSurveyMewkinCountDay() { StartNewDay(*SurveyMewkinAppearData); }

// Copies into the existing entry instead of replacing it, so that holders of a pointer from
// GetInfinitePlayLog see the new counts.
void ActiionLogSaves::AddInfinitePlayLogDict(ItemId itemId, const InfinitePlayLogSave& counters) {
    Shared<InfinitePlayLogSave>& log = InfinitePlayLogDict.GetOrAdd(itemId);
    MakeMissing(log);
    *log = counters;
}

void ActiionLogSaves::ResetInfinitePlayLog(ItemId itemId) {
    if (const auto log = GetInfinitePlayLog(itemId)) log->Reset();
}
void ActiionLogSaves::AddInfinitePlayLogPlayCount(ItemId itemId) {
    if (const auto log = GetInfinitePlayLog(itemId)) ++log->PlayCount;
}
void ActiionLogSaves::AddInfinitePlayLogWinCount(ItemId itemId) {
    if (const auto log = GetInfinitePlayLog(itemId)) ++log->WinCount;
}
// Derived from the other two counts, so 5 plays and 2 wins give 3 losses. A stage that is still
// being played counts as lost until its win is added, so call this after both counts are up to
// date.
void ActiionLogSaves::UpdateInfinitePlayLogLoseCount(ItemId itemId) {
    if (const auto log = GetInfinitePlayLog(itemId)) log->LoseCount = log->PlayCount - log->WinCount;
}

// A place without a list has sent nothing. AddSentStepList doesn't look for duplicates, so callers
// should ask here first.
bool ActiionLogSaves::CheckSentStep(TutorialPlace place, int32_t stepId) const {
    const List<int32_t>* steps = SentStepList.Find(place);
    return steps && steps->Contains(stepId);
}

void ActiionLogSaves::UpdateIslandProgress(int32_t progressId) {
    if (!IslandHooks::HasIsland()) return;
    // The old position must be saved before it is overwritten below. One step is kept, so a second
    // update replaces what can be reverted.
    mPrevProgress = mLastProgress;
    mPrevSection = mLastSection;
    mPrevArea = mLastArea;
    mLastProgress = progressId;
    IslandHooks::FindIslandSection(progressId, mLastSection, mLastArea);
}

// Needs an earlier UpdateIslandProgress in the same run of the game, since the previous position
// isn't stored and starts as zeros.
void ActiionLogSaves::RevertIslandProgress() {
    mLastProgress = mPrevProgress;
    mLastSection = mPrevSection;
    mLastArea = mPrevArea;
}

} // namespace Data::User
