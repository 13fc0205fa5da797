#pragma once

#include "core/Prelude.h"
#include "core/UpdateOrders.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

// What the game is doing as a whole: the title, the play, a download. Each state has a scene of its own name and lives
// until the game leaves it.
//     class GameStatePuzzle : public GameState {
//         Routine LoadGameState() override;   // when its scene is there
//         void OnPlay() override;             // each frame from then on
//         Routine UnloadGameState() override; // before it is destroyed
//     };
class GameState : public Component {
public:
    static constexpr int UpdateOrder = UpdateOrders::State;

    Text GameStateKey = "";      // "Title"
    Text mNextGameStateKey = ""; // of the state that was asked for

    bool IsReady() const { return loadFinished; }
    bool IsFinish() const { return unloadFinished; }

    // Ends the state. With connectWait it first lets the calls end that the player has asked for.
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
