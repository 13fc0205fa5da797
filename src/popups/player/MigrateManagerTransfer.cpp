/*
 * Runs both ends of a move, and also the offer to continue a game after the app was restored on
 * another device. The giving side uploads the save and then shows codes or links an account. The
 * receiving side looks up the source, shows it to the player, starts a transaction, downloads the
 * save, has the server finish the transaction and only then replaces the present game. An
 * m_AccountType of None selects the route by codes at each fork. The downloaded save waits in
 * m_Candidate, and m_TransactionId ties the start to the finish.
 */
#include "analytics/AccountLogs.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/files/Preferences.h"
#include "engine/text/Format.h"
#include "popups/player/DataTransferInputPopup.h"
#include "popups/player/DataTransferOutputPopup.h"
#include "popups/player/DataTransferPopup.h"
#include "popups/player/DataTransferSelectPopup.h"
#include "popups/player/MigrateManager.h"
#include "popups/player/SetUpGDPRPopup.h"
#include "save/TransferSave.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/ConnectingPanel.h"
#include "server/records/BackupRecords.h"
#include "server/records/SessionRecords.h"
#include "session/LoginBonusState.h"
#include "session/ServiceState.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"

// Moves a save to another device: one device uploads it and shows two codes, and the other one enters them to take it
// over.

using namespace tavro_App_API;
using State = MigrateManager::State;
using CloseType = PopupManager::CloseType;
using Flag = Define::OtherFlag::Id;

namespace {

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
Text Wording(const char* key) { return LocalizeManager::GetWording(key); }

// Returns the account that belongs to the player's choice in the menu, or None for the codes.
MigrateManager::AccountType AccountOf(DataTransferPopup::Select choice) {
    using Select = DataTransferPopup::Select;
    using AccountType = MigrateManager::AccountType;
    switch (choice) {
        case Select::OrvaneId: return AccountType::Orvane;
        case Select::GoogleId: return AccountType::Google;
        case Select::FacebookId: return AccountType::Facebook;
        case Select::AppleId: return AccountType::Apple;
        default: return AccountType::None;
    }
}

} // namespace

Task<State> MigrateManager::OnPrepare() {
    if (GetService().OfflineMode) {
        co_await OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL);
        co_return State::IDLE;
    }
    const DataTransferPopup::Select choice = co_await DataTransferPopup::Ask(Mode::PREPARE);
    m_AccountType = AccountOf(choice);
    // None stands for the codes but also for a closed menu, so the choice itself has to tell them
    // apart.
    if (m_AccountType == AccountType::None && choice != DataTransferPopup::Select::PrepareCode) co_return Cancelled();
    const auto& account = Define::Migrate::Accounts[static_cast<int>(m_AccountType)];
    // A remembered id means that the account is linked, so choosing it again leads to unlinking.
    // For the codes this reads the table's entry for None, which must therefore exist.
    if (!Preferences::GetText(account.SaveKey).IsEmpty()) co_return State::UNLINK_ACCOUNT;
    // Consent is asked for only if an account is involved; the codes go straight to the upload.
    co_return m_AccountType != AccountType::None&& SetUpGDPRPopup::NeedToShow() ? State::AGREE_GDPR_SAVE
                                                                                : State::UPLOAD;
}

Task<State> MigrateManager::OnUpload() {
    // Set before saving, so that the uploaded save contains it.
    ThePlayer().MigrateOperation = ZUNBridge::getOSName();
    const Ref<UserDataManager> saves = UserDataManager::Instance();
    saves->Save();
    if (saves->IsUploading()) { // the home screen may be uploading it already
        const ConnectingPanel::Held untilItIsThere(false);
        // A running upload may have started before the save above, so it is waited for and a new
        // one is sent afterwards.
        co_await Until([=] { return !saves->IsUploading(); });
    }
    const Reply<> answer;
    saves->UploadSave(answer.Tells(true), answer.Tells(false),
                      {.ShowConnect = true, .Force = true, .UseTransaction = true});
    const bool isUploaded = co_await answer.Get();
    if (!isUploaded) co_return Fail(1001);
    co_return m_AccountType == AccountType::None ? State::PREPARE_CODE : State::LOGIN_ACCOUNT;
}

Task<State> MigrateManager::OnPrepareCode() {
    const Shared<BackupCodeResponse> answer = co_await ApiRequest::PostMigrateBackupCode.Ask();
    if (!answer) co_return Fail(1011);
    // Kept with the player's data on this device. Welcome() empties it in a save that arrives on
    // another one.
    ThePlayer().MigratePassCode = answer->BackupCode;
    Data::UserData::Instance()->SavePlayerData();
    ::ActionLog::Send_sign_in_result({.result = true, .type = Define::Migrate::AccountType::None});
    co_await DataTransferOutputPopup::Show(ThePlayer().SupportID, answer->BackupCode);
    co_return Succeed();
}

