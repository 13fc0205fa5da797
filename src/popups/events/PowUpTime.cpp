/*
 * Counts down to the end of the challenge and rewrites the label just when the number of seconds
 * changes.
 */
#include "popups/events/PowUpTime.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "design/events/Schedule.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"

COMPONENT(PowUpTime, FIELD(TimeText), FIELD(Time));

void PowUpTime::OnUpdate() {
    const auto schedule = ScheduleManager::Instance()->mCurrentSchedule_PowerUp;
    const int64_t now = DateTimeUtil::NowSeconds();
    const bool isRunning = schedule && schedule->ValidAt <= now && now < schedule->InvalidAt;
    // At least 2 while the event runs, so 0 means that it doesn't. The -1 set by OnEnable matches
    // neither and forces a refresh.
    const int64_t left = isRunning ? schedule->InvalidAt - now + 1 : 0;
    if (std::exchange(m_Shown, left) == left) return;
    const auto [message, isTenYears] = DateTimeUtil::RemainTimeMsg(left);
    Time->SetActive(!isRunning || !isTenYears);
    TimeText->SetText(isRunning ? message : LocalizeManager::GetWording("COMMON_OUTOFTERM"));
}
