#include "app/states/GameStateTransition.h"

#include "analytics/SessionLogs.h"
#include "app/GameMain.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "assets/TMPFontSetter.h"
#include "core/define/OtherFlag.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/objects/Scene.h"
#include "puzzle/stage/StageEnd.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GameStateTransition);

void GameStateTransition::Restart(State kind) {
    // A dialog that closes on the way may call this again without the deletion.
    if (kind != State::ReturnTitleFromAnywhere) AddresWrite = kind;
    tavro_App_API::ApiRequest::RemoveAllConnection(); // leaving a state waits for its requests
    constexpr auto Next = GameStateManager::GameStateType::Transition;
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    // Another restart is in progress, for example from a dialog that has just been closed.
    if (manager->IsLeaving() && manager->NextGameState == Next) return;
    StageEnd::LeaveStage();
    manager->SetFadeParam(Color::Black, 0.5f, FadeType::NORMAL, TipsDisplay::PuzzleOther);
    manager->SetNextGameState(Next);
}

void GameStateTransition::RestartWithoutDownloads() {
    using Flag = Define::OtherFlag::Id;
    if (DownloadManager::instance) DownloadManager::instance->DisposeDownload();
    const Shared<Data::UserData> data = Data::UserData::Instance();
    Data::User::Player& player = *data->mPlayer;
    player.CanOfflineMode = false;
    if (player.OtherFlag.IsOn(Flag::FirstResourceDownloaded)) player.OtherFlag.On(Flag::FirstResourceDownloadCoercion);
    if (player.OtherFlag.IsOn(Flag::FontDownloaded)) {
        player.OtherFlag.Off(Flag::FontDownloaded);
        TMPFontSetter::Reset();
        LocalizeManager::Reset();
    }
    data->SavePlayerData();
    PopupManager::Instance()->CloseAll();
    Restart(State::ReturnTitleFromAnywhereDeleteDLFiles);
}

Routine GameStateTransition::LoadGameState() {
    GameStateManager::Instance()->FadeSkip = true;
    const State kind = std::exchange(static_cast<State&>(AddresWrite), State::ReturnTitleFromAnywhere);
    Time::SetScale(1);
    if (DownloadManager::instance) DownloadManager::instance->DisposeDownload();
    TMPFontSetter::ClearCurrentKey();
    PopupManager::Instance()->DeleteAll();
    StartRoutine(kind == State::ReturnTitleFromAnywhereDeleteDLFiles ? DeleteDownloads() : ReturnToTitle());
    co_return;
}

Routine GameStateTransition::ReturnToTitle() {
    co_await Seconds(0);
    ResManager::Instance()->UnloadAndReleseAll();
    // The managers belong to the main scene. The new ones read the save again.
    Data::UserData::DeleteInstance();
    // Until then nothing may be saved: code that still runs would replace the player's save by an empty one.
    Data::UserData::Instance()->mIsDeleted = true;
    Scenes::LoadAlone("GameStateMain");
}

// Ignores errors, so that the program ends in any case.
static void DeleteDLFile(const Text& folder) {
    Text outcome = "faied because not exist"; // spelt as the analytics expect it
    try {
        if (Files::FolderExists(folder)) {
            Files::EmptyFolder(folder);
            outcome = "success";
        }
    } catch (const std::exception& error) {
        Log::Error("Downloads: " + std::string(error.what()));
        outcome = "exception";
    }
    ActionLog::Send_error_research({.title = "Delete Download File", .body = outcome});
}

// Ends the program, since it still uses much data from the deleted files.
Routine GameStateTransition::DeleteDownloads() {
    LocalizeManager::ClearWordingDict();
    LocalizeManager::SetDownlodedFontDataFlag(false);
    const Shared<Data::UserData> data = Data::UserData::Instance();
    data->mPlayer->AutoTitleResCheck = true;
    data->SavePlayerData();
    data->SaveOptions();
    ResManager::Instance()->UnloadAndReleseAll();
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    layer->ReleaseAll();
    layer->ClearDownloadSize();
    DeleteDLFile(AddressablePseudo::OnDevice("aa"));
    layer->SetupLocalHashifNeeds();
    co_await RealSeconds(1);
    GameMain::ApplicationQuit();
}
