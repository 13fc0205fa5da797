/*
 * Changes the game from one main state to the next, by at most one step per frame.
 * SetNextGameState notes the target and restarts the steps. Step then fades out, unloads the old
 * state, its popups and its scene, creates the new state, waits until it is ready and fades in.
 * IsFadeFinished, IsFinish and IsReady hold the steps back until the work is done. CreateGameState
 * also resets the step, so its callers set the right one after it.
 */
#include "app/states/GameStateManager.h"

#include "app/GameMain.h"
#include "app/UIRoot.h"
#include "app/loading/LoadingGaugeController.h"
#include "app/states/GameState.h"
#include "core/DateTimeUtil.h"
#include "engine/files/Log.h"
#include "engine/frame/Application.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "server/ApiRequest.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GameStateManager);

// Developers can start the program in the scene of a state. This adds the scene with the managers.
static const StartHook s_AddManagers(StartStage::FirstSceneLoaded, [] {
    // "PuzzleScene" becomes "Puzzle", which is a state. A scene that isn't named after a state is
    // left alone.
    const Text state = Scenes::Active()->Name().Replace("Scene", "");
    if (ParseEnum<GameStateManager::GameStateType>(state).HasValue()) Scenes::Load("GameStateMain");
});

void GameStateManager::OnStart() {
    FadeSkip = true; // no fade, since the splash screen covers the title's start
    StartRoutine(Start());
}

void GameStateManager::OnUpdate() {
    Step();
    state.Update();
}

Ref<GameState> GameStateManager::CreateGameState(GameStateType newState) {
    const Text key = EnumName(newState);
    const Ref<SceneObject> object = SceneObject::Create("GameState" + key, GetTransform());
    // The class is found by its name: the enum's Download needs a class GameStateDownload.
    // Renaming only one of them leaves the state null.
    const Ref<GameState> made = object->AddComponent(("GameState" + key).View()).As<GameState>();
    if (made) made->GameStateKey = key;
    else Log::Error("There is no state of the game called " + key);
    CurrentState = newState;
    LastLoadTime.Put(newState, DateTimeUtil::Now());
    state.Reset(StateStep::FadeIn);
    return made;
}

void GameStateManager::SetNextGameState(GameStateType nextState) {
    // Read only when the new state is created, so if this is called again before then, the latest
    // target wins.
    NextGameState = nextState;
    PrevState = CurrentState;
    if (m_GameState) {
        m_GameState->mNextGameStateKey = EnumName(nextState);
    } else {
        m_GameState = CreateGameState(nextState);
        ResetFades();
        FadeSkip = false;
    }
    state.Reset(StateStep::PrepareNext, true);
}

void GameStateManager::Step() {
    switch (state.GetStatusAndMarkUsed()) {
        case StateStep::init:
            if (!IsFadeFinished) break;
            m_GameState = CreateGameState(PrevState);
            state.Change(StateStep::Wait);
            break;
        case StateStep::Wait:
            if (GameMain::InitGameFinished) state.Change(StateStep::Load);
            break;
        case StateStep::Load:
            // A state that couldn't be created is null and doesn't hold up the change.
            if (m_GameState && !m_GameState->IsReady()) break;
            if (const Ref<SceneObject> camera = Scenes::Find("InitialCamera")) camera->SetActive(false);
            // Without a fade, IsFadeFinished keeps its value, so the next step passes if the last
            // fade has ended. FadeSkip counts once, while ManualFadeInSkip isn't cleared here.
            if (!FadeSkip && !ManualFadeInSkip) FadeIn();
            FadeSkip = false;
            state.Change(StateStep::FadeIn);
            break;
        case StateStep::FadeIn:
            if (IsFadeFinished) state.Change(StateStep::Main);
            break;
        case StateStep::Main: break;
        case StateStep::PrepareNext:
            if (!FadeSkip) FadeOut();
            FadeSkip = false;
            state.Change(StateStep::FadeOut);
            break;
        case StateStep::FadeOut:
            // SetPercentage doesn't lower its target, so without this the bar would start where
            // the last loading ended.
            LoadingGaugeController::ResetPercentage();
            if (!IsFadeFinished) break;
            if (m_GameState) m_GameState->Unload();
            state.Change(StateStep::UnLoadSceneData);
            break;
        case StateStep::UnLoadSceneData: {
            const Ref<PopupManager> popups = PopupManager::Instance();
            const bool isAsked = popups->IsDisplayConnectionErrorPopup(), isLoading = popups->IsBusy();
            const bool isCovered = IsFadeout && mUIRoot &&
                                   popups->GetTransform()->Parent() != mUIRoot->FrontCanvas->GetTransform();
            // Closes a connection error dialog that is hidden behind the covered screen: the state isn't left while it
            // is open.
            if (isAsked && isCovered && !isLoading) popups->CurrentPopup()->Close(true);
            // isAsked was read before the Close above, so a dialog closed in this frame still
            // holds the step until the next one.
            if ((m_GameState && !m_GameState->IsFinish()) || isAsked || isLoading ||
                tavro_App_API::ApiRequest::AwaitedConnectionCount() > 0)
                break;
            popups->DeleteAll(); // they belong to the state that is being left
            popups->ChangeCanvas("UIRoot/NormalCanvas");
            // CurrentState must still name the old state here, because CreateGameState overwrites
            // it in the next step.
            unloadSceneAsync = Scenes::Unload(EnumName(CurrentState) + "Scene");
            state.Change(StateStep::UnLoadScene);
            break;
        }
        case StateStep::UnLoadScene:
            if (!unloadSceneAsync.IsDone()) break;
            if (m_GameState) Destroy(m_GameState->GetSceneObject());
            m_GameState = CreateGameState(NextGameState);
            state.Change(StateStep::Load);
            break;
    }
}

ScreenFader::FadeParts GameStateManager::GetFadeParts() { return mUIRoot ? mUIRoot->GetFadeParts() : FadeParts(); }
