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

// Leads the game from its start to the title, and changes between states while the screen is covered:
//     manager->SetFadeParam(Color::Black(), 0.5f, FadeType::NORMAL, TipsDisplay::PuzzleOther);
//     manager->SetNextGameState(GameStateType::Puzzle);
class GameStateManager : public SceneSingleton<GameStateManager>, public ScreenFader {
public:
    static constexpr int UpdateOrder = UpdateOrders::States;

    // The names are also used for classes, after "GameState", and for scenes, before "Scene".
    ENUM(GameStateType, int32_t, Title, Puzzle, Transition, Download, StageEditor, Evaluation);
    ENUM(StateStep, int32_t, init, Wait, Load, FadeIn, Main, PrepareNext, FadeOut, UnLoadSceneData, UnLoadScene);

    // Changes to another state. May be called at any time. If a change is in progress, it starts over with this state.
    void SetNextGameState(GameStateType nextState);
    // True during a change of states, when no button may react.
    bool IsBusy() const { return state.GetStatus() != StateStep::Main; }
    // True while the current state is being left.
    bool IsLeaving() const { return state.GetStatus() >= StateStep::PrepareNext; }
    bool EnableBackgroundProcess() const { return CurrentState == GameStateType::Title; }

    Ref<GameState> GetGameState() const { return m_GameState; }
    template <class T>
    Ref<T> GetGameState() const {
        return m_GameState.As<T>();
    }
    GameStateType CurrentState = GameStateType::Title, NextGameState = GameStateType::Title,
                  PrevState = GameStateType::Title;
    Dict<GameStateType, DateTime> LastLoadTime; // when a state of this type was last created, in server time

    bool FadeSkip = false;         // skips the next fade
    bool ManualFadeInSkip = false; // the next state uncovers the screen by itself

    Ref<UIRoot> mUIRoot; // null until the start has created it
    bool IsInitilized = false;

    void OnStart() override;
    void OnUpdate() override;

private:
    Component& FadeHost() override { return *this; }
    FadeParts GetFadeParts() override;
    Ref<GameState> CreateGameState(GameStateType newState);
    void Step();

    // Leads from the start of the program to the title.
    Routine Start();
    Routine OpenUIRoot();
    Routine PrepareAssets();
    Routine CheckDownloads();

    StatusManager<StateStep> state{StateStep::init};
    Ref<GameState> m_GameState;
    SceneOperation unloadSceneAsync;
    DESCRIBED(GameStateManager);
};
