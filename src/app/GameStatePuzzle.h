#pragma once

#include "app/GameState.h"

// The play: the home island and the puzzle's stages.
class GameStatePuzzle : public GameState {
private:
    DESCRIBED(GameStatePuzzle);
};
