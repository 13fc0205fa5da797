/*
 * Starts the boosts of the eating contest by writing start time, duration and rate into the
 * contest's save, which m_Save shares with its other holders. The automatic and the bought boost
 * differ in their settings and in the recovery time, but both end in Start, which expects its
 * callers to have checked m_Save. Rates and durations come from the manifest of the running
 * contest.
 */
#include "events/eating/EatingBoost.h"

#include "analytics/RankingLogs.h"
#include "core/DateTimeUtil.h"
#include "design/events/EventEatingContestManifest.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/events/EventEatingContestSave.h"

namespace {

EventEatingContestManifest Settings() {
    const auto running = ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrent_EatingContestManifest
                                                    : Shared<EventEatingContestManifest>();
    // Without a running contest, the callers get a default manifest instead of a null pointer.
    return running ? *running : EventEatingContestManifest();
}

} // namespace

int32_t EatingBoost::ReBoostRate() { return Settings().GetReBoostInfo().Rate; }
int32_t EatingBoost::ReBoostMinutes() { return Settings().GetReBoostInfo().Duration / 60; }

bool EatingBoost::IsReady() const {
    if (!m_Save || !m_Save->IsPlayEnable()) return false;
    // Although this method is const, it may correct and store the save, so that readiness is
    // judged by mended times.
    MendClock();
    return m_Save->IsBoostReady();
}

// After the clock was set back, the boost would last until the old time comes again, so its times are corrected.
void EatingBoost::MendClock() const {
    constexpr int64_t Hour = 3600, Minute = 60; // the clock follows the server, so it may step back a little
    const int64_t now = DateTimeUtil::NowSeconds();
    // With a start time of 1000, a clock at 940 is still accepted, but 939 is mended.
    if (now + Minute >= m_Save->BoostStartTime) return;
    // Needs the old duration, so it comes before the reset. With now = 10000 and a duration of
    // 1800, the start becomes 4600, so that boost ended at 6400, an hour ago.
    m_Save->BoostStartTime = m_Save->AutoBoostStartTime = now - m_Save->boostDuration - Hour;
    m_Save->boostDuration = 0;
    m_Save->boostRate = 1;
    m_Save->boostRecoverTime = now + 6 * Hour;
    Data::UserData::Instance()->SaveEventData();
}

bool EatingBoost::SetAutoBoost() const {
    const EventEatingContestManifest::EatingBoostInfo info = Settings().GetAutoBoostInfo();
    if (!m_Save || m_Save->IsBoosting()) return false;
    const int64_t now = DateTimeUtil::NowSeconds();
    m_Save->AutoBoostStartTime = now;
    // The cool-down is counted from the end of the boost. Both times are set before Start, because
    // Start stores the save.
    m_Save->boostRecoverTime = now + info.Duration + info.CoolDownTime;
    return Start(info.Rate, info.Duration, false);
}

bool EatingBoost::SetReBoost() const {
    const EventEatingContestManifest::EatingBoostInfo info = Settings().GetReBoostInfo();
    // The null check comes first, because Start uses m_Save unchecked. The recovery time isn't
    // touched, so buying a boost doesn't postpone the automatic one.
    return m_Save && !m_Save->IsBoosting() && Start(info.Rate, info.Duration, true);
}

bool EatingBoost::Start(int32_t rate, int32_t seconds, bool isBought) const {
    m_Save->BoostStartTime = DateTimeUtil::NowSeconds();
    m_Save->boostDuration = seconds;
    m_Save->boostRate = rate;
    Data::UserData::Instance()->SaveEventData();
    ActionLog::Send_ranking_boost_eating({.ranking_id = m_Save->GetActionLogScheduleID(),
                                          .type = ActionLog::EventTypeToRankingType(m_Save->Type),
                                          .boost_type = isBought,
                                          .time = seconds,
                                          .value = rate});
    return true;
}