Task<State> MigrateManager::OnMigrate() {
    if (GetService().OfflineMode) {
        co_await OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL);
        co_return State::IDLE;
    }
    const DataTransferPopup::Select choice = co_await DataTransferPopup::Ask(Mode::MIGRATE);
    m_AccountType = AccountOf(choice);
    // Must come before the test for None, because AccountOf gives None for the input of codes too.
    if (choice == DataTransferPopup::Select::InputCode) co_return State::MIGRATE_INPUT_CODE;
    if (m_AccountType == AccountType::None) co_return State::ERROR;
    co_return SetUpGDPRPopup::NeedToShow() ? State::AGREE_GDPR_SAVE : State::LOGIN_ACCOUNT;
}

Task<State> MigrateManager::OnAgreeGdprSave() {
    const bool hasAgreed = co_await SetUpGDPRPopup::Show({Text(Define::Common::GDPR_CATEGORY_SAVE)});
    if (!hasAgreed) co_return State::ERROR;
    // Continues where OnMigrate or OnPrepare would have gone without the question.
    co_return m_Mode == Mode::MIGRATE ? State::LOGIN_ACCOUNT : State::UPLOAD;
}

Task<State> MigrateManager::OnMigrateInputCode() {
    // The popup starts with the codes entered last, so that a typing mistake doesn't cost the
    // player both of them.
    const DataTransferInputPopup::Codes codes = co_await DataTransferInputPopup::Ask({m_SupportId, m_PassCode});
    m_SupportId = codes.SupportId;
    m_PassCode = codes.PassCode;
    // Both codes are needed; one empty field is treated like leaving the popup.
    co_return m_SupportId.IsEmpty() || m_PassCode.IsEmpty() ? State::ERROR : State::MIGRATE_USEER_INFO;
}

// Works for any answer that has these fields. Level is taken as it comes, while the overload for a
// TransferSave has to work it out from the last stage won.
template <class Answer>
MigrateManager::SaveInfo MigrateManager::Describe(const Answer& save) {
    return {.UserName = save.UserName,
            .SupportID = save.SupportID,
            .PlayTime = save.PlayTime,
            .Level = save.Level,
            .MasterQuestLevel = save.MasterQuestLevel,
            .CurrencyCount = save.CurrencyCount,
            .DictionaryCount = save.DictionaryCount};
}
// The template's body is visible only here, but the account steps use it for this type as well, so
// it must be instantiated explicitly.
template MigrateManager::SaveInfo MigrateManager::Describe(const MigrateUserResponse& save);

Task<State> MigrateManager::OnMigrateUserInfo() {
    const bool isByCode = m_AccountType == AccountType::None;
    const Reply<Shared<MigrateUserResponse>> answer;
    // Set in advance, because the wait can also end without the failure callback having run. The
    // callback then only replaces 2021 by 2023, or 2022 by 2024, if the server doesn't know the
    // code or account.
    m_ErrorCode = isByCode ? 2021 : 2022;
    { // this scope ends before the wait, so that only the request holds the reply; if it is refused, the wait ends
        const auto fail = [this, isByCode, tell = answer.Tells<>(nullptr)](const Shared<ErrorResponse>& error) {
            const bool isUnknown = error && error->Code == ApiRequest::GETMIGRATEINFO_CODE_INVALIDCODE;
            if (isUnknown) m_ErrorCode = isByCode ? 2023 : 2024;
            tell();
        };
        if (isByCode) ApiRequest::GetUserByBackupCode(m_SupportId, m_PassCode, answer, {this, fail});
        else ApiRequest::GetUserByLinkedID(LinkName(), m_LinkId, answer, {this, fail});
    }
    const Shared<MigrateUserResponse> user = co_await answer.Get();
    // An answer without a support id names no save, so it gets the same error as an unknown code
    // or account.
    if (user && user->SupportID.IsEmpty()) co_return Fail(isByCode ? 2023 : 2024);
    if (!user) co_return State::ERROR;
    // The code set in advance must go, or a later ERROR without a code of its own would show it.
    m_ErrorCode = 0;
    m_SourceInfo = Describe(*user);
    co_return State::MIGRATE_SELECT_DATA;
}

