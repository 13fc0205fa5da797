#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

namespace Define::TutorialTiming {

// The moments at which a tutorial of the island can start.
ENUM(Id, int32_t, NextQuestNo = 1, QuestStart, TaskFinish, NextTaskNo, HaveStar, QuestItemBelow, QuestItemComplete,
     TimeSkip, Always, HiddenMainRule, HiddenSubRule, TaskBorn, SealEvent, HaveMarshmallow, HiddenSubRuleChk,
     SpeedChallengeEvent);

} // namespace Define::TutorialTiming
