/*
 * Decides whether the player may start, given what has been downloaded so far, and brings the
 * schedules and the asset catalog up to date. CheckDownload starts StartPlay, which waits for
 * PrepareDownloads and then either calls the callback or lets the title wait again. The steps
 * share the player's OtherFlag bits and DLResMode: CheckDownloadRoutine changes them, and
 * PrepareDownloads reads the flags afterwards to choose whether UseDownloads runs.
 * UpdateScheduleRoutine goes through its server requests one at a time and ends with the catalog.
 */
#include "app/states/GameStateTransition.h"
#include "app/title/GameStateTitle.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/StageAdjustManager.h"
#include "engine/files/Log.h"
#include "events/ScheduleHooks.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ConnectingPanel.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "ui/dialogs/AssetsDLPopup.h"
#include "ui/dialogs/CommonPopup.h"

namespace {

using Define::Common::DownloadResourceMode;
using Flag = Define::OtherFlag::Id;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
bool HasFlag(Flag flag) { return ThePlayer().OtherFlag.IsOn(flag); }

// Marks the downloads that the server or a new version demanded as done. Returns false if there were none.
bool SettleForced() {
    if (!HasFlag(Flag::FirstResourceDownloadCoercion) && !HasFlag(Flag::ForceDownloadAfterVersionUp)) return false;
    ThePlayer().OtherFlag.Off(Flag::FirstResourceDownloadCoercion);
    ThePlayer().OtherFlag.Off(Flag::ForceDownloadAfterVersionUp);
    Data::UserData::Instance()->SavePlayerData();
    return true;
}

void HoldIndicator(bool holds) {
    if (const Ref<ConnectingPanel> panel = ConnectingPanel::Find()) panel->ShowManual(holds, false);
}

} // namespace

void GameStateTitle::CheckDownload(const Callback<>& success) {
    ThePlayer().AutoTitleResCheck = false; // this is the check that the flag asks for
    StartRoutine(StartPlay(success));
}

// The callback is taken by value, since the routine can outlive the call that starts it and a
// reference could dangle.
Routine GameStateTitle::StartPlay(Callback<> success) {
    bool mayPlay = false;
    // Carries the error text out of the handler, because C++ allows no co_await inside a catch
    // block. After an error mayPlay is still false, so the title waits again once the dialog is
    // closed.
    Text problem;
    try {
        mayPlay = co_await PrepareDownloads();
    } catch (...) {
        problem = DescribeError(std::current_exception());
        Log::Error("The downloads before the play: " + problem.Str());
    }
    if (!problem.IsEmpty())
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("COMMON_ERROR"), problem);
    if (mayPlay) success();
    else WaitAgain();
}

Task<bool> GameStateTitle::PrepareDownloads() {
    const bool hasBegun = HasFlag(Flag::FirstResourceDownloadingInTheBack) || HasFlag(Flag::FirstResourceDownloaded);
    if (GetService().OfflineMode) {
        // Missing or outdated downloads must wait for the server. Until then, the game uses the built-in data.
        const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
        if (hasBegun && co_await layer->GetDownloadSizeAsync(layer->GetAllLabels()) < 1) co_await UseDownloads();
        co_return true;
    }
    if (!hasBegun) {
        SettleForced();
        co_return true;
    }
    if (HasFlag(Flag::FirstResourceDownloaded)) {
        // Full gets past the early return in CheckDownloadRoutine, so files that are missing or
        // out of date are measured and asked for, whatever the mode was before.
        ThePlayer().DLResMode = DownloadResourceMode::Full;
        Data::UserData::Instance()->SavePlayerData();
    }
    const bool mayPlay = co_await CheckDownloadRoutine();
    if (!mayPlay) co_return false;
    // Settled only after the check, which reads FirstResourceDownloadCoercion to choose its
    // question. If the player refuses, this line isn't reached and the flags stay on for the next
    // attempt.
    const bool wasForced = SettleForced();
    if (wasForced || HasFlag(Flag::FirstResourceDownloaded)) co_await UseDownloads();
    co_return true;
}

Task<> GameStateTitle::UseDownloads() {
    if (!AddressablePseudo::Instance()->HasExternalCatalog()) co_return; // the server has no downloads yet
    ItemHelper::SetDownloadedAtlasAddress();
    for (int32_t tries = 0;;) {
        const bool isWhole = co_await MasterDataLoader::LoadDownloaded();
        if (isWhole || IsLeaving()) co_return;
        // Tested again in each round, because the service can go offline while the load is
        // awaited. The built-in tables are then loaded instead, and the loop ends.
        if (GetService().OfflineMode) {
            co_await MasterDataLoader::LoadBuiltIn();
            co_return;
        }
        tries = co_await PopupManager::ShowRemoteABDLError(tries);
    }
}