// Shows the source, next to the present game if there is one to show, and starts the transaction
// on a yes. In APPRESTORED mode a no is confirmed once more, because it withdraws the offer; going
// back from there shows the choice again.
Task<State> MigrateManager::OnMigrateSelectData() {
    using Popup = DataTransferSelectPopup;
    const bool isRestored = m_Mode == Mode::APPRESTORED;
    Nullable<Popup::SaveInfo> present;
    // While this flag is off, the popup gets no present save to compare with.
    if (ThePlayer().OtherFlag.IsOn(Flag::FirstTitlePlayPushed))
        present = Describe(*Data::User::TransferSave::GetTransferSaveFromNowSaves());
    const Nullable<bool> isWanted = co_await Popup::Ask(
        isRestored ? Popup::SelectMode::APPRESTORED : Popup::SelectMode::MIGRATE, m_SourceInfo, present);
    if (isWanted.HasValue() && isWanted.Value()) {
        if (isRestored) ::ActionLog::Send_restores_quick({._from_support_id = m_SupportId});
        co_return m_AccountType == AccountType::None ? State::MIGRATE_CODE_START : State::MIGRATE_ACCOUNT_START;
    }
    // Closing the popup leaves the offer of a restored app standing, since the uuid isn't cleared
    // on this path.
    if (!isRestored || !isWanted.HasValue()) co_return State::ERROR;
    const bool isSure =
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::YesAndNo, Wording("MIGRATE_TRANSFER"),
                                  Wording("MIGRATE_QUICKSTART_NOTE2"), CloseType::Close);
    if (!isSure) co_return State::MIGRATE_SELECT_DATA;
    // OnAppRestoredUserInfo asks the server with this uuid, so emptying it ends the offer.
    UserDataManager::Instance()->SetAppRestoredUuid("");
    co_return State::ERROR;
}

Task<State> MigrateManager::OnMigrateCodeStart() {
    const RestoreStartByBackupCodeRequest request{.BackupCode = m_PassCode, .SupportID = m_SupportId};
    const Shared<RestoreStartResponse> answer = co_await ApiRequest::PostMigrateRestoreStartByBackupCode.Ask(request);
    if (!answer) co_return Fail(2001);
    // The finishing request has to name this transaction.
    m_TransactionId = answer->TransactionID;
    co_return State::DOWNLOAD;
}

Task<State> MigrateManager::OnMigrateAccountStart() {
    const RestoreStartByLinkedIDRequest request{.LinkedID = m_LinkId, .LinkedName = LinkName()};
    const Shared<RestoreStartResponse> answer = co_await ApiRequest::PostMigrateRestoreStartByLinkedID.Ask(request);
    if (!answer) co_return Fail(2002);
    m_TransactionId = answer->TransactionID;
    co_return State::DOWNLOAD;
}

Task<State> MigrateManager::OnDownload() {
    const Shared<LoadGameDataResponse> answer = co_await ApiRequest::GetGamedataBackup.Ask();
    if (!answer) co_return Fail(2006);
    // Unlike in OnDownloadBackup, the code from Read is passed on, so 2003, 2004 and 2005 can be
    // told apart.
    const int32_t error = Read(answer->Data, m_Candidate);
    if (error) co_return Fail(error);
    // Has to follow a successful Read, because it looks into the candidate's sections.
    m_Candidate.Renew();
    co_return m_AccountType == AccountType::None ? State::MIGRATE_CODE_FINISH : State::MIGRATE_ACCOUNT_FINISH;
}

// Asks the server to complete the move. Nothing of the present save changes before it agrees.
Task<State> MigrateManager::OnMigrateCodeFinish() {
    const RestoreFinishByBackupCodeRequest request{
        .BackupCode = m_PassCode, .SupportID = m_SupportId, .TransactionID = m_TransactionId};
    // A missing answer ends the move with the candidate unused; the present game goes on as it
    // was.
    const Shared<ResponseBase> answer = co_await ApiRequest::PostMigrateRestoreFinishByBackupCode.Ask(request);
    co_return answer ? State::MIGRATE_SUCCESS : Fail(2011);
}

Task<State> MigrateManager::OnMigrateAccountFinish() {
    const RestoreFinishByLinkedIDRequest request{
        .LinkedID = m_LinkId, .LinkedName = LinkName(), .TransactionID = m_TransactionId};
    const Shared<ResponseBase> answer = co_await ApiRequest::PostMigrateRestoreFinishByLinkedID.Ask(request);
    co_return answer ? State::MIGRATE_SUCCESS : Fail(2012);
}

// Fits an arriving player to this device. It must run before TakePlace, while ThePlayer() is still
// the present player, or the uuid of this device would be lost.
void MigrateManager::Welcome(Data::User::Player& player) {
    player.Uuid = ThePlayer().Uuid; // the save still has the uuid of the other device
    player.MigratePassCode = "";
    // This device may lack the downloads of the other one.
    if (player.OtherFlag.IsOn(Flag::FirstResourceDownloaded)) player.OtherFlag.On(Flag::FirstResourceDownloadCoercion);
    player.CanOfflineMode = false;
    Define::Migrate::ForgetAccount(); // the account of the previous game
}

