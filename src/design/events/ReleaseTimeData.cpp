/*
 * Finds a release time by searching the list and compares it with the server's time.
 */
#include "design/events/ReleaseTimeData.h"

#include "core/DateTimeUtil.h"

DESCRIBE(ReleaseTimeData::ReleaseTimeInfo, FIELD(masterid), FIELD(activatetime));
DESCRIBE(ReleaseTimeData, FIELD(version), FIELD(list));

Shared<ReleaseTimeData::ReleaseTimeInfo> ReleaseTimeData::GetReleaseTimeInfo(int32_t masterId) const {
    const auto* info = list.Find([&](const auto& entry) { return entry->masterid == masterId; });
    return info ? *info : nullptr;
}

bool ReleaseTimeData::IsOverReleaseTime(int32_t masterId) const {
    const Shared<ReleaseTimeInfo> info = GetReleaseTimeInfo(masterId);
    // Content counts as released from the very moment of activatetime. The test of info comes
    // first because a missing row gives null.
    return info && info->activatetime <= DateTimeUtil::NowServerTime(false);
}
