#include "analytics/MenuLogs.h"

#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"

namespace ActionLog {

void Send_step(ActionLog_step step, bool counts) {
    Data::User::ActiionLogSaves& queue = *Data::UserData::Instance()->mActionLogSaves;
    const auto place = static_cast<Define::ActionLog::TutorialPlace>(step.place.Value);
    const auto id = static_cast<int32_t>(step.step.Value);
    if (queue.CheckSentStep(place, id)) return;
    if (counts) ++queue.mStepPassedCount;
    queue.AddSentStepList(place, id);
    step.total_count = queue.mStepPassedCount;
    step.stage_type = queue.mLastStageType;
    step.ev_id = queue.mLastEventID;
    step.stage_id = queue.GetLastStageID();
    SendLog(View(step), true);
}

void Send_step_for_research(Define::ActionLog::STEP step, Define::ActionLog::TutorialPlace place,
                            const Text& stage_id) {
    const int32_t count = Data::UserData::Instance()->mActionLogSaves->mStepPassedCount;
    SendLog(View(ActionLog_step{.step = step, .total_count = count, .place = place, .stage_id = stage_id}), true);
}

} // namespace ActionLog
