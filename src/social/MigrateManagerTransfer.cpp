/*
 * Runs the steps of a move between devices as a state machine: each handler does one step and
 * returns the next State. The giving side goes from OnPrepare through the upload to the display of
 * the code. The receiving side enters the codes, looks at the source save, starts a transaction,
 * downloads, finishes the transaction and then swaps the saves. The receiving steps pass their
 * results on in members such as m_PassCode, m_TransactionId and m_Candidate, so a step relies on
 * the earlier ones having run. FinishMove is a shorter way to the same swap, without codes or
 * dialogs.
 */
#include "analytics/AccountLogs.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/platform/Device.h"
#include "popups/player/DataTransferInputPopup.h"
#include "popups/player/DataTransferOutputPopup.h"
#include "popups/player/DataTransferSelectPopup.h"
#include "save/TransferSave.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/BackupRecords.h"
#include "server/records/SessionRecords.h"
#include "session/LoginBonusState.h"
#include "session/ServiceState.h"
#include "social/MigrateManager.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"

// How a save comes to another device: the one uploads it and shows two codes, and the other takes it over with them.

using namespace tavro_App_API;
using State = MigrateManager::State;
using CloseType = PopupManager::CloseType;
using Flag = Define::OtherFlag::Id;

namespace {

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
Text Wording(const char* key) { return LocalizeManager::GetWording(key); }

} // namespace

// Leads to the upload only after the player agrees. Offline mode returns to IDLE, while a
// cancelled dialog is logged as a failed sign-in and ends in ERROR.
Task<State> MigrateManager::OnPrepare() {
    if (GetService().OfflineMode) {
        co_await OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL);
        co_return State::IDLE;
    }
    const auto name = [](CommonPopup& popup) {
        popup.SetCustomButtonText(Wording("COMMON_CANCEL"), Wording("MIGRATE_CREATE_CODE"));
    };
    const Text title = Wording("MIGRATE_SAVE_PROGRESS");
    // Nobody else reaches a server of this machine.
    const bool isHere = Device::IsThisMachine(Define::Common::API_SERVER_HOST());
    Text text = Wording(isHere ? "MIGRATE_SAVE_CODE_HERE" : "MIGRATE_SAVE_CODE");
    // A code is still stored if OnPrepareCode has run on this save before and no move has cleared
    // it since; the player is then told about it as well.
    if (!ThePlayer().MigratePassCode.IsEmpty()) text = text + "\n" + Wording("MIGRATE_OLD_CODE");
    const bool isWanted = co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, title,
                                                    text, CloseType::Close, name);
    if (isWanted) co_return State::UPLOAD;
    ::ActionLog::Send_sign_in_result({.result = false, .type = Define::Migrate::AccountType::None});
    co_return State::ERROR;
}

// MigrateOperation is set before Save(), and Save() comes before the upload, so that the uploaded
// data can contain the name of this system.
Task<State> MigrateManager::OnUpload() {
    ThePlayer().MigrateOperation = ZUNBridge::getOSName();
    const Ref<UserDataManager> saves = UserDataManager::Instance();
    saves->Save();
    // The two callbacks deliver true or false to the same reply, so success and failure both end
    // the wait below.
    const Reply<> answer;
    saves->UploadSave(answer.Tells(true), answer.Tells(false),
                      {.ShowConnect = true, .Force = true, .UseTransaction = true});
    const bool isUploaded = co_await answer.Get();
    // The steps give Fail different numbers, which tell them apart: 1001 is the upload, 1011 the
    // request for a code, and 2001, 2006 and 2011 are the start, the download and the finish on
    // the other device.
    co_return isUploaded ? State::PREPARE_CODE : Fail(1001);
}

