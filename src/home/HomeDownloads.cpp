/*
 * Decides whether the home should ask for the full download, runs its dialogs, and then switches
 * to the downloaded data. IsDue combines two flags saved with the player and a refusal kept in the
 * home's Requests, which the coroutines below update. Once FirstResourceDownloadedAfterReloaded is
 * set, the download is no longer due.
 */
#include "home/HomeDownloads.h"

#include "app/states/GameStateManager.h"
#include "assets/AddressablePseudo.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Reply.h"
#include "home/HomeRequests.h"
#include "home/HomeSetup.h"
#include "popups/player/WholeDownload.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "ui/dialogs/AssetsDLPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"

using Flag = Define::OtherFlag::Id;

namespace {

bool Has(Flag flag) { return Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(flag); }

void Remember(Flag flag) {
    Data::UserData::Instance()->mPlayer->OtherFlag.On(flag);
    Data::UserData::Instance()->SavePlayerData();
}

bool HasServer() {
    return !GetService().OfflineMode && GetTables().mSettingManifest && ZUNBridge::IsInternetReachable();
}

// Sends a log-in, from which the server learns what the player has downloaded.
Task<> TellServer() {
    using namespace tavro_App_API;
    constexpr int32_t AfterDownload = 3;
    const Reply<bool> heard;
    // Success and error both answer the same reply, since the coroutine would otherwise wait
    // forever after an error. The result is ignored, so a failed log-in doesn't stop the caller.
    ApiRequest::PostLogin(AfterDownload, heard.Tells<const Shared<LoginDevicesResponse>&>(true),
                          heard.Tells<const Shared<ErrorResponse>&>(false), {.Mute = true});
    co_await heard.Get();
}

} // namespace

// The server is needed only while files are missing: a player in offline mode with
// FirstResourceDownloaded set is still due, as the data has yet to be taken over.
bool HomeDownloads::IsDue(HomeGame& home) {
    return !Has(Flag::FirstResourceDownloadedAfterReloaded) && !home.Requests->m_HasRefusedDownload &&
           Data::UserData::Instance()->mIsland->IsPassedProgressKey("S0000_18") &&
           (HasServer() || Has(Flag::FirstResourceDownloaded));
}

Task<> HomeDownloads::OnForceDownLoad_Enter(HomeGame& home) {
    if (!co_await WholeDownload::IsKnown()) {
        home.Requests->m_HasRefusedDownload = true; // the next home asks again
        co_return;
    }
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const List<Text> labels = layer->GetAllLabels();
    // With nothing left to fetch, the flag is saved without a dialog. Otherwise each choice except
    // DL counts as a refusal.
    if (co_await layer->GetDownloadSizeAsync(labels) < 1) {
        Remember(Flag::FirstResourceDownloaded);
    } else {
        const auto choice = co_await AssetsDLPopup::ShowDownload(labels, "RESOURCEDL_NEED_FULL", true);
        home.Requests->m_HasRefusedDownload = choice != AssetsDLPopup::SELECT::DL;
    }
}

Task<> HomeDownloads::OnDownloadingProgress_Enter(HomeGame& home) {
    if (HasServer()) {
        // Read before the dialog, since the state may change while it is open. If the download
        // wasn't due, the refusal ends up false whatever the player chooses.
        const bool isForced = IsDue(home);
        const auto choice = co_await AssetsDLPopup::ShowDownloadProgress(isForced);
        home.Requests->m_HasRefusedDownload = isForced && choice != AssetsDLPopup::SELECT::DL;
    } else {
        co_await NetworkErrorPopup::LeadToTitle();
    }
}

Task<> HomeDownloads::OnFirstDownloadAfterReload_Enter(HomeGame& home) {
    // Saved before the first wait, so IsDue is already false if the game ends during the loading
    // below.
    Remember(Flag::FirstResourceDownloadedAfterReloaded);
    // Leaving here also skips the log-in and the change to the puzzle.
    if (home.Setup->IsBuiltOfDownloads) co_return; // the title has already loaded them
    if (!MasterDataLoader::IsRemoteDataLoaded) {   // a download in the foreground loads them itself
        ItemHelper::SetDownloadedAtlasAddress();
        const bool isWhole = co_await MasterDataLoader::LoadDownloaded();
        // The built-in data stands in for an incomplete load, and the steps below run in either
        // case.
        if (!isWhole) co_await MasterDataLoader::LoadBuiltIn(); // the next start tries again
    }
    co_await TellServer();
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    // The fade has to be set before the next state is requested, so that the change finds it in
    // place.
    manager->SetFadeParam(Color::Black, 0.5f, FadeType::WAVESCREEN, TipsDisplay::InPuzzle);
    manager->SetNextGameState(GameStateManager::GameStateType::Puzzle);
}
