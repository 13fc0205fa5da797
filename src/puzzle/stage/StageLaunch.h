#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

struct BoardParameterData;
struct PuzzleStage;
struct PuzzleStageData;
namespace Define::Stage {
enum class EventType : int32_t;
}

// What lies between a stage on the map and a board that may be loaded.
//     if (co_await StageLaunch::Choose(StageLaunch::NextStageId())) StagePlayPopup::Open(false, play, cancel);
namespace StageLaunch {

int32_t NextStageId(); // of the player's way through the main stages

// Reads the stage into GetStageContext(). False, and nothing changes, when it, its definition or its board is not
// there.
Task<bool> Choose(int32_t stageId);
// Those of the island: the fight of this row of the RepelStageDatas, and the stage of a monster that holds a step up.
// They cost no hearts, and nothing else that runs counts there.
Task<bool> ChooseRepel(int32_t repelId);
Task<bool> ChooseBoss(int32_t stageId);
// The one that follows the stage just played: of its event, its quest or the city, or a monster that comes between.
Task<bool> ChooseNext();
// The next one that the event plays itself.
Task<bool> ChooseOfEvent(Define::Stage::EventType event);
// From the map: the next main stage or that of the master quest, or a monster that comes between.
Task<bool> ChooseFromHome(bool isMasterQuest);
// Reads the definition of the chosen stage anew, since a play leaves its marks there.
Task<> Refresh();

// The running event for which the stages of the city count; None for none. With the id of a schedule only that one.
Define::Stage::EventType EventOfCity(const Nullable<int32_t>& schedule = nullptr);

// None when it can't be loaded.
Task<Shared<PuzzleStageData>> LoadDefinition(int32_t stageDataId);
// The one that is played next. Whatever is told of a play from now on belongs to this one.
void SetDefinition(const Shared<PuzzleStageData>& definition);
Task<Shared<BoardParameterData>> LoadBoard(int32_t boardId);
Task<Shared<PuzzleStage>> Find(int32_t stageId); // of any city
Task<> TellNotLoaded();                          // the player, in a dialog
// Loads that of the stage after the chosen one, for the dialog that leads there.
Task<> PrepareNext();

bool CostsHeart();     // the chosen one; those for beginners don't
bool LendsBoomerang(); // the one of them that teaches it, and begins with it

// From now on records of what is used tell that it was for the chosen stage.
void NoteStage();

// Counts of plays belong to one stage: with another one they begin anew. Tells whether they did.
bool BeginCounts();
bool IsNewTry(); // of the stage that has begun: the player has played it before

// By wins in a row the player has become so strong for the chosen stage; below 0 where that does not count.
int32_t PowerUpLevel();

// How the player has come to the start.
struct Start {
    bool IsInfinityLife = false; // lives were without end
    bool HasHeartChance = false; // an advert was watched for a heart
};
// Takes what the chosen stage costs, and counts it as played. It is saved in one step, before the stage begins.
void Pay(const Start& start);
void GiveBack(); // the same, for a stage that can't be played

} // namespace StageLaunch
