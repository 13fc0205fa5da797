#pragma once

#include "puzzle/PuzzleGame.h"

// Plays a lesson as it asks: taps through its texts and makes its moves. Call this in each frame. Returns true after a
// move.
bool ObeyLesson(PuzzleGame& game);
