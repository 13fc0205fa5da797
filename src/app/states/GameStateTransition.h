#pragma once

#include "app/states/GameState.h"

// Ends the running game and restarts it from the title. It can also delete the downloads, and then ends the program.
class GameStateTransition : public GameState {
public:
    ENUM(State, int32_t, GoCityFromTitle, GoPuzzleFromTitle, ReturnTitleFromAnywhere,
         ReturnTitleFromAnywhereDeleteDLFiles);

    // Restarts the game. All restarts must use this function. With ReturnTitleFromAnywhereDeleteDLFiles, deletes all
    // downloads and ends the program instead.
    static void Restart(State kind = State::ReturnTitleFromAnywhere);
    // Deletes all downloads and ends the program. The next start fetches them again.
    static void RestartWithoutDownloads();

protected:
    Routine LoadGameState() override;

private:
    Routine ReturnToTitle();
    Routine DeleteDownloads();

    static inline Static<State> AddresWrite{State::ReturnTitleFromAnywhere};
    DESCRIBED(GameStateTransition);
};
