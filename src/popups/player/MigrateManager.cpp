/*
 * Runs each flow as a chain of states. Begin sets the first state and starts Run, which finds the
 * state's handler in s_Steps, awaits it and goes on with the state it returns, until that is IDLE.
 * Handlers end a flow with Succeed, or pass an error code to OnError by way of Fail. The flow's
 * data lives in the members, which is why only one flow may run at a time.
 */
#include "popups/player/MigrateManager.h"

#include "assets/LocalizeManager.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(MigrateManager);

// Run searches this table by state, so the order of the rows doesn't matter. A state without a row
// ends the flow as failed, unless Succeed was called before; IDLE needs none, because the loop
// stops there.
const MigrateManager::Step MigrateManager::s_Steps[] = {
    {State::PREPARE, &MigrateManager::OnPrepare},
    {State::UPLOAD, &MigrateManager::OnUpload},
    {State::PREPARE_CODE, &MigrateManager::OnPrepareCode},
    {State::PREPARE_ACCOUNT, &MigrateManager::OnPrepareAccount},
    {State::UNLINK_ACCOUNT, &MigrateManager::OnUnlinkAccount},
    {State::MIGRATE, &MigrateManager::OnMigrate},
    {State::MIGRATE_INPUT_CODE, &MigrateManager::OnMigrateInputCode},
    {State::MIGRATE_USEER_INFO, &MigrateManager::OnMigrateUserInfo},
    {State::MIGRATE_SELECT_DATA, &MigrateManager::OnMigrateSelectData},
    {State::MIGRATE_CODE_START, &MigrateManager::OnMigrateCodeStart},
    {State::MIGRATE_ACCOUNT_START, &MigrateManager::OnMigrateAccountStart},
    {State::DOWNLOAD, &MigrateManager::OnDownload},
    {State::MIGRATE_CODE_FINISH, &MigrateManager::OnMigrateCodeFinish},
    {State::MIGRATE_ACCOUNT_FINISH, &MigrateManager::OnMigrateAccountFinish},
    {State::LOGIN_ACCOUNT, &MigrateManager::OnLoginAccount},
    {State::REFRESH_TOKEN, &MigrateManager::OnRefreshToken},
    {State::CHECK_ACCOUNT, &MigrateManager::OnCheckAccount},
    {State::AGREE_GDPR_SAVE, &MigrateManager::OnAgreeGdprSave},
    {State::MIGRATE_SUCCESS, &MigrateManager::OnMigrateSuccess},
    {State::BACKUP, &MigrateManager::OnBackup},
    {State::LOAD_MIRROR, &MigrateManager::OnLoadMirror},
    {State::DOWNLOAD_BACKUP, &MigrateManager::OnDownloadBackup},
    {State::BACKUP_SELECT_DATA, &MigrateManager::OnBackupSelectData},
    {State::APPRESTORED, &MigrateManager::OnAppRestored},
    {State::APPRESTORED_USEER_INFO, &MigrateManager::OnAppRestoredUserInfo},
    {State::ERROR, &MigrateManager::OnError},
};

namespace {

using CloseType = PopupManager::CloseType;

// The messages for ranges of error codes. All other errors end the flow silently.
constexpr struct {
    // Both ends belong to the range: 2003 falls into 2001 to 2006, while 2013 matches no row.
    int32_t First, Last;
    const char* Wording;
} Errors[] = {
    {1001, 1001, "MIGRATE_ERROR_SAVE"},
    {1011, 1011, "MIGRATE_ERROR_GENERATE_CODE"},
    {1021, 1021, "MIGRATE_ERROR_SAVE_WITH_ACCOUNT"},
    {1031, 1031, "MIGRATE_ERROR_UNLINK_ACCOUNT"},
    {1032, 1032, "NETWORK_ERROR_RETRY"},
    {2001, 2006, "MIGRATE_ERROR_TRANSFER"},
    {2011, 2012, "MIGRATE_ERROR_COMPLETE"},
    {2021, 2022, "MIGRATE_ERROR_INFO"},
    {2023, 2023, "MIGRATE_ERROR_INVALID_CODE"},
    {2024, 2024, "MIGRATE_ERROR_INFO"},
    {4001, 4001, "BACKUP_ERROR_LOAD"},
    {5001, 5001, "NETWORK_ERROR_RETRY"},
};

} // namespace

void MigrateManager::Begin(Mode mode, State first, const Callback<bool>& ended, AccountType account) {
    // The refusal comes before any member is changed, so the running flow keeps its mode, state
    // and results.
    if (IsBusy()) {
        ended(false);
        return;
    }
    m_Mode = mode;
    // The state is set before the task starts, so IsBusy is already true when Begin returns.
    m_State = first;
    m_AccountType = account;
    m_ErrorCode = 0;
    m_IsReached = m_IsSaveGivenUp = false;
    StartTask(this, Run(ended));
}

Task<> MigrateManager::Run(Callback<bool> ended) {
    while (m_State != State::IDLE) {
        const Step* step = std::ranges::find(s_Steps, m_State, &Step::Of);
        // IDLE is the default for a missing handler and for an exception, so neither can leave the
        // manager busy or repeat the same state forever.
        State next = State::IDLE;
        try {
            if (step != std::end(s_Steps)) next = co_await (this->*step->Do)();
        } catch (...) {
            Log::Error(EnumName(m_State) + ": " + DescribeError(std::current_exception()));
        }
        // Until here m_State still names the running state, which IsBusy and the log message above
        // depend on.
        m_State = next;
    }
    // The state is IDLE by now, so the callback may begin another flow. Begin resets
    // m_IsSaveGivenUp, so that answer has to be read first.
    ended(m_IsReached);
}

// Handlers return the result of this call as their next state; the code waits in m_ErrorCode until
// OnError reads it.
MigrateManager::State MigrateManager::Fail(int32_t code) {
    m_ErrorCode = code;
    return State::ERROR;
}

// This is the one place that sets m_IsReached, so a flow that returns IDLE in any other way
// reports false.
MigrateManager::State MigrateManager::Succeed() {
    m_IsReached = true;
    return State::IDLE;
}

Task<bool> MigrateManager::AskToRetry() {
    const Text title = LocalizeManager::GetWording("NETWORKERROR_TITLE"),
               text = LocalizeManager::GetWording("NETWORKERROR_DESC");
    return CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::OkAndCancel, title, text, CloseType::Close);
}

Task<MigrateManager::State> MigrateManager::OnError() {
    const auto* error = std::ranges::find_if(
        Errors, [&](const auto& row) { return row.First <= m_ErrorCode && m_ErrorCode <= row.Last; });
    if (error == std::end(Errors)) co_return State::IDLE;
    const Text title = LocalizeManager::GetWording("COMMON_ERROR"),
               text = Format("{0}\n({1})", LocalizeManager::GetWording(error->Wording), m_ErrorCode);
    // This is checked before the message opens, because the message would then be the current
    // popup itself.
    const bool isFirst = !PopupManager::Instance()->CurrentPopup();
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::CloseOnly, title, text,
                              isFirst ? CloseType::Close : CloseType::Back);
    // If there is nothing left to restore, the player may start anew.
    if (m_ErrorCode == UnreadableBackup) m_IsSaveGivenUp = co_await AskToGiveUp();
    // An error ends the flow even if the player gives the save up: the callback gets false, and
    // the choice is read through IsSaveGivenUp.
    co_return State::IDLE;
}
