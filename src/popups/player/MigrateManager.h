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

// Moves the save between devices, links it to the player's other accounts, and replaces a damaged one. Each way to do
// so is a flow that leads through some of the states:
//     MigrateManager::Instance()->ShowBackupPopup({this, [this](bool isRestored) { ... }});
// One flow runs at a time. It tells whether it has reached its goal; a call during another one hears "no" at once.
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

    // Gives the player a way to another device: a code, or a link to an account that he has elsewhere.
    void ShowMigratePrerarePopup(const Callback<bool>& ended) { Begin(Mode::PREPARE, State::PREPARE, ended); }
    // Takes over the save of another device by one of the two. After that the game has to start over.
    void ShowMigratePopup(const Callback<bool>& ended) { Begin(Mode::MIGRATE, State::MIGRATE, ended); }
    void ShowBackupPopup(const Callback<bool>& ended) { Begin(Mode::BACKUP, State::BACKUP, ended); }
    void UnlinkAppleID(const Callback<bool>& ended) {
        Begin(Mode::UNLINK, State::UNLINK_ACCOUNT, ended, AccountType::Apple);
    }
    // For a game that has come with the backup of another device: what was played there since then.
    void ShowAppRestoredMigratePopup(const Callback<bool>& ended) {
        Begin(Mode::APPRESTORED, State::APPRESTORED, ended);
    }

    // Fetches the save of a game that has moved to this device, where the end of the process came before it. False when
    // the server has none, and nothing when it does not tell.
    Task<Nullable<bool>> FinishMove();

    bool IsBusy() const { return m_State != State::IDLE; }
    // Of the last flow for a damaged save: the player wants none of what could take its place.
    bool IsSaveGivenUp() const { return m_IsSaveGivenUp; }

private:
    // What a state does, and the one that follows.
    struct Step {
        State Of;
        Task<State> (MigrateManager::*Do)();
    };
    static const Step s_Steps[];

    // A save that may take the place of the present one; none while there are no sections.
    struct Candidate {
        Shared<Data::User::TransferSave> Sections;
        Data::User::StageSaves::Table Stages;
        bool TakePlace() const; // false when it could not be stored
    };
    // The server had a copy, or none, of which nothing can be read.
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
    void Remember(const Text& linkId) const; // that the account is linked, or none
    State AfterLogin() const;
    State Cancelled() const;                         // the player has no account to link
    static void Welcome(Data::User::Player& player); // to this device
    static SaveInfo Describe(const Data::User::TransferSave& save);
    template <class Answer>
    static SaveInfo Describe(const Answer& save); // as the server tells it
    // Fills it if the parts are a whole save; else answers what is wrong with them.
    static int32_t Read(const List<tavro_App_API::GameData>& parts, Candidate& save);

    State m_State = State::IDLE;
    Mode m_Mode = Mode::PREPARE;
    AccountType m_AccountType = AccountType::None; // where the player signs in, or none to move by a code
    int32_t m_ErrorCode = 0;
    bool m_IsReached = false, m_IsSaveGivenUp = false;
    Candidate m_Candidate;
    // Of the device that the save comes from.
    Text m_SupportId, m_PassCode, m_TransactionId;
    SaveInfo m_SourceInfo;
    Text m_LinkId, m_AppleAuthCode; // of the account that the player has signed in to

    DESCRIBED(MigrateManager);
};
