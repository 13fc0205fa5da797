/*
 * Counts watched adverts with one record per use type, holding a count and the time of the last
 * view. The constructor and AfterRead both run InitWork, because the other methods dereference the
 * records without a check. UpdateViewCountDay resets old counts for good, while the getters only
 * hide them.
 */
#include "save/shop/Ad.h"

#include "core/DateTimeUtil.h"
#include "core/device/ZUNBridge.h"
#include "engine/text/Characters.h"
#include "save/TimeMarks.h"

namespace Data::User {
namespace {

constexpr int32_t TypeCount = static_cast<int32_t>(Define::Ad::UseType::Length);
// Players in Japan who started with a later version need not give their consent.
constexpr int32_t LastVersionAskedInJapan = 2130;

} // namespace

DESCRIBE(Ad::WatchData, FIELD(mUseType), FIELD(mCountDay), FIELD(mLastTime, Past));
DESCRIBE(Ad, FIELD(version), FIELD(mSaveTimeStamp, Past), FIELD(mFileCheckFlag),
         FIELD_AS(mCreateVersion, "mStartVersion"), FIELD_AS(mDatas, "record"));

Ad::Ad() : mCreateVersion(version) { InitWork(); }

void Ad::InitWork() {
    for (int32_t type = 0; type < TypeCount; ++type) {
        Shared<WatchData>& data = mDatas.GetOrAdd(type);
        // Records that were loaded keep their counts; only types without one start from zero.
        if (data) continue;
        data = New<WatchData>();
        data->mUseType = type;
    }
}

void Ad::Got(UseType type) {
    WatchData& data = *mDatas[static_cast<int32_t>(type)];
    data.mLastTime = DateTimeUtil::Now();
    ++data.mCountDay;
}

void Ad::Clear(UseType type) {
    WatchData& data = *mDatas[static_cast<int32_t>(type)];
    data.mLastTime = DateTime::Min;
    data.mCountDay = 0;
}

void Ad::UpdateViewCountDay() {
    for (int32_t type = 0; type < TypeCount; ++type) {
        WatchData& data = *mDatas[type];
        if (DateTimeUtil::IsNextDayRocket(data.mLastTime, DateTimeUtil::Now())) data.mCountDay = 0;
    }
}

int32_t Ad::GetViewCountDay() const {
    int32_t count = 0;
    // InitWork has made a record for each of these types, so no -1 gets into the sum.
    for (int32_t type = 0; type < TypeCount; ++type) count += GetViewCountDay_Type(type);
    return count;
}

int32_t Ad::GetViewCountDay_Type(int32_t _type) const {
    const Shared<WatchData>* data = mDatas.Find(_type);
    if (!data || !*data) return -1;
    const DateTime last = DateTimeUtil::ConvertUtcToJST((*data)->mLastTime);
    // A count whose last view has an earlier date in Japan reads as 0 but stays stored.
    return last.Date() == DateTimeUtil::NowJST().Date() ? (*data)->mCountDay : 0;
}

void Ad::ResetAdViewCount() {
    for (int32_t type = 0; type < TypeCount; ++type) mDatas[type]->mCountDay = 0;
}

bool Ad::IsNeedAgreementGDPR() const {
    // Only a start version above 2130 together with Japan gives false: 2131 with "jp" needs no
    // consent, 2130 with "jp" does.
    return mCreateVersion <= LastVersionAskedInJapan || ToUpper(ZUNBridge::getCountryCode()) != "JP";
}

} // namespace Data::User
