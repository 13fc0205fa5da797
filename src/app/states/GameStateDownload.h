#pragma once

#include "app/states/GameState.h"

// The player waits for a download; all else is the matter of the DownloadScreen.
class GameStateDownload : public GameState {
protected:
    Routine LoadGameState() override;

private:
    DESCRIBED(GameStateDownload);
};
