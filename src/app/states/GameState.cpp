/*
 * Takes a state through its life: Load brings its scene and runs LoadGameState, OnPlay then runs
 * each frame, and Unload starts Release. The flags are set last, so whoever polls IsReady or
 * IsFinish sees completed work.
 */
#include "app/states/GameState.h"

#include "assets/ResManager.h"
#include "engine/objects/Scene.h"
#include "events/ScheduleManager.h"
#include "server/ApiRequest.h"

void GameState::OnStart() { StartRoutine(Load()); }

void GameState::OnUpdate() {
    if (loadFinished) OnPlay();
}

Routine GameState::Load() {
    const Text scene = GameStateKey + "Scene";
    bool isThere = false; // true if the program was started in this scene
    for (const Ref<Scene>& loaded : Scenes::Loaded()) isThere |= loaded->Name() == scene;
    if (!isThere) co_await Scenes::Load(scene);
    co_await Seconds(0);
    co_await LoadGameState();
    loadFinished = true;
}

void GameState::Unload(bool connectWait) {
    // Repeated calls, during or after the release, do nothing.
    if (!unloadFinished && !m_Releasing.IsRunning()) m_Releasing = StartRoutine(Release(connectWait));
}

Routine GameState::Release(bool connectWait) {
    if (connectWait) co_await Until([] { return tavro_App_API::ApiRequest::AwaitedConnectionCount() == 0; });
    if (ScheduleManager::IsExist()) ScheduleManager::Instance()->ClearActions();
    co_await UnloadGameState();
    unloadFinished = true;
}
