#pragma once

#include "app/states/GameState.h"

// The play: the home island and the puzzle's stages. Until they are there it says so and leads back to the title.
class GameStatePuzzle : public GameState {
protected:
    Routine LoadGameState() override;
    Routine UnloadGameState() override;

private:
    DESCRIBED(GameStatePuzzle);
};
