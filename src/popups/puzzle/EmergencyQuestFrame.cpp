/*
 * Fills the reward slots of an emergency quest once in Setup, then keeps its countdown current in
 * OnUpdate.
 */
#include "popups/puzzle/EmergencyQuestFrame.h"

#include "core/DateTimeUtil.h"
#include "design/puzzle/PuzzleStage.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "popups/items/RewardUnit.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "session/StageContext.h"

COMPONENT(EmergencyQuestFrame, FIELD(Rewards), FIELD(Time));

void EmergencyQuestFrame::Setup() {
    const StageContext& stage = GetStageContext();
    const auto rewards = stage.mPuzzleStage ? stage.mPuzzleStage->GetEventCheckMaterialData(stage.mEventType) : nullptr;
    for (int i = 0; i < Rewards.Count(); ++i) {
        const auto reward = i < rewards.Count() ? rewards[i] : nullptr;
        // Slots beyond the list and entries without a valid id or amount are hidden.
        const bool isShown = reward && reward->itemid > 0 && reward->itemvalue > 0;
        Rewards[i]->GetSceneObject()->SetActive(isShown);
        if (isShown) Rewards[i]->Show(reward->itemid, reward->itemvalue);
    }
    // Differs from any positive time, so a running countdown is written on the next update.
    m_ShownSeconds = -1;
}

int64_t EmergencyQuestFrame::SecondsLeft() {
    const auto quest =
        ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSave_EmergencyQuest() : nullptr;
    // Without a schedule manager or quest the result is the same as for a monster that has just
    // left.
    return quest ? quest->GetMonsterLostTime() : 0;
}

void EmergencyQuestFrame::OnUpdate() {
    const int64_t left = SecondsLeft();
    // The exchange stores the new value and returns the old one, so the label is rebuilt when 60
    // turns into 59, but not on further frames at 59.
    if (std::exchange(m_ShownSeconds, left) == left) return;
    Time->GetSceneObject()->SetActive(left > 0);
    Time->SetText(DateTimeUtil::RemainTimeMsg(left).Message);
}
