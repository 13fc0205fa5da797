#pragma once

#include "app/states/GameState.h"

// Tears the running game down and starts it over from the title, or ends the program so that the next start does.
class GameStateTransition : public GameState {
public:
    ENUM(State, int32_t, GoCityFromTitle, GoPuzzleFromTitle, ReturnTitleFromAnywhere,
         ReturnTitleFromAnywhereDeleteDLFiles);

    // The one way to start over, from anywhere. All that was downloaded can go with it.
    static void Restart(State kind = State::ReturnTitleFromAnywhere);
    // The next start downloads them anew.
    static void RestartWithoutDownloads();

protected:
    Routine LoadGameState() override;

private:
    Routine ReturnToTitle();
    Routine DeleteDownloads();

    static inline Static<State> AddresWrite{State::ReturnTitleFromAnywhere};
    DESCRIBED(GameStateTransition);
};
