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

// The title. Behind it the player is logged in and the game brought up to date; then it waits for the player to go to
// play.
class GameStateTitle : public GameState {
public:
    // The numbers of some states that no longer exist stay taken.
    ENUM(State, int32_t, WaitForLoading, StartTitle = 5, CheckSaveData, CheckConvertFor2120, CheckTermsAgreement,
         WaitCheckTermsAgreement, WaitForTapNotAgree, NoticeEnterFirst, NoticeEnter, Notice, WaitForTap, Finish,
         DeepLinkEnter = 17, DeepLink, AppRestored = 20, Wait);

    // It is doing something, and its buttons do nothing.
    bool isBusy() const;

    // What the buttons of the title call. The first two tell that they have taken the tap over, because something must
    // be settled first.
    bool RetryTermsAgreement();
    bool IsAppRestored();
    void OnPlay_Enter();
    void OnClick_TitlePlay();
    void OnClick_AnyButton(const Callback<>& finihcb);
    void OnClick_TitleEmergencyButton();

    void PlayFlashAnimation();

    // Before the play: lets the player fetch what is missing, and brings the downloaded tables in. When the player
    // doesn't want to, the title goes on.
    void CheckDownload(const Callback<>& success);
    // Whether the play may begin.
    Task<bool> CheckDownloadRoutine();
    // Afterwards: puts what the device has in place of what ships with the game.
    Task<> UseDownloads();

    // A link that has opened the game asks to begin at once, or brings a code to be entered.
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
    // Goes on when the step has ended, or failed.
    void Await(Task<> step, State next);
    Routine Run(Task<> step, State next);
    Routine AskTerms();
    Routine MoveRestoredApp();
    Routine AskToQuit();
    // Whether the player has agreed, when the server has not given what the title needs.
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
    void WaitAgain(); // the way into play has ended
    void UnlockEvents();

    // The road to the first tap. It ends early when something starts the game over.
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
    bool isServerSilent = false;                         // the first question has had no answer
    bool restoredata = false, IsExistConfiscate = false; // the log-in has told so
    DESCRIBED(GameStateTitle);
};
