#include "app/GameMain.h"

#include "app/ConnectSubsystems.h"
#include "app/GameStateManager.h"
#include "assets/SoundManager.h"
#include "engine/frame/FrameLoop.h"
#include "engine/platform/Desktop.h"
#include "server/records/SessionRecords.h"

COMPONENT(GameMain);

void GameMain::LateAwake() {
    InitGameFinished = IsQuitting = false;
    ConnectSubsystems();
}

Ref<GameStateManager> GameMain::StateManager() { return GameStateManager::Instance(); }

void GameMain::InitGame() {
    InitGameFinished = true;
    IsQuitting = false;
}

void GameMain::OnPause(bool paused) {
    const Ref<SoundManager> sound = SoundManager::Instance();
    if (paused) sound->PauseBGM();
    else sound->UnPauseBGM();
    // Nobody needs to hear of the return before the player is logged in.
    if (paused || !tavro_App_API::LoginDevicesResponse::TavroSessionId().IsEmpty()) m_OnAppPause.Next(paused);
}

void GameMain::OnQuit() {
    if (!IsQuitting) ApplicationQuit();
}

void GameMain::ApplicationQuit(const Text& openURL) {
    if (std::exchange(static_cast<bool&>(IsQuitting), true)) return;
    Instance()->StartRoutine(Instance()->Quit(openURL));
}

Routine GameMain::Quit(Text openURL) {
    co_await Seconds(0);
    if (!openURL.IsEmpty()) Desktop::Get().Browse(openURL);
    FrameLoop::RequestQuit();
}
