#include "app/GameMain.h"

#include "app/ConnectSubsystems.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/Attempt.h"
#include "engine/files/Folders.h"
#include "engine/frame/FrameLoop.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Device.h"
#include "engine/platform/Extras.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"
#include "popups/player/AccountDeletion.h"
#include "popups/player/MigrateManager.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/stage/StageEnd.h"
#include "save/UserData.h"
#include "server/records/SessionRecords.h"
#include "session/DeepLinkDetector.h"
#include "session/GameInput.h"
#include "session/LoadWatch.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GameMain);

// Ends the program if the player has copied the game of another computer here meanwhile. The next start takes it over.
// Without the focus, it waits until the player comes back, who may still be copying.
static void EndIfReplaced(bool focused) {
    if (!focused || GameMain::IsQuitting || !Device::Get().IsInstallationCopied()) return;
    Desktop::Get().Tell("Tavro", LocalizeManager::GetWording("BACKUP_REPLACED_DESC"));
    GameMain::ApplicationQuit();
}

void GameMain::LateAwake() {
    InitGameFinished = IsQuitting = false;
    GetService() = {};
    GetGameInput() = {};
    GetLoadWatch() = {};
    GetStageContext().StartAfresh();
    PuzzleUtil::SetRandomSeed(Random::Range(INT32_MIN, INT32_MAX));
    ConnectSubsystems();
    OnAppFocus().Subscribe(this, &EndIfReplaced);
    StartRoutine(EndWhenReplaced());
    DeepLinkDetector::Instance(); // starts to listen for links
}

// Notices the other game while the window keeps the focus: nothing that is played from then on can be saved. If a check
// fails, because the disk can't be read, the next one is made all the same.
Routine GameMain::EndWhenReplaced() {
    constexpr float SecondsBetweenChecks = 10;
    for (;;) {
        co_await RealSeconds(SecondsBetweenChecks);
        Attempt("The check for a copied game", [this] { EndIfReplaced(m_HasFocus); });
    }
}

Ref<GameStateManager> GameMain::StateManager() { return GameStateManager::Instance(); }

void GameMain::InitGame() {
    InitGameFinished = true;
    IsQuitting = false;
}

void GameMain::OnUpdate() { GetLoadWatch().Update(); }

void GameMain::OnFocus(bool focused) {
    m_HasFocus = focused;
    m_OnAppFocus.Next(focused);
}

void GameMain::OnPause(bool paused) {
    const Ref<SoundManager> sound = SoundManager::Instance();
    if (paused) sound->PauseBGM();
    else sound->UnPauseBGM();
    const Ref<PopupBase> front = paused ? nullptr : PopupManager::Instance()->CurrentPopup();
    if (front && front->Id() == "ContinuePopup") GetGameInput().IsContinueBlock = true;
    // Before the log-in, nobody needs to know that the game has come back.
    if (paused || !tavro_App_API::LoginDevicesResponse::TavroSessionId().IsEmpty()) m_OnAppPause.Next(paused);
}

// Sends the save to the server, since the player may continue on another computer. main() waits for that.
static void UploadLastSave() {
    const bool hasLoggedIn =
        GameStateManager::IsExist() && GameStateManager::Instance()->GetGameState() && !GetService().OfflineMode;
    if (!hasLoggedIn || Data::UserData::Instance()->mIsDeleted) return;
    // The account may already belong to another save, or to none.
    if (AccountDeletion::IsUnanswered() || (MigrateManager::IsExist() && MigrateManager::Instance()->IsTakingOver()))
        return;
    UserDataManager::Instance()->UploadSave({}, {}, {.Mute = true, .Force = true});
}

void GameMain::OnQuit() {
    if (!IsQuitting) ApplicationQuit();
    StageEnd::LeaveStage();
    UploadLastSave();
}

void GameMain::GPGSUnlockAchievement(const Text& id) {
    if (IsLoaded) Achievements::Get().Unlock(id);
}

int64_t GameMain::MegabytesToUnpack() {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const int64_t size = layer->GetBuiltinDataSize(layer->GetAllLabels());
    return size < Device::Get().FreeSpace(Folders::Data().View()) ? 0 : DownloadManager::MegabytesNeeded(size);
}

void GameMain::EndIncomplete() {
    if (IsQuitting) return;
    const int64_t needed = MegabytesToUnpack();
    Desktop::Get().Tell(
        "Tavro can't start",
        needed == 0 ? "Files of the game are missing or damaged. Please install it again."
                    : Format("The disk has too little room. The game needs {0} MB in {1}.", needed, Folders::Data()));
    ApplicationQuit();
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
