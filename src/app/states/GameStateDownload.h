#pragma once

#include "app/states/GameState.h"

// The state while the player waits for a download. DownloadScreen does the work.
class GameStateDownload : public GameState {
protected:
    Routine LoadGameState() override;

private:
    DESCRIBED(GameStateDownload);
};
