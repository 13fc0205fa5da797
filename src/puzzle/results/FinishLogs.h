#pragma once

#include "core/Prelude.h"

class PuzzleGame;

// What the analytics and the player's own record learn of a play that has ended, won or lost.
namespace FinishLogs {

ENUM(Result, int32_t, Win = 1, Lose, ShuffleLose, GiveUp, RepelLose);

// The record of the stage's kind; some kinds have none. Counts the play for each of its goals.
void SendFinish(const PuzzleGame& game, Result result);
Text GetActionLogConditionJson(const PuzzleGame& game);

// The prize for which the stage is played, for the log of the play.
void SetMewkinChancePuzzleLog();

void LogMaterials(Dict<int32_t, int32_t>& found); // and forgets them
void NoteEndOfPlay(const PuzzleGame& game);       // in the log of the play
void WriteLog_GameEnd_Win(bool isFirstClear, int32_t star, int32_t newStars);
void WriteLog_GameEnd_Lose();

} // namespace FinishLogs
