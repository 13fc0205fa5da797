#pragma once

#include "app/loading/ScreenFader.h"
#include "core/SceneSingleton.h"
#include "core/UpdateOrders.h"
#include "core/containers/StatusManager.h"
#include "engine/async/Routine.h"
#include "engine/values/DateTime.h"

namespace engine {
class Camera;
}
class GameState;
class UIRoot;

// Brings the game from its start to the title, and then from one state to the next behind a covered screen:
//     manager->SetFadeParam(Color::Black(), 0.5f, FadeType::NORMAL, TipsDisplay::PuzzleOther);
//     manager->SetNextGameState(GameStateType::Puzzle);
class GameStateManager : public SceneSingleton<GameStateManager>, public ScreenFader {
public:
    static constexpr int UpdateOrder = UpdateOrders::States;

    // A state's name is also that of its class, behind "GameState", and of its scene, before "Scene".
    ENUM(GameStateType, int32_t, Title, Puzzle, Transition, Download, StageEditor, Evaluation);
    ENUM(StateStep, int32_t, init, Wait, Load, FadeIn, Main, PrepareNext, FadeOut, UnLoadSceneData, UnLoadScene);

    // Accepted at any time; one that comes during a change begins the change anew.
    void SetNextGameState(GameStateType nextState);
    // Between two states, when nothing may be pressed.
    bool IsBusy() const { return state.GetStatus() != StateStep::Main; }
    bool IsLeaving() const { return state.GetStatus() >= StateStep::PrepareNext; } // the present one
    bool EnableBackgroundProcess() const { return CurrentState == GameStateType::Title; }

    Ref<GameState> GetGameState() const { return m_GameState; }
    template <class T>
    Ref<T> GetGameState() const {
        return m_GameState.As<T>();
    }
    GameStateType CurrentState = GameStateType::Title, NextGameState = GameStateType::Title,
                  PrevState = GameStateType::Title;
    Dict<GameStateType, DateTime> LastLoadTime; // when a state of this type was last made, in the server's time

    bool FadeSkip = false;         // for the next fade alone
    bool ManualFadeInSkip = false; // the state that comes shows itself when it wants to

    Ref<UIRoot> mUIRoot; // none until the start has made it
    bool IsInitilized = false;

    void OnStart() override;
    void OnUpdate() override;

private:
    Component& FadeHost() override { return *this; }
    FadeParts GetFadeParts() override;
    Ref<GameState> CreateGameState(GameStateType newState);
    void Step();

    // The road from the start of the program to the title.
    Routine Start();
    Routine OpenUIRoot();
    Routine PrepareAssets();
    Routine CheckDownloads();

    StatusManager<StateStep> state{StateStep::init};
    Ref<GameState> m_GameState;
    SceneOperation unloadSceneAsync;
    DESCRIBED(GameStateManager);
};
