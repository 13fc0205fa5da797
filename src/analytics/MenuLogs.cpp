/*
 * Sends the steps that a player reaches and finds the dialog from which another one was opened.
 * Send_step keeps the steps already sent and their count in the save, and uses both to skip
 * repeats and number new ones. Send_step_for_research reads the same count but changes neither.
 */
#include "analytics/MenuLogs.h"

#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "ui/dialogs/PopupManager.h"

namespace ActionLog {

void Send_step(ActionLog_step step, bool counts) {
    Data::User::ActiionLogSaves& queue = *Data::UserData::Instance()->mActionLogSaves;
    const auto place = static_cast<Define::ActionLog::TutorialPlace>(step.place.Value);
    const auto id = static_cast<int32_t>(step.step.Value);
    if (queue.CheckSentStep(place, id)) return;
    // Counted before the record is filled, so a step includes itself: after three counted steps,
    // the next has total_count 4. With `counts` false it would have 3.
    if (counts) ++queue.mStepPassedCount;
    queue.AddSentStepList(place, id);
    step.total_count = queue.mStepPassedCount;
    // Before the first stage, the fields about the last stage are empty. Steps from links are excluded, since a link
    // can also be followed later.
    const bool isOnWay = place == Define::ActionLog::TutorialPlace::First &&
                         id < static_cast<int32_t>(Define::ActionLog::STEP::SYSTEM_FRIEND_INVITE);
    step.stage_type = isOnWay ? 0 : queue.mLastStageType;
    step.ev_id = isOnWay ? 0 : queue.mLastEventID;
    step.stage_id = isOnWay ? "" : queue.GetLastStageID();
    SendLog(View(step), true);
}

void Send_step_for_research(Define::ActionLog::STEP step, Define::ActionLog::TutorialPlace place,
                            const Text& stage_id) {
    const int32_t count = Data::UserData::Instance()->mActionLogSaves->mStepPassedCount;
    SendLog(View(ActionLog_step{.step = step, .total_count = count, .place = place, .stage_id = stage_id}), true);
}

Text RouteToDialog() {
    const List<Ref<PopupBase>>& open = PopupManager::Instance()->ActivePopup();
    // The opening dialog has to be in the list already, as its last entry. With A and then B open,
    // the result is A; with just one open, there is none below.
    return open.Count() < 2 ? "None" : open[open.Count() - 2]->Id();
}

} // namespace ActionLog
