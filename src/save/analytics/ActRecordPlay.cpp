/*
 * Records items used, stages played, daily progress and companions gained, and sums up items and
 * progress over recent days. Items also have a lasting total, while progress is known only as far
 * back as its log reaches. Sums stop at the largest 16-bit value, 32767, and don't wrap around.
 */
#include "core/DateTimeUtil.h"
#include "save/analytics/ActRecordLog.h"

// What the player has used, played and gained.
namespace Data::User {

void ActRecord::AddItemConsumeLog(int32_t itemId, int32_t num) {
    int16_t count = 0;
    // Fits the number into the entry's 16 bits: 40000 is stored as 32767.
    AddCapped(count, num);
    AppendTo(mItemConsumeLog, {DateTimeUtil::NowSeconds(), itemId, count}, mItemConsumeLogMax);
    DropOlder(mItemConsumeLog, mItemConsumeLogPeriod);
    AddCapped(mItemConsumeDict.GetOrAdd(itemId), num);
}

int32_t ActRecord::GetItemConsumeCount(int32_t itemId, int32_t days) const {
    // The log keeps at most 200 entries and three calendar months, so only the dictionary knows
    // the full total.
    if (days == AllTime) return mItemConsumeDict.Get(itemId);
    int16_t count = 0;
    ForRecent(mItemConsumeLog, days, [&](const ItemConsumeRec& record) {
        if (record.mItemId == itemId) AddCapped(count, record.mNum);
    });
    return count;
}

void ActRecord::AddStagePlayLog(int32_t stageId, int32_t mode, bool win, int32_t star) {
    AppendTo(mStagePlayLog,
             {DateTimeUtil::NowSeconds(), stageId, static_cast<uint8_t>(mode), win, static_cast<uint8_t>(star)},
             mStagePlayLogMax);
}

void ActRecord::AddProgressLog(bool isWin, bool isNewClear, int32_t starNew) {
    // 0 is a multiple of 30, so this goes back no months and gives the start of today.
    const int64_t today = GetLogLimit(0);
    if (mProgressLog.IsEmpty() || mProgressLog.Last().mDay != today)
        AppendTo(mProgressLog, ProgressRec{.mDay = today}, mProgressLogMax);
    // Taken after the append, which may have added today's entry and removed the oldest.
    ProgressRec& day = mProgressLog.Last();
    AddCapped(day.mPlayCnt, 1);
    // A lost stage counts as played, but brings no progress.
    if (!isWin) return;
    AddCapped(day.mStageNum, isNewClear);
    AddCapped(day.mStarNum, starNew);
}

void ActRecord::AddGetPartnerLog(int32_t partnerId) {
    AppendTo(mGetPartnerLog, {DateTimeUtil::NowSeconds(), partnerId}, mGetPartnerLogMax);
}

// Sums the chosen field over the recent days. The 65 entries suffice for a query of 60, which
// spans two calendar months and so at most 63 days including today.
int32_t ActRecord::SumProgress(int32_t days, int16_t ProgressRec::*field) const {
    int16_t sum = 0;
    if (days != AllTime)
        ForRecent(mProgressLog, days, [&](const ProgressRec& record) { AddCapped(sum, record.*field); });
    return sum;
}

int32_t ActRecord::GetProgressPlayCnt(int32_t days) const { return SumProgress(days, &ProgressRec::mPlayCnt); }
int32_t ActRecord::GetProgressStage(int32_t days) const { return SumProgress(days, &ProgressRec::mStageNum); }
int32_t ActRecord::GetProgressStar(int32_t days) const { return SumProgress(days, &ProgressRec::mStarNum); }

} // namespace Data::User
