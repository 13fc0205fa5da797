/*
 * Logs each advert offer with its time and whether it was watched, and counts offers either by
 * days or among the newest entries. An offer is added first, and its index is then used to mark it
 * as watched. Both steps judge the player's segment again, because the segment depends on the
 * adverts watched.
 */
#include "core/DateTimeUtil.h"
#include "save/analytics/ActRecordLog.h"
#include "save/analytics/ActRecordUserSegment.h"

// Which adverts the player was offered, and which were watched.
namespace Data::User {
namespace {

constexpr int32_t EveryAdvert = -1;

using Offer = ActRecord::AdvertisementOfferRec;

bool IsOf(const Offer& offer, int32_t adsId) { return adsId == EveryAdvert || offer.mAdsId == adsId; }

// Looks at the newest entries of the log and counts those that pass the test. The window is cut
// before the test, so times limits the entries examined, not the matches. With 30 entries and
// times 10, it examines indexes 20 to 29; if times exceeds the log, it examines everything.
template <class Test>
int32_t CountNewest(const List<Offer>& log, int32_t times, Test test) {
    const int32_t first = times == AllTime ? 0 : std::max(log.Count() - times, 0);
    int32_t count = 0;
    for (int i = first; i < log.Count(); ++i) count += test(log[i]);
    return count;
}

} // namespace

int32_t ActRecord::AddAdvertisementOfferLog(int32_t adsId, bool isViewed) {
    AppendTo(mAdvertisementOfferLog, {DateTimeUtil::NowSeconds(), adsId, isViewed}, mAdvertisementOfferLogMax);
    // This total keeps growing after the log has reached its limit and drops old entries.
    ++mAdvertisementOfferCount;
    mUserSegment->JudgeSegment();
    // Once the log is full this stays 99, while older entries move down by one with each addition.
    return mAdvertisementOfferLog.Count() - 1;
}

void ActRecord::SetViewedFlagInAdvertisementOfferLog(int32_t adsLogIndex, bool flag) {
    if (adsLogIndex >= 0 && adsLogIndex < mAdvertisementOfferLog.Count()) {
        bool& isViewed = mAdvertisementOfferLog[adsLogIndex].mIsViewed;
        // The difference is 1, 0 or -1, so setting the same flag twice doesn't count twice. It
        // must be taken before the flag is overwritten.
        mAdvertisementViewedCount += flag - isViewed;
        isViewed = flag;
    }
    mUserSegment->JudgeSegment();
}

int32_t ActRecord::GetAdvertisementOfferCountWithinPeriod(int32_t adsId, int32_t days) const {
    int32_t count = 0;
    ForRecent(mAdvertisementOfferLog, days, [&](const Offer& offer) { count += IsOf(offer, adsId); });
    return count;
}

int32_t ActRecord::GetAdvertisementViewedCountWithinPeriod(int32_t adsId, int32_t days) const {
    int32_t count = 0;
    ForRecent(mAdvertisementOfferLog, days,
              [&](const Offer& offer) { count += offer.mIsViewed && IsOf(offer, adsId); });
    return count;
}

int32_t ActRecord::GetAdvertisementOfferCountWithinTimes(int32_t adsId, int32_t times) const {
    return CountNewest(mAdvertisementOfferLog, times, [&](const Offer& offer) { return IsOf(offer, adsId); });
}

int32_t ActRecord::GetAdvertisementViewedCountWithinTimes(int32_t adsId, int32_t times) const {
    return CountNewest(mAdvertisementOfferLog, times,
                       [&](const Offer& offer) { return offer.mIsViewed && IsOf(offer, adsId); });
}

int64_t ActRecord::GetLastAdvertisementOfferTime() const {
    return mAdvertisementOfferLog.IsEmpty() ? -1 : mAdvertisementOfferLog.Last().mTime;
}

// Searches backwards, since the latest offers may not have been watched. The result is the time
// when the offer was logged.
int64_t ActRecord::GetLastAdvertisementViewedTime() const {
    for (int i = mAdvertisementOfferLog.Count() - 1; i >= 0; --i)
        if (mAdvertisementOfferLog[i].mIsViewed) return mAdvertisementOfferLog[i].mTime;
    return -1;
}

} // namespace Data::User