// The code is stored in the save before it is shown, so OnPrepare can mention it next time. It is
// requested after the upload, so the backup already exists when the player reads the code.
Task<State> MigrateManager::OnPrepareCode() {
    const Shared<BackupCodeResponse> answer = co_await ApiRequest::PostMigrateBackupCode.Ask();
    if (!answer) co_return Fail(1011);
    ThePlayer().MigratePassCode = answer->BackupCode;
    Data::UserData::Instance()->SavePlayerData();
    ::ActionLog::Send_sign_in_result({.result = true, .type = Define::Migrate::AccountType::None});
    co_await DataTransferOutputPopup::Show(ThePlayer().SupportID, answer->BackupCode);
    co_return Succeed();
}

Task<State> MigrateManager::OnMigrate() {
    if (!GetService().OfflineMode) co_return State::MIGRATE_INPUT_CODE;
    co_await OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL);
    co_return State::IDLE;
}

// The popup receives the codes of the previous attempt. Both are kept even if one is empty, but an
// empty one leads to ERROR without a request.
Task<State> MigrateManager::OnMigrateInputCode() {
    const DataTransferInputPopup::Codes codes = co_await DataTransferInputPopup::Ask({m_SupportId, m_PassCode});
    m_SupportId = codes.SupportId;
    m_PassCode = codes.PassCode;
    co_return m_SupportId.IsEmpty() || m_PassCode.IsEmpty() ? State::ERROR : State::MIGRATE_USEER_INFO;
}

// Looks up whose save the codes belong to, so that the player can compare before anything is
// moved. m_ErrorCode tells a wrong code (2023) from other failures (2021).
Task<State> MigrateManager::OnMigrateUserInfo() {
    const Reply<Shared<MigrateUserResponse>> answer;
    // The error code is set before tell(), because tell() ends the wait below and lets the handler
    // go on.
    const auto fail = [this, tell = answer.Tells<>(nullptr)](const Shared<ErrorResponse>& error) {
        const bool isUnknown = error && error->Code == ApiRequest::GETMIGRATEINFO_CODE_INVALIDCODE;
        m_ErrorCode = isUnknown ? 2023 : 2021;
        tell();
    };
    // Set in advance, so that ERROR has a code even if the response arrives without a user; it is
    // cleared once there is one.
    m_ErrorCode = 2021;
    ApiRequest::GetUserByBackupCode(m_SupportId, m_PassCode, answer, {this, fail});
    const Shared<MigrateUserResponse> user = co_await answer.Get();
    if (!user) co_return State::ERROR;
    m_ErrorCode = 0;
    m_SourceInfo = {.UserName = user->UserName,
                    .SupportID = user->SupportID,
                    .PlayTime = user->PlayTime,
                    .Level = user->Level,
                    .MasterQuestLevel = user->MasterQuestLevel,
                    .CurrencyCount = user->CurrencyCount,
                    .DictionaryCount = user->DictionaryCount};
    co_return State::MIGRATE_SELECT_DATA;
}

Task<State> MigrateManager::OnMigrateSelectData() {
    using Popup = DataTransferSelectPopup;
    // Stays null until FirstTitlePlayPushed is on; the popup then has no present save to set
    // against the source.
    Nullable<Popup::SaveInfo> present;
    if (ThePlayer().OtherFlag.IsOn(Flag::FirstTitlePlayPushed))
        present = Describe(*Data::User::TransferSave::GetTransferSaveFromNowSaves());
    const Nullable<bool> isWanted = co_await Popup::Ask(Popup::SelectMode::MIGRATE, m_SourceInfo, present);
    // A popup that ends without a choice counts as a refusal, just like false.
    co_return isWanted.HasValue() && isWanted.Value() ? State::MIGRATE_CODE_START : State::ERROR;
}

// Opens the transaction on the server. Its id must be kept, since OnMigrateCodeFinish has to send
// it back.
Task<State> MigrateManager::OnMigrateCodeStart() {
    const RestoreStartByBackupCodeRequest request{.BackupCode = m_PassCode, .SupportID = m_SupportId};
    const Shared<RestoreStartResponse> answer = co_await ApiRequest::PostMigrateRestoreStartByBackupCode.Ask(request);
    if (!answer) co_return Fail(2001);
    m_TransactionId = answer->TransactionID;
    co_return State::DOWNLOAD;
}

