#pragma once

#include "core/Prelude.h"
#include "core/UpdateOrders.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

// Base of the game's main states, such as the title, the puzzle and a download. Each state has a scene named after it,
// and exists until the game changes to another state.
//     class GameStatePuzzle : public GameState {
//         Routine LoadGameState() override;   // when its scene is there
//         void OnPlay() override;             // each frame from then on
//         Routine UnloadGameState() override; // before it is destroyed
//     };
class GameState : public Component {
public:
    static constexpr int UpdateOrder = UpdateOrders::State;

    Text GameStateKey = "";      // "Title"
    Text mNextGameStateKey = ""; // the key of the next state, or empty

    bool IsReady() const { return loadFinished; }
    bool IsFinish() const { return unloadFinished; }

    // Starts to unload the state. With connectWait, first waits for the requests to the server that the player has
    // caused.
    void Unload(bool connectWait = true);

protected:
    virtual Routine LoadGameState() { co_return; }
    virtual void OnPlay() {}
    virtual Routine UnloadGameState() { co_return; }

    void OnStart() override;
    void OnUpdate() final;

private:
    Routine Load();
    Routine Release(bool connectWait);

    bool loadFinished = false, unloadFinished = false;
    Routine m_Releasing;
};
