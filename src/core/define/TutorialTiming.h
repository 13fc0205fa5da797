#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::TutorialTiming {

// When a tutorial of the island may start.
ENUM(Id, int32_t, NextQuestNo = 1, QuestStart, TaskFinish, NextTaskNo, HaveStar, QuestItemBelow, QuestItemComplete,
     TimeSkip, Always, HiddenMainRule, HiddenSubRule, TaskBorn, SealEvent, HaveMarshmallow, HiddenSubRuleChk,
     SpeedChallengeEvent);

} // namespace Define::TutorialTiming