Task<State> MigrateManager::OnDownload() {
    const Shared<LoadGameDataResponse> answer = co_await ApiRequest::GetGamedataBackup.Ask();
    if (!answer) co_return Fail(2006);
    // The data goes into m_Candidate, beside the present save. Read returns 0 on success,
    // otherwise the number that is passed on to Fail.
    const int32_t error = Read(answer->Data, m_Candidate);
    co_return error ? Fail(error) : State::MIGRATE_CODE_FINISH;
}

// Until the server has agreed, nothing of the present save has changed.
Task<State> MigrateManager::OnMigrateCodeFinish() {
    // The download has already been read by now, so unreadable data ends the move before the
    // server is asked to finish it.
    const RestoreFinishByBackupCodeRequest request{
        .BackupCode = m_PassCode, .SupportID = m_SupportId, .TransactionID = m_TransactionId};
    const Shared<ResponseBase> answer = co_await ApiRequest::PostMigrateRestoreFinishByBackupCode.Ask(request);
    co_return answer ? State::MIGRATE_SUCCESS : Fail(2011);
}

// Adapts a save that came from the server to this device. Both callers do this before TakePlace(),
// so that the changes become part of the stored save. Without the empty pass code, OnPrepare would
// mention a code from the other device.
void MigrateManager::Welcome(Data::User::Player& player) {
    player.MigratePassCode = "";
    // This device may lack what the other one has downloaded.
    if (player.OtherFlag.IsOn(Flag::FirstResourceDownloaded)) player.OtherFlag.On(Flag::FirstResourceDownloadCoercion);
    player.CanOfflineMode = false;
}

// Returns false if there is no response or it can't be read; the present save then stays in place.
// The player isn't asked anything.
Task<bool> MigrateManager::FinishMove() {
    const Shared<LoadGameDataResponse> answer = co_await ApiRequest::GetGamedataRecover.Ask();
    if (!answer || Read(answer->Data, m_Candidate) != 0) co_return false;
    Welcome(*m_Candidate.Sections->mPlayer);
    m_Candidate.TakePlace(); // should that fail, the player is told until it can be saved
    co_return true;
}

Task<State> MigrateManager::OnMigrateSuccess() {
    // Copied while the old save is still in place: after TakePlace(), ThePlayer() would no longer
    // give the old ids, which the log below needs as the target of the move.
    const Text oldSupportId = ThePlayer().SupportID, appName = ThePlayer().AppName;
    Data::User::Player& player = *m_Candidate.Sections->mPlayer;
    Welcome(player);
    // The account belongs to this device now: its old save must not come back and be uploaded there.
    while (!m_Candidate.TakePlace()) {
        const Text title = Wording("RESOURCEDL_ERROR_TITLE"), text = Wording("MIGRATE_ERROR_STORE");
        // The dialog has no way to cancel, so the loop ends only when the save is stored. The
        // pause keeps a lasting failure from bringing the dialog back at once.
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, title, text, CloseType::Close);
        co_await RealSeconds(1);
    }
    LoginBonusState& bonus = GetLoginBonus();
    // No time from before the move may decide about the login bonuses of the account that has just
    // arrived.
    bonus.mLastLoginBonusConnectionTime = bonus.mLastLoginBonusBeginnerConnectionTime = {};
    // The code opens the account, so nobody else is to read it.
    ::ActionLog::Send_restores({._from_support_id = player.SupportID,
                                .from_app_name = player.AppName,
                                ._to_support_id = oldSupportId,
                                .to_app_name = appName,
                                .support_type = "0",
                                .restore_code = ""});
    const Text title = Wording("MIGRATE_SUCCESS"), text = Wording("MIGRATE_SUCCESS_DESC1");
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, title, text, CloseType::Close);
    co_return Succeed();
}