Task<bool> GameStateTitle::CheckDownloadRoutine() {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    co_await Until([&] { return !layer->IsBusy(); });
    Data::User::Player& player = ThePlayer();
    if (player.DLResMode == DownloadResourceMode::Yet) DownloadManager::instance->RequestFirstDownload();
    const bool isCompact = player.DLResMode == DownloadResourceMode::Compact;
    // Only Compact and Full can hold up the play; a player in another mode starts without a size
    // check.
    if (!isCompact && player.DLResMode != DownloadResourceMode::Full) co_return true;

    const List<Text> labels = layer->GetAllLabels();
    const int64_t missing = co_await layer->GetDownloadSizeAsync(labels);
    if (missing < 1) {
        // PrepareDownloads reads this flag right after the return and then loads the downloaded
        // tables.
        player.OtherFlag.On(Flag::FirstResourceDownloaded);
        co_return true;
    }
    // Players who use only a part of the downloads may continue without the rest, unless the downloads have a new
    // version.
    const bool wantsAll = !isCompact || player.OtherFlag.IsOn(Flag::VerifyDownloadResource);
    // Example: in Compact with VerifyDownloadResource on and an unchanged catalog, the player is
    // offered the full download and may refuse. With that flag off, wantsAll is false, the mode
    // stays Compact and a refusal returns false. In Full, a refusal always returns false.
    const bool isOptional = isCompact && wantsAll && !layer->HasUpdatableCatalog && !player.CatalogChanged;
    const DownloadResourceMode next = wantsAll ? DownloadResourceMode::Full : player.DLResMode;
    const Text question = isOptional                                     ? "RESOURCEDL_NEED_FULL"
                          : HasFlag(Flag::FirstResourceDownloadCoercion) ? "RESOURCEDL_NEED_AGAIN"
                                                                         : "RESOURCEDL_NEED_UPDATE";

    // A download in the background may fetch files during this wait, so the size is measured
    // again: 300 bytes missing before and 0 now means no dialog.
    co_await Until([] { return !DownloadManager::instance->IsBusy(); });
    const int64_t left = co_await layer->GetDownloadSizeAsync(labels);
    if (left < 1) {
        player.DLResMode = next;
        player.CatalogChanged = false;
        co_return true;
    }
    const auto choice = co_await AssetsDLPopup::ShowDownload(labels, question);
    if (choice == AssetsDLPopup::SELECT::DL) player.DLResMode = next;
    co_return choice == AssetsDLPopup::SELECT::DL || isOptional;
}

Task<> GameStateTitle::UpdateScheduleRoutine() {
    if (GetService().OfflineMode) co_return;
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    schedules->ClearResponce();
    schedules->StartGetScheduleConnection(false, {}, {}, true);
    co_await Until([&] { return !schedules->IsConnecting(); }); // another caller may have started the request
    if (IsLeaving()) co_return;
    PutSchedulesInForce();
    // Players with BeforeV2000User on are left out until ConvertV2000 is on too; AnnounceSales
    // runs in either case.
    if (!HasFlag(Flag::BeforeV2000User) || HasFlag(Flag::ConvertV2000)) ScheduleHooks::ListSales();
    ScheduleHooks::AnnounceSales();

    const Ref<StageAdjustManager> adjusts = StageAdjustManager::Instance();
    adjusts->RequestGetStageAdjust();
    co_await Until([&] { return !adjusts->IsRequesting; });
    adjusts->LoadLatest();
    co_await LoadRemoteCatalog();
}

// Loads the server's new catalog. With the old one, the game would request files that no longer exist.
Task<> GameStateTitle::LoadRemoteCatalog() {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    co_await Until([&] { return !layer->IsBusy(); });
    while (layer->HasUpdatableCatalog && !IsLeaving()) {
        HoldIndicator(true);
        co_await layer->LoadRemoteCatalog();
        HoldIndicator(false);
        if (!layer->HasUpdatableCatalog) co_return;
        // New players can start without the catalog, since the data for the first hours is built in.
        if (!layer->HasExternalCatalog() && !HasFlag(Flag::FirstResourceDownloaded))
            co_return layer->ResetUpdatableCatalogFlag();
        const bool startsOver = co_await AskAfterFailure("NETWORKERROR_RETRY_BTN", "NETWORKERROR_REBOOT_BTN",
                                                         PopupManager::CloseType::Back);
        // The first button, the "no", tries again through the loop. After a restart, the loop ends
        // by IsLeaving.
        if (startsOver) GameStateTransition::Restart();
    }
}
