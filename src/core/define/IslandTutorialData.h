#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"

// The island's tutorials. Their numbers are bits of the player's island tutorial flags.
namespace Define::IslandTutorialData {

// The dummy entries keep the numbers of removed tutorials.
ENUM(Id, int32_t, None, FirstEnterIsland, PlayPuzzle, dummy_0000, Shop, dummy_0001, dummy_0002, Cashbox, FriendIsland,
     dummy_0003, dummy_0004, dummy_0005, dummy_0006, FirstTask, dummy_0007, DressUp, ReturnPuzzleStage5,
     ReturnPuzzleStage11, ReturnPuzzleStage15, MasterQuestOpen, SpeakMewkin, Task, ReturnPuzzleStage1, NewMewkinRelease,
     dummy_0008, dummy_0009, dummy_0010, dummy_0011, TaskNext, MewkinChanceResult, FirstLoginBonus, Shop2, SurveyMewkin,
     AdMobMewkin, MasterQuestPlay, CompetitionRankingOpen, DressItemGet, DressItemGetResult, SpecialOffer,
     SpecialOffer2, dummy_0012, dummy_0013, dummy_0014, SeasonPassESEvent, BingoEvent, MirelAreaOpen, MirelBuildingGet,
     MirelBuildingGet2, RireRireRushBoard, RirePowerRankUp, RirePowerGetSkill, GrunbelRace, MirelBuildingTicketGet,
     MirelBuildingTicketGet2, MirelBuildingTicketGet3, RirePowerSkillPopup, EatingContestTutorial,
     CoopMonsterBattleESEvent, CoopMonsterBattleESRewardBox, AttackToMonster, SearchEvent, SearchEventFriendAdd,
     BeginnerEvent, BeginnerEventBoomerang, FashionFortune, CoopMonsterBattleNSEvent, CoopMonsterBattleNSRewardBox,
     SeasonPassNSEvent, LogTrial, InAppAchievement, Max);

// Returns the tutorial that introduces a feature, or None. func is the feature's id.
Id ConvertFunctionReleaseIdToId(int32_t func);

// The step of the island's progress at which the tutorials of the first visit are over.
inline constexpr int32_t TUTORIAL_END_PROGRESS = 10;

struct TavroTutorialTimingData {
    int32_t CheckId;
    constexpr bool IsEnable(int32_t checkId) const { return checkId >= CheckId; }
};
inline constexpr TavroTutorialTimingData TutorialPuzzleButtonEnableTable[] = {{2}, {3}};

} // namespace Define::IslandTutorialData
