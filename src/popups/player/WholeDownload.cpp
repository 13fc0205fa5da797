#include "popups/player/WholeDownload.h"

#include "app/states/GameStateTransition.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "assets/TMPFontSetter.h"
#include "core/define/OtherFlag.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/MasterDataLoader.h"
#include "ui/dialogs/AssetsDLPopup.h"
#include "ui/dialogs/CommonPopup.h"

using CloseType = PopupManager::CloseType;

using Restart = GameStateTransition::State;

static void StartOver(Restart kind = Restart::ReturnTitleFromAnywhere) {
    PopupManager::Instance()->CloseAll();
    GameStateTransition::Restart(kind);
}

Task<bool> WholeDownload::Offer(const char* question) {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const List<Text> labels = layer->GetAllLabels();
    if (co_await layer->GetDownloadSizeAsync(labels) < 1) co_return false;
    const auto choice = co_await AssetsDLPopup::ShowDownload(labels, question, false, false, CloseType::Back);
    if (choice == AssetsDLPopup::SELECT::DL) StartOver();
    co_return true;
}

Task<bool> WholeDownload::IsThere() {
    if (co_await Offer("RESOURCEDL_NEED_FULL")) co_return false;
    if (MasterDataLoader::IsRemoteDataLoaded) co_return true;
    const Text question = LocalizeManager::GetWording("RESOURCEDL_ALREADY_DOWNLOADED");
    if (co_await CommonPopup::Ask("CommonPopup", CommonPopup::ButtonType::OkAndCancel, {}, question)) StartOver();
    co_return false;
}

void WholeDownload::Clear() {
    using Flag = Define::OtherFlag::Id;
    DownloadManager::instance->DisposeDownload();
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
    StartOver(Restart::ReturnTitleFromAnywhereDeleteDLFiles);
}
