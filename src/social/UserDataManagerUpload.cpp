#include "core/define/Migrate.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/files/Log.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Device.h"
#include "engine/text/Split.h"
#include "save/TransferSave.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/companions/Mewkin.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "server/ApiRequest.h"
#include "server/records/BackupRecords.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"

// Uploads the server's backup of the save.

using namespace tavro_App_API;

namespace {

constexpr int32_t SecondsBetweenUploads = 900;

List<GameData> MakeParts() {
    List<GameData> parts;
    parts.Add({.DataBody = Data::User::TransferSave::SerializeNowSaves(), .DataTag = "MAIN"});
    for (const auto& [tag, text] : Data::UserData::Instance()->mStages->MakeServerStageSaveBlocks(false))
        parts.Add({.DataBody = text, .DataTag = tag});
    return parts;
}

// Returns the values by which the server checks a backup.
Shared<GameDataVerifyParam> Describe() {
    const Data::UserData& data = *Data::UserData::Instance();
    const Data::User::Item& items = *data.mItem;
    const int32_t stage = data.mPlayer->mLatestClearStageID;
    return New<GameDataVerifyParam>(
        GameDataVerifyParam{.DictionaryCount = data.mMewkin->PossessionMewkinIdList.Count(),
                            .FreeCurrency = items.FreeJewel(),
                            .Level = stage > 0 ? StageIDHelper::StageIDToDisplayID(stage) : 0,
                            .MasterQuestLevel = data.mPlayer->CurrentMasterQuestID(),
                            .PaidCurrency = items.PaidJewel(),
                            .PlayTime = static_cast<int32_t>(data.mActionLogSaves->mTotalPlayTime),
                            .TotalGem = items.CumulativeFreeJewel(),
                            .UserName = data.mPlayer->UserName});
}

// Uploads the parts in several requests. They replace the old backup together, when the last one has arrived.
Task<bool> SendInTransaction(List<GameData> parts, CallOptions call) {
    const Shared<StartGameDataTransactionResponse> started =
        co_await ApiRequest::PostGamedataTransactionStart.Ask(call);
    if (!started || started->TransactionID.IsEmpty()) co_return false;
    List<Text> tags;
    while (tags.Count() < parts.Count()) {
        TransactionSaveGameDataRequest request{.TransactionID = started->TransactionID, .VerifyParam = Describe()};
        while (tags.Count() < parts.Count() && request.Data.Count() < ApiRequest::GAMEDATA_BACKUP_MAX_TAG) {
            const GameData& part = parts[tags.Count()];
            request.Data.Add(part);
            tags.Add(part.DataTag);
        }
        const Shared<ResponseBase> sent = co_await ApiRequest::PutGamedataTransactionBackup.Ask(request, call);
        if (!sent) co_return false;
    }
    const FinishGameDataTransactionRequest finish{.DataTags = Join(tags, ","), .TransactionID = started->TransactionID};
    const Shared<ResponseBase> finished = co_await ApiRequest::PostGamedataTransactionFinish.Ask(finish, call);
    co_return bool(finished);
}

Task<bool> Send(List<GameData> parts, CallOptions call) {
    const SaveGameDataRequest request{.Data = parts, .VerifyParam = Describe()};
    const Shared<ResponseBase> sent = co_await ApiRequest::PutGamedataBackup.Ask(request, call);
    co_return bool(sent);
}

} // namespace

void UserDataManager::UploadSave(const Callback<>& succeeded, const Callback<>& failed, const UploadOptions& options) {
    // Updates the device's backup copy of the save even if the server takes none. Otherwise, for example, newly
    // purchased jewels might not be in any copy.
    if (IsInitilized) Data::UserData::Instance()->MirrorSave();
    if (m_IsUploading) {
        m_IsOutdated = true;
        failed();
        return;
    }
    m_IsUploading = true;
    StartRoutine(UploadSaveRoutine(succeeded, failed, options));
}

void UserDataManager::UploadSaveImmediate(const Callback<>& succeeded, const Callback<>& failed,
                                          const UploadOptions& options) {
    mUploadBackupTimer = 0;
    UploadSave(succeeded, failed, options);
}

void UserDataManager::UploadForOtherDevices() {
    const bool hasCode = !Data::UserData::Instance()->mPlayer->MigratePassCode.IsEmpty();
    if (hasCode || Define::Migrate::HasAccount()) Instance()->UploadNow();
}

void UserDataManager::UploadNow() {
    UploadSoon();
    if (GetService().OfflineMode) return; // another device may have a newer save
    UploadSave({}, {}, {.Mute = true, .Force = true});
}

void UserDataManager::UploadSoon() {
    mUploadBackupTimer = 0;
    Preferences::SetInt(UploadTimerKey, 0);
}

Routine UserDataManager::UploadSaveRoutine(Callback<> succeeded, Callback<> failed, UploadOptions options) {
    bool isUploaded = false;
    try {
        isUploaded = co_await Upload(options);
    } catch (...) {
        Log::Error("The copy of the save for the server: " + DescribeError(std::current_exception()));
    }
    // m_IsUploading is still set, so that a callback that retries can't start the next upload in the same frame.
    (isUploaded ? succeeded : failed)();
    m_IsUploading = false;
    // Another upload was requested meanwhile, for example because of purchased jewels that this backup lacks.
    if (!std::exchange(m_IsOutdated, false)) co_return;
    UploadSoon();
    if (isUploaded) UploadSave({}, {}, {.Mute = true, .Force = true});
}

Task<bool> UserDataManager::Upload(UploadOptions options) {
    // Damaged sections have been replaced by empty ones, which must not overwrite a good backup. Neither must this
    // game, if a newer one was copied over it: the server may take its requests for those of the other one.
    if (!IsInitilized || IsCrush() || Device::Get().IsInstallationCopied()) co_return false;
    // A muted upload shows no indicator.
    const CallOptions call{.Mute = options.Mute, .ShowConnect = options.ShowConnect && !options.Mute};
    if (!options.Force) {
        if (mUploadBackupTimer > 0) co_return false;
        const Reply<Shared<VerifyGameDataResponse>> answer;
        ApiRequest::GetGamedataVerify(answer, answer.Tells<const Shared<ErrorResponse>&>(nullptr), call);
        const Shared<VerifyGameDataResponse> verified = co_await answer.Get();
        if (!verified || !verified->IsVerify) {
            ResetUploadTimer();
            co_return false;
        }
    }
    const List<GameData> parts = MakeParts();
    const bool needsTransaction = options.UseTransaction || parts.Count() > ApiRequest::GAMEDATA_BACKUP_MAX_TAG;
    const Task<bool> sending = needsTransaction ? SendInTransaction(parts, call) : Send(parts, call);
    const bool isSent = co_await sending;
    if (!isSent) co_return false;
    ResetUploadTimer();
    Data::UserData::Instance()->MirrorSave();
    co_return true;
}

void UserDataManager::ResetUploadTimer() {
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    const int32_t minutes = settings ? settings->backupIntervalMinutes : 0;
    mUploadBackupTimer = minutes > 0 ? minutes * 60 : SecondsBetweenUploads;
    // Not flushed, since writing to the disk would delay this frame.
    Preferences::SetInt(UploadTimerKey, mUploadBackupTimer);
}