// Completes a move without relying on an earlier download: the save is fetched anew. Returns null
// if the server doesn't answer, so that it can be told from false, which means that the save can't
// be read.
Task<Nullable<bool>> MigrateManager::FinishMove() {
    const Shared<LoadGameDataResponse> answer = co_await ApiRequest::GetGamedataRecover.Ask();
    if (!answer) co_return nullptr;
    if (Read(answer->Data, m_Candidate) != 0) co_return false;
    m_Candidate.Renew();
    Welcome(*m_Candidate.Sections->mPlayer);
    m_Candidate.TakePlace(); // if that fails, the player is told until the save can be stored
    co_return true;
}

Task<State> MigrateManager::OnMigrateSuccess() {
    // Read before TakePlace, since ThePlayer() gives the arriving player afterwards. The log below
    // needs both sides; its support type is 100 for a restored app and otherwise the number of the
    // account type.
    const Text oldSupportId = ThePlayer().SupportID, appName = ThePlayer().AppName;
    Data::User::Player& player = *m_Candidate.Sections->mPlayer;
    Welcome(player);
    // The account belongs to this device now, so its old save must not come back and be uploaded.
    while (!m_Candidate.TakePlace()) {
        // The server has finished the move already, so there is no way back. The player is told
        // and the storing is tried again until it succeeds.
        const Text title = Wording("RESOURCEDL_ERROR_TITLE"), text = Wording("MIGRATE_ERROR_STORE");
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, title, text, CloseType::Close);
        // Leaves a pause between two attempts, even if the popup is closed at once.
        co_await RealSeconds(1);
    }
    // Has to come after Welcome(), which forgets the remembered account and would erase this
    // entry.
    if (m_AccountType != AccountType::None) Remember(m_LinkId); // the save is still linked to it
    if (m_Mode == Mode::APPRESTORED) UserDataManager::Instance()->SetAppRestoredUuid("");
    LoginBonusState& bonus = GetLoginBonus();
    // These times belong to the game that was just replaced.
    bonus.mLastLoginBonusConnectionTime = bonus.mLastLoginBonusBeginnerConnectionTime = {};
    // The code isn't logged, since it gives access to the account.
    ::ActionLog::Send_restores(
        {._from_support_id = player.SupportID,
         .from_app_name = player.AppName,
         ._to_support_id = oldSupportId,
         .to_app_name = appName,
         .support_type = ToText(m_Mode == Mode::APPRESTORED ? 100 : static_cast<int32_t>(m_AccountType))});
    const Text title = Wording("MIGRATE_SUCCESS"), text = Wording("MIGRATE_SUCCESS_DESC1");
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, title, text, CloseType::Close);
    co_return Succeed();
}

Task<State> MigrateManager::OnAppRestored() { co_return State::APPRESTORED_USEER_INFO; }

// Asks the server for the game that belongs to the remembered uuid. The answer brings a support id
// and a code, so the move continues as if the player had typed them; this holds only while
// m_AccountType is None, which this step doesn't set.
Task<State> MigrateManager::OnAppRestoredUserInfo() {
    const Ref<UserDataManager> saves = UserDataManager::Instance();
    const PostQuickStartRequest request{.SrcUUID = saves->GetAppRestoredUuid()};
    const Shared<PostQuickStartResponse> answer = co_await ApiRequest::PostMigrateQuickStart.Ask(request);
    if (!answer) {
        const bool triesAgain = co_await AskToRetry();
        co_return triesAgain ? State::APPRESTORED_USEER_INFO : State::ERROR;
    }
    if (answer->SupportID.IsEmpty()) { // nothing was played there since the backup
        // The offer is void, so the uuid is dropped and isn't asked about again.
        saves->SetAppRestoredUuid("");
        co_return State::ERROR;
    }
    m_SupportId = answer->SupportID;
    m_PassCode = answer->BackupCode;
    m_SourceInfo = Describe(*answer);
    // Makes the same decision as Renew() will after the download. If this device has 5000 of play
    // time and the server's save 4200, the present progress is shown under the support id of the
    // source.
    if (IsOutdated(answer->PlayTime)) { // shows what the player will get
        m_SourceInfo = Describe(*Data::User::TransferSave::GetTransferSaveFromNowSaves());
        m_SourceInfo.SupportID = answer->SupportID;
    }
    co_return State::MIGRATE_SELECT_DATA;
}
