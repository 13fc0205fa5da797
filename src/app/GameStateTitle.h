#pragma once

#include "app/GameState.h"

// The title: from it the player goes to play.
class GameStateTitle : public GameState {
protected:
    Routine LoadGameState() override;
    Routine UnloadGameState() override;

private:
    DESCRIBED(GameStateTitle);
};
