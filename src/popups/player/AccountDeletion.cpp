/*
 * Deletes the account on the server and, in a separate step, the data on this device. A key in the
 * preferences marks a request whose outcome isn't known yet, so that a later start can find it.
 */
#include "popups/player/AccountDeletion.h"

#include "analytics/AccountLogs.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "core/define/Migrate.h"
#include "engine/async/Reply.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/Folders.h"
#include "engine/files/Preferences.h"
#include "popups/player/MigrateManager.h"
#include "save/UserData.h"
#include "server/ApiRequest.h"
#include "ui/dialogs/CommonPopup.h"

void AccountDeletion::ClearDevice() {
    if (const Ref<DownloadManager>& downloads = DownloadManager::instance) downloads->DisposeDownload();
    // Set before the files go, so that the save is already marked as deleted while they are
    // removed.
    Data::UserData::Instance()->mIsDeleted = true;
    FinishWorkers(); // background tasks may still be writing files
    Folders::DeleteAll();
    Preferences::DeleteAll(); // also clears those in memory
}

Task<bool> AccountDeletion::Run() {
    ActionLog::Send_deletion_request();
    const Reply<> unlinked;
    MigrateManager::Instance()->UnlinkAppleID(unlinked);
    const bool isUnlinked = co_await unlinked.Get();
    // Stops before the key is set, so no request counts as unanswered.
    if (!isUnlinked) co_return false;
    Preferences::SetInt(Define::Migrate::DeletionKey, 1);
    // Written out before the request, or the key could be lost if the game is closed while
    // waiting.
    Preferences::Flush();
    const auto answer = co_await tavro_App_API::ApiRequest::PutMeAllDelete.Ask();
    if (answer) {
        // The key stays after a success; ClearDevice removes it with the other preferences.
        tavro_App_API::ApiRequest::CloseForGood();
        co_return true;
    }
    Forget();
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("COMMON_ERROR"),
                              LocalizeManager::GetWording("NETWORK_ERROR_RETRY"));
    co_return false;
}

bool AccountDeletion::IsUnanswered() { return Preferences::Contains(Define::Migrate::DeletionKey); }

void AccountDeletion::Forget() {
    Preferences::Delete(Define::Migrate::DeletionKey);
    Preferences::Flush();
}
