#pragma once

#include "core/SceneSingleton.h"
#include "core/define/Migrate.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "save/puzzle/StageSaves.h"

namespace Data::User {
class Player;
class TransferSave;
} // namespace Data::User
namespace tavro_App_API {
struct GameData;
}

// Moves the save between devices, links it to the player's accounts at other services, and replaces a damaged save.
// Each of these is a flow through some of the states:
//     MigrateManager::Instance()->ShowBackupPopup({this, [this](bool isRestored) { ... }});
// Only one flow runs at a time. Its callback gets true if it has succeeded; a flow that is started during another one
// fails at once.
class MigrateManager : public SceneSingleton<MigrateManager> {
public:
    using SaveInfo = Define::Migrate::MigrateDataInfo;
    ENUM(State, int32_t, IDLE, PREPARE, UPLOAD, PREPARE_CODE, PREPARE_ACCOUNT, UNLINK_ACCOUNT, MIGRATE,
         MIGRATE_INPUT_CODE, MIGRATE_CODE_START, MIGRATE_ACCOUNT_START, MIGRATE_CODE_FINISH, MIGRATE_ACCOUNT_FINISH,
         MIGRATE_USEER_INFO, MIGRATE_SELECT_DATA, DOWNLOAD, LOGIN_ACCOUNT, REFRESH_TOKEN, CHECK_ACCOUNT,
         AGREE_GDPR_SAVE, MIGRATE_SUCCESS, BACKUP, LOAD_MIRROR, DOWNLOAD_BACKUP, BACKUP_SELECT_DATA, APPRESTORED,
         APPRESTORED_USEER_INFO, ERROR);

    using Mode = Define::Migrate::Mode;
    using AccountType = Define::Migrate::AccountType;

    // Prepares a move to another device: creates a code, or links the save to an account at another service.
    void ShowMigratePrerarePopup(const Callback<bool>& ended) { Begin(Mode::PREPARE, State::PREPARE, ended); }
    // Takes over the save of another device, with such a code or account. If it succeeds, the game must restart.
    void ShowMigratePopup(const Callback<bool>& ended) { Begin(Mode::MIGRATE, State::MIGRATE, ended); }
    void ShowBackupPopup(const Callback<bool>& ended) { Begin(Mode::BACKUP, State::BACKUP, ended); }
    void UnlinkAppleID(const Callback<bool>& ended) {
        Begin(Mode::UNLINK, State::UNLINK_ACCOUNT, ended, AccountType::Apple);
    }
    // Used if this game was restored from the backup of another device: fetches what was played there since the backup.
    void ShowAppRestoredMigratePopup(const Callback<bool>& ended) {
        Begin(Mode::APPRESTORED, State::APPRESTORED, ended);
    }

    // Completes a move to this device that was interrupted when the game was closed. Returns false if the server has no
    // complete save, and null if it doesn't answer.
    Task<Nullable<bool>> FinishMove();

    bool IsBusy() const { return m_State != State::IDLE; }
    // True while the account of another save may already belong to this device, although the save hasn't arrived.
    bool IsTakingOver() const { return IsBusy() && m_Mode != Mode::PREPARE && m_Mode != Mode::UNLINK; }
    // After a flow for a damaged save: true if the player has given that save up, and wants to start anew.
    bool IsSaveGivenUp() const { return m_IsSaveGivenUp; }

private:
    // Runs one state, and returns the next.
    struct Step {
        State Of;
        Task<State> (MigrateManager::*Do)();
    };
    static const Step s_Steps[];

    // A save that may replace the present one. Sections is null if there is none.
    struct Candidate {
        Shared<Data::User::TransferSave> Sections;
        Data::User::StageSaves::Table Stages;
        bool TakePlace() const; // returns false if it couldn't be stored
        void Renew();           // replaces all but the account by the present save, if that is newer
    };
    // The error code for a backup on the server that is missing or unreadable.
    static constexpr int32_t UnreadableBackup = 4001;

    void Begin(Mode mode, State first, const Callback<bool>& ended, AccountType account = AccountType::None);
    Task<> Run(Callback<bool> ended);
    State Fail(int32_t code);
    State Succeed();

    Task<State> OnPrepare();
    Task<State> OnUpload();
    Task<State> OnPrepareCode();
    Task<State> OnMigrate();
    Task<State> OnMigrateInputCode();
    Task<State> OnMigrateUserInfo();
    Task<State> OnMigrateSelectData();
    Task<State> OnMigrateCodeStart();
    Task<State> OnMigrateAccountStart();
    Task<State> OnDownload();
    Task<State> OnMigrateCodeFinish();
    Task<State> OnMigrateAccountFinish();
    Task<State> OnMigrateSuccess();
    Task<State> OnError();
    Task<State> OnBackup();
    Task<State> OnLoadMirror();
    Task<State> OnDownloadBackup();
    Task<State> OnBackupSelectData();
    Task<State> OnAgreeGdprSave();
    Task<State> OnLoginAccount();
    Task<State> OnRefreshToken();
    Task<State> OnCheckAccount();
    Task<State> OnPrepareAccount();
    Task<State> OnUnlinkAccount();
    Task<State> OnAppRestored();
    Task<State> OnAppRestoredUserInfo();
    static Task<bool> AskToGiveUp();
    static Task<bool> AskToRetry();
    Text LinkName() const;
    void Remember(const Text& linkId) const; // stores the linked account; empty for none
    State AfterLogin() const;
    State Cancelled() const;                         // ends the flow because the player hasn't signed in
    static void Welcome(Data::User::Player& player); // adapts the save of another device to this one
    // True if this game was restored from another device, and has been played longer than the server's backup with this
    // play time. Then the other device couldn't send its last save.
    static bool IsOutdated(int64_t playTime);
    static SaveInfo Describe(const Data::User::TransferSave& save);
    template <class Answer>
    static SaveInfo Describe(const Answer& save); // from a response of the server
    // Fills the candidate from the server's parts. Returns 0 if the save is complete, or else an error code.
    static int32_t Read(const List<tavro_App_API::GameData>& parts, Candidate& save);

    State m_State = State::IDLE;
    Mode m_Mode = Mode::PREPARE;
    AccountType m_AccountType = AccountType::None; // None if the save is moved by a code
    int32_t m_ErrorCode = 0;
    bool m_IsReached = false, m_IsSaveGivenUp = false;
    Candidate m_Candidate;
    // These describe the device that the save comes from.
    Text m_SupportId, m_PassCode, m_TransactionId;
    SaveInfo m_SourceInfo;
    Text m_LinkId, m_AppleAuthCode; // the account that the player has signed in to

    DESCRIBED(MigrateManager);
};
