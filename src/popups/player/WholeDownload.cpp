/*
 * Decides whether the game's downloads are complete, in steps that build on each other. IsThere
 * calls Offer, which first calls IsKnown, because the labels and their size come from the
 * catalogs. Where the player agrees to a download or a restart, StartOver ends the current
 * session, so callers are told not to go on.
 */
#include "popups/player/WholeDownload.h"

#include "app/states/GameStateTransition.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "server/ConnectingPanel.h"
#include "session/MasterDataLoader.h"
#include "ui/dialogs/AssetsDLPopup.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"

using CloseType = PopupManager::CloseType;

static void StartOver() {
    PopupManager::Instance()->CloseAll();
    GameStateTransition::Restart();
}

Task<bool> WholeDownload::IsKnown() {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    // Such a build has no external catalog to wait for.
    if (layer->Catalog(AddressablePseudo::CatalogType::BuiltIn)->IsBuiltInOnly) co_return true;
    if (!layer->HasExternalCatalog()) {
        // Held until the end of this block, so the panel stays up for the whole load.
        const ConnectingPanel::Held connecting(false);
        co_await layer->LoadRemoteCatalog();
    }
    co_return layer->HasExternalCatalog();
}

Task<bool> WholeDownload::Offer(const char* question) {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    if (!co_await IsKnown()) {
        co_await NetworkErrorPopup::Tell();
        // Without the catalog nothing is known to be complete, so this counts as missing.
        co_return true;
    }
    const List<Text> labels = layer->GetAllLabels();
    if (co_await layer->GetDownloadSizeAsync(labels) < 1) co_return false;
    const auto choice = co_await AssetsDLPopup::ShowDownload(labels, question, false, false, CloseType::Back);
    if (choice == AssetsDLPopup::SELECT::DL) StartOver();
    // True also if the player declines, since the downloads are still missing then.
    co_return true;
}

Task<bool> WholeDownload::IsThere() {
    if (co_await Offer("RESOURCEDL_NEED_FULL")) co_return false;
    // Everything can be on the device while the session still runs without the remote data. A
    // restart is offered for that case, and the answer is false whatever the player chooses.
    if (MasterDataLoader::IsRemoteDataLoaded) co_return true;
    const Text question = LocalizeManager::GetWording("RESOURCEDL_ALREADY_DOWNLOADED");
    if (co_await CommonPopup::Ask("CommonPopup", CommonPopup::ButtonType::OkAndCancel, {}, question)) StartOver();
    co_return false;
}
