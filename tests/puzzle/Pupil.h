#pragma once

#include "puzzle/PuzzleGame.h"

// An obedient player: he taps away what lessons tell him, and makes the moves that they show. Call it in each frame; it
// answers true when he has moved.
bool ObeyLesson(PuzzleGame& game);
