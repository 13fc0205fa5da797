#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"

struct BoardParameterData;
struct PuzzleStage;
struct PuzzleStageData;
namespace Define::Stage {
enum class EventType : int32_t;
}

// Prepares a stage: everything between its choice on the map and the creation of its board.
//     if (co_await StageLaunch::Choose(StageLaunch::NextStageId())) StagePlayPopup::Open(false, play, cancel);
namespace StageLaunch {

int32_t NextStageId(); // returns the player's next main stage

// Loads the stage into GetStageContext(). Returns false, and changes nothing, if the stage, its definition or its board
// doesn't exist.
Task<bool> Choose(int32_t stageId);
// Choose a stage of the island: the battle in this row of RepelStageDatas, or the stage of a monster that blocks a
// step. These stages cost no hearts, and no event or campaign counts there.
Task<bool> ChooseRepel(int32_t repelId);
Task<bool> ChooseBoss(int32_t stageId);
// Chooses the stage that follows the last one, in its event, its quest or the city. It may be a monster that appears in
// between.
Task<bool> ChooseNext();
// Chooses the next stage of an event that has its own stages.
Task<bool> ChooseOfEvent(Define::Stage::EventType event);
// Chooses the stage that starts from the map: the next stage of the city or of the master quest, or a monster that
// appears in between.
Task<bool> ChooseFromHome(bool isMasterQuest);
// Reloads the definition of the chosen stage, since each play changes it.
Task<> Refresh();

// Returns the running event for which the city's stages count, or None. If schedule is set, only considers that
// schedule.
Define::Stage::EventType EventOfCity(const Nullable<int32_t>& schedule = nullptr);

// Returns null if the definition can't be loaded.
Task<Shared<PuzzleStageData>> LoadDefinition(int32_t stageDataId);
// Sets the definition of the next play. From now on, analytics belong to that play.
void SetDefinition(const Shared<PuzzleStageData>& definition);
Task<Shared<BoardParameterData>> LoadBoard(int32_t boardId);
Task<Shared<PuzzleStage>> Find(int32_t stageId); // in any city
Task<> TellNotLoaded();                          // informs the player in a dialog
// Loads the definition of the stage after the chosen one, for the dialog that offers it.
Task<> PrepareNext();

bool CostsHeart();     // for the chosen stage; beginner stages are free
bool LendsBoomerang(); // true for the beginner stage that introduces the boomerang booster and provides it

// From now on, analytics attribute used items to the chosen stage.
void NoteStage();

// Resets the counts of plays if the chosen stage isn't the one that they belong to. Returns true if it has done so.
bool BeginCounts();
bool IsNewTry(); // true if the player has played the current stage before

// Returns the power-up level, which the player has earned with consecutive wins. Returns -1 if it doesn't apply to the
// chosen stage.
int32_t PowerUpLevel();

// How the player has started the stage.
struct Start {
    bool IsInfinityLife = false; // with unlimited lives
    bool HasHeartChance = false; // after watching an advert for a heart
};
// Takes the price of the chosen stage, and counts the play. Saves everything together, before the stage begins.
void Pay(const Start& start);
void GiveBack(); // takes that back for a stage that can't be played

} // namespace StageLaunch
