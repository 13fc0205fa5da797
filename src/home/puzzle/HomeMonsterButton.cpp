/*
 * Counts down the time until the monster leaves, and has HomePlayButtons choose its buttons again
 * when the count reaches zero.
 */
#include "home/puzzle/HomeMonsterButton.h"

#include "core/DateTimeUtil.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "home/HomeGame.h"
#include "home/puzzle/HomePlayButtons.h"
#include "save/events/EventEmergencyQuestSave.h"

COMPONENT(HomeMonsterButton, FIELD(Time));

void HomeMonsterButton::OnUpdate() {
    const auto quest =
        ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSave_EmergencyQuest() : nullptr;
    const int64_t left = quest && quest->IsActive ? std::max<int64_t>(quest->GetMonsterLostTime(), 0) : 0;
    // Sets the text only when the number of seconds changes. As m_ShownSeconds starts at -1, even
    // 0 gets through once.
    if (std::exchange(m_ShownSeconds, left) == left) return;
    Time->SetText(DateTimeUtil::RemainTimeMsg(left).Message);
    if (left < 1) HomeGame::Instance()->Plays->EnableJudgePlayButtonUI();
}
