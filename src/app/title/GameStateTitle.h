#pragma once

#include "app/states/GameState.h"
#include "core/containers/StatusManager.h"
#include "engine/async/Task.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/PopupManager.h"

namespace tavro_App_API {
struct LoginDevicesResponse;
}
class TitleScreen;

// The title. It logs the player in, updates the game's data, and then waits until the player wants to play.
class GameStateTitle : public GameState {
public:
    // The numbers of removed states must not be reused.
    ENUM(State, int32_t, WaitForLoading, StartTitle = 5, CheckSaveData, CheckConvertFor2120, CheckTermsAgreement,
         WaitCheckTermsAgreement, WaitForTapNotAgree, NoticeEnterFirst, NoticeEnter, Notice, WaitForTap, Finish,
         DeepLinkEnter = 17, DeepLink, AppRestored = 20, Wait);

    // True while the title is busy and its buttons do nothing.
    bool isBusy() const;

    // Called by the title's buttons. The first two return true if the player must first accept the terms, or settle a
    // restored save. They have then already started that step.
    bool RetryTermsAgreement();
    bool IsAppRestored();
    void OnPlay_Enter();
    void OnClick_TitlePlay();
    void OnClick_AnyButton(const Callback<>& finihcb);
    void OnClick_TitleEmergencyButton();

    void PlayFlashAnimation();

    // Called before playing. Lets the player download what is missing, loads the downloaded tables, and then calls
    // success. If the player refuses, the title continues to wait.
    void CheckDownload(const Callback<>& success);
    // Returns true if the player may start to play.
    Task<bool> CheckDownloadRoutine();
    // Called after a download. Replaces the built-in tables by the downloaded ones.
    Task<> UseDownloads();

    // Set by the link that opened the game: it can start playing at once, or contain a code to be entered.
    bool autoStartWithEventDeeplink = false;
    bool fromInviteFriendDeeplink = false, fromSerialCodeDeeplink = false;
    Text inviteCodeOnDeeplink = "", serialCodeOnDeeplink = "";

protected:
    Routine LoadGameState() override;
    void OnPlay() override;
    Routine UnloadGameState() override;

private:
    using MODE = OfflineWarningPopup::MODE;
    using Login = Shared<tavro_App_API::LoginDevicesResponse>;

    void TakeTaps(bool takes);
    // Runs a step, and changes to the next state even if it has failed.
    void Await(Task<> step, State next);
    Routine Run(Task<> step, State next);
    Routine AskTerms();
    Routine MoveRestoredApp();
    Routine AskToQuit();
    // Asks the player after the server has failed to deliver what the title needs. Returns true for the answer "yes".
    static Task<bool> AskAfterFailure(const char* no, const char* yes, PopupManager::CloseType closeType);
    Routine StartPlay(Callback<> success);
    Task<bool> PrepareDownloads();
    static void PutSchedulesInForce();
    static bool MustShowEmergencies();
    static Task<> ShowEmergencies();
    void LeaveNotices();
    Routine FollowLinks();
    void FollowCampaign(const Dict<Text, Text>& link);
    void Idle();
    void WaitAgain(); // called when the player doesn't start to play after all
    void UnlockEvents();

    // Runs all steps from the start of the title to the first tap. Ends early if one of them restarts the game.
    Routine StartTitleRoutine();
    bool IsLeaving() const { return !mNextGameStateKey.IsEmpty(); }
    Task<> CheckMaintenance();
    Task<> CheckVersion();
    Task<> RecoverSave();
    Task<> LogIn();
    static Task<> FinishDeletion(bool isNew);
    Task<> UpdateScheduleRoutine();
    Task<> CheckRestore();
    Task<> CheckConfiscate();
    Task<> FinishStart();

    Task<> RequireSchedules(MODE mode);
    Task<Login> PostLogin(bool isMuted);
    static void TakeAccount(const Login& answer);
    static Task<bool> AskToBeginAnew();
    Task<> BeginAnew(Login answer);
    Task<> ConfirmLogin();
    Task<> PlayOffline();
    Task<> LoadRemoteCatalog();
    Task<bool> ApplyRestores();
    static void SendActivity();

    StatusManager<State> state{State::WaitForLoading};
    Ref<TitleScreen> mTitleScreen;
    bool isPlayFlashAnim = false, isPlayBtnFade = false, isRequestTitleBanner = true;
    bool isServerSilent = false;                         // true if the first request got no response
    bool restoredata = false, IsExistConfiscate = false; // set by the log-in
    DESCRIBED(GameStateTitle);
};
