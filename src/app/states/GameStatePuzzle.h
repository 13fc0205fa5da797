#pragma once

#include "app/states/GameState.h"
#include "engine/async/Task.h"

namespace engine {
class Template;
}

// The play: from the island the player goes into a stage, plays it and those after it, and comes back.
class GameStatePuzzle : public GameState {
public:
    ENUM(MODE, int32_t, HOME, PUZZLE, SEARCH_EVENT);
    static inline Static<MODE> CurrentMode{MODE::HOME};

protected:
    Routine LoadGameState() override;
    void OnPlay() override;
    Routine UnloadGameState() override;

private:
    Task<> Play();
    Task<bool> StayHome(); // until a stage is chosen; false when the home can't be shown
    Task<> PlayStages();
    void Show(const Shared<Template>& root);
    static void GoToTitle();
    void VideoAdRequestAll(bool isForced);

    Shared<Template> m_Island, m_Home, m_Puzzle;
    Ref<SceneObject> mGameRoot; // of the one that is there
    bool m_HasBegun = false;
    double m_LastAdRequest = 0;
    DESCRIBED(GameStatePuzzle);
};
