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
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(GameStateTransition);

void GameStateTransition::Restart(State kind) {
    if (kind != State::ReturnTitleFromAnywhere) AddresWrite = kind; // what closes on the way may ask for less
    tavro_App_API::ApiRequest::RemoveAllConnection();               // leaving a state waits for its calls
    constexpr auto Next = GameStateManager::GameStateType::Transition;
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    // A notice that wants the same may have been closed on the way.
    if (manager->IsLeaving() && manager->NextGameState == Next) return;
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
    // The managers stand in the main scene and come anew with it; the new ones read the save again.
    Data::UserData::DeleteInstance();
    // Until then nothing is written: whatever still runs would put an empty save in the place of the player's.
    Data::UserData::Instance()->mIsDeleted = true;
    Scenes::LoadAlone("GameStateMain");
}

// What can't be deleted must not keep the program from ending.
static void DeleteDLFile(const Text& folder) {
    Text outcome = "faied because not exist"; // as the receiver knows it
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

// The program ends, since much of what it holds came from these files.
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
