#pragma once

#include "core/Prelude.h"

class PuzzleGame;

// Reports the end of a play, won or lost, to analytics and to the player's own statistics.
namespace FinishLogs {

ENUM(Result, int32_t, Win = 1, Lose, ShuffleLose, GiveUp, RepelLose);

// Sends the record for this type of stage. Some types have none. Counts the play for each goal of the stage.
void SendFinish(const PuzzleGame& game, Result result);
Text GetActionLogConditionJson(const PuzzleGame& game); // also counts the play for each goal

// Notes in the log of the play which prize the stage offers.
void SetMewkinChancePuzzleLog();

void LogMaterials(Dict<int32_t, int32_t>& found); // reports the materials, and clears the list
void NoteEndOfPlay(const PuzzleGame& game);       // completes the log of the play
void WriteLog_GameEnd_Win(bool isFirstClear, int32_t star, int32_t newStars);
void WriteLog_GameEnd_Lose();

} // namespace FinishLogs
