#pragma once

#include "app/states/GameState.h"
#include "engine/async/Task.h"

namespace engine {
class Template;
}

// The state in which the game is played. It alternates between the island and the stages that the player chooses.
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
    Task<bool> StayHome(); // waits until the player chooses a stage; returns false if the home screen can't be shown
    Task<> PlayStages();
    void Show(const Shared<Template>& root);
    static void GoToTitle();
    void VideoAdRequestAll(bool isForced);

    Shared<Template> m_Island, m_Home, m_Puzzle;
    Ref<SceneObject> mGameRoot; // root of the current island or puzzle
    bool m_HasBegun = false;
    double m_LastAdRequest = 0;
    DESCRIBED(GameStatePuzzle);
};
