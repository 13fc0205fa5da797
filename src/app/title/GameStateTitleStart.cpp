#include "analytics/ActionLogManager.h"
#include "app/GameMain.h"
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "app/title/GameStateTitle.h"
#include "app/title/LoginBonusFetch.h"
#include "app/title/TitleScreen.h"
#include "assets/LocalizeManager.h"
#include "assets/TMPFontSetter.h"
#include "core/DateTimeUtil.h"
#include "core/define/Migrate.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/platform/Extras.h"
#include "events/ScheduleHooks.h"
#include "popups/player/AccountDeletion.h"
#include "popups/player/MigrateManager.h"
#include "popups/player/OptionSettingsDeleteIDFinishPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/ConnectingPanel.h"
#include "server/records/ProfileRecords.h"
#include "server/records/SessionRecords.h"
#include "session/LoginBonusState.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/AppUpdatePopup.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/MaintenancePopup.h"

namespace {

using namespace tavro_App_API;
using CloseType = PopupManager::CloseType;
using Flag = Define::OtherFlag::Id;

constexpr float SecondsBetweenLogins = 5;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }
bool HasFlag(Flag flag) { return ThePlayer().OtherFlag.IsOn(flag); }

} // namespace

Routine GameStateTitle::StartTitleRoutine() {
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    co_await Until([&] { return !manager->IsBusy() && manager->IsFadeFinished; });
    // For the way from the title to the game.
    manager->SetFadeParam(Color::Black, 1, FadeType::WAVESCREEN, TipsDisplay::TitleToHome);
    co_await Until([] { return TMPFontSetter::IsReady() && LocalizeManager::IsLoaded(); });
    for (Task<> (GameStateTitle::*step)() :
         {&GameStateTitle::CheckMaintenance, &GameStateTitle::CheckVersion, &GameStateTitle::RecoverSave,
          &GameStateTitle::LogIn, &GameStateTitle::UpdateScheduleRoutine, &GameStateTitle::CheckRestore,
          &GameStateTitle::CheckConfiscate, &GameStateTitle::FinishStart}) {
        // A failed step is skipped, so that the player can always start to play.
        try {
            co_await (this->*step)();
        } catch (...) {
            Log::Error("The title's start: " + DescribeError(std::current_exception()));
        }
        if (IsLeaving()) co_return;
    }
    Log::Info("The title waits for the player"); // for developers who run the game without a window
    state.Change(State::CheckSaveData);
}

// Asks the player to go online until the server has delivered the schedules once. Without them, the game can't be
// played offline.
Task<> GameStateTitle::RequireSchedules(MODE mode) {
    while (!HasFlag(Flag::IsInitScheduleSetting) && !IsLeaving()) {
        co_await OfflineWarningPopup::Show(mode);
        co_await Seconds(0);
    }
}

Task<> GameStateTitle::CheckMaintenance() {
    ServiceState& service = GetService();
    if (ZUNBridge::IsInternetReachable()) {
        // Shows no error dialog: the log-in decides what happens if the server can't be reached.
        const ConnectingPanel::Held untilItAnswers(false);
        const tavro_App_API::CallOptions quietly{.Mute = true};
        const Shared<MaintenanceResponse> answer = co_await ApiRequest::GetMaintenanceCheck.Ask(quietly);
        isServerSilent = !answer;
        if (answer && answer->Code == ApiRequest::MAINTENANCE_CODE) {
            service.RequestMaintenancePopup = true;
            service.MaintenanceMessage = answer->Message;
            service.MaintenanceFinishedTime = answer->FinishedTime;
            service.MaintenanceURL = answer->URL;
        }
    } else {
        co_await RequireSchedules(MODE::TITLE_NO_CLOSE_FIRST);
    }
    if (!service.RequestMaintenancePopup || IsLeaving()) co_return;
    co_await MaintenancePopup::Show(true);
    service.RequestMaintenancePopup = false;
}

Task<> GameStateTitle::CheckVersion() {
    ServiceState& service = GetService();
    if (ZUNBridge::IsInternetReachable()) {
        // A silent server would only cost as much time again, and the home screen checks the version, too.
        if (!service.RequestAppUpdatePopup && !isServerSilent) {
            const ConnectingPanel::Held untilItAnswers(false);
            co_await ApiRequest::VersionCheck();
        }
        if (!isServerSilent) service.LastVersionCheckTime = DateTimeUtil::Now();
    } else {
        co_await RequireSchedules(MODE::TITLE_NO_CLOSE_FIRST);
    }
    if (!service.RequestAppUpdatePopup || IsLeaving()) co_return;
    using TYPE = AppUpdatePopup::TYPE;
    co_await AppUpdatePopup::Show(service.IsSupportVersion ? TYPE::SupportVersion : TYPE::NotSupportVersion,
                                  CloseType::Close);
    service.RequestAppUpdatePopup = false;
}

Task<GameStateTitle::Login> GameStateTitle::PostLogin(bool isMuted) {
    const Reply<Login> answer;
    ApiRequest::PostLogin(1, answer, answer.Tells<const Shared<ErrorResponse>&>(nullptr), {.Mute = isMuted});
    return answer.Get();
}

// Repeats the confirmation until the server has received it. Otherwise the server would create a new account at each
// log-in.
Task<> GameStateTitle::ConfirmLogin() {
    while (!IsLeaving()) {
        const Reply<> confirmed;
        ApiRequest::PutLoginAck(confirmed.Tells<const Shared<ResponseBase>&>(true),
                                confirmed.Tells<const Shared<ErrorResponse>&>(false));
        const bool isConfirmed = co_await confirmed.Get();
        if (isConfirmed) co_return;
        co_await RealSeconds(SecondsBetweenLogins);
    }
}

void GameStateTitle::TakeAccount(const Login& answer) {
    ThePlayer().FriendCode = answer->FriendID;
    ThePlayer().InviteCode = answer->InvitationCode;
    ThePlayer().SupportID = answer->SupportID;
}

// Asks the player whether to start over. The server doesn't know the player, but their progress is complete on this
// device. Returns false if they continue with it.
Task<bool> GameStateTitle::AskToBeginAnew() {
    const auto ask = [](CommonPopup::ButtonType buttons, const char* text) {
        return CommonPopup::Ask("CommonPopupMini", buttons, {}, LocalizeManager::GetWording(text), CloseType::Close);
    };
    using Buttons = CommonPopup::ButtonType;
    while (true) {
        const bool goesOn = co_await ask(Buttons::YesAndNo, "BACKUP_FORGOTTEN_DESC");
        if (goesOn) co_return false;
        const bool isSure = co_await ask(Buttons::OkAndCancel, "BACKUP_CONFIRM_CANCEL");
        if (isSure) co_return true;
    }
}

// True if another game was being moved to this device, but the program ended before the save arrived. A save that was
// copied here by hand doesn't count: it was started on another device.
static bool IsSaveMissing(const LoginDevicesResponse& answer, bool hasBegunHere) {
    const Text known = ThePlayer().FriendCode;
    return hasBegunHere && !answer.FriendID.IsEmpty() && !known.IsEmpty() && answer.FriendID != known;
}

// Starts a new game with the server's new account. The support team can still find the old save.
Task<> GameStateTitle::BeginAnew(Login answer) {
    if (answer->HasMoved)
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("COMMON_INFORMATION"),
                                  LocalizeManager::GetWording("MIGRATE_MOVED"));
    const int32_t language = ThePlayer().Language; // the language doesn't depend on the account
    Data::UserData::Instance()->SetAside();
    ThePlayer().Language = language;
    TakeAccount(answer);
    GetLoginBonus().mLastLoginBonusConnectionTime = GetLoginBonus().mLastLoginBonusBeginnerConnectionTime = {};
    Define::Migrate::ForgetAccount();
    UserDataManager::Instance()->Save(true);
    // Otherwise the old game could be restored from the backup copy, and exist twice.
    Data::UserData::Instance()->MirrorSave();
    co_await ConfirmLogin();
    GameStateTransition::Restart();
}

Task<> GameStateTitle::RecoverSave() {
    if (!UserDataManager::Instance()->IsCrush()) co_return;
    if (Data::UserData::Instance()->mIsUnreadable) {
        const auto name = [](CommonPopup& popup) {
            popup.SetOkButtonText(LocalizeManager::GetWording("NETWORKERROR_RETRY_BTN"));
        };
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {},
                                  LocalizeManager::GetWording("BACKUP_UNREADABLE_DESC"), CloseType::Close, name);
        GameStateTransition::Restart();
        co_return;
    }
    Login answer;
    while (!answer && !IsLeaving()) {
        answer = co_await PostLogin(false);
        if (!answer) co_await RealSeconds(SecondsBetweenLogins);
    }
    if (IsLeaving()) co_return;
    const auto mirror = Data::UserData::Instance()->LoadMirror(Data::UserData::IMPORTANTSAVES::PLAYER);
    if (answer->IsNew && (answer->HasMoved || !mirror)) {
        co_await BeginAnew(answer);
        co_return;
    }

    bool isRestored = false;
    while (!IsLeaving()) {
        const Reply<> restored;
        MigrateManager::Instance()->ShowBackupPopup(restored);
        isRestored = co_await restored.Get();
        if (isRestored || MigrateManager::Instance()->IsSaveGivenUp()) break;
        const bool triesAgain =
            co_await AskAfterFailure("NETWORKERROR_REBOOT_BTN", "NETWORKERROR_RETRY_BTN", CloseType::Close);
        if (!triesAgain) GameStateTransition::Restart();
    }
    if (IsLeaving()) co_return;
    LoginBonusState& bonus = GetLoginBonus();
    bonus.mLastLoginBonusConnectionTime = bonus.mLastLoginBonusBeginnerConnectionTime = {};
    if (isRestored) {
        if (answer->IsNew) TakeAccount(answer);
        UserDataManager::Instance()->Save(true);
        if (answer->IsNew) co_await ConfirmLogin();
    } else {
        ZUNBridge::deleteInstallationUUID();
        Define::Migrate::ForgetAccount();
        Data::UserData::Instance()->SetAside();
    }
    GameStateTransition::Restart();
}

// Continues after the program ended while the server was deleting the account. If the account is gone, the log-in has
// created a new one, which is deleted as well, and the game ends.
Task<> GameStateTitle::FinishDeletion(bool isNew) {
    if (!isNew) {
        AccountDeletion::Forget();
        co_return;
    }
    while (!co_await AccountDeletion::Run()) co_await RealSeconds(SecondsBetweenLogins);
    co_await OptionSettingsDeleteIDFinishPopup::Show();
}

// Logs the player in. The first log-in of a save is repeated until the server responds. If a later one fails, the
// player continues offline.
Task<> GameStateTitle::LogIn() {
    restoredata = IsExistConfiscate = false;
    if (!GetService().OfflineMode || !GetService().IsSupportVersion) co_return;
    const bool wasKnown = HasFlag(Flag::FirstLogined);
    // Compared before the log-in sets it.
    const bool hasBegunHere = ThePlayer().Uuid == ZUNBridge::getInstallationUUID();
    Login answer;
    while (!answer) {
        answer = co_await PostLogin(wasKnown);
        if (IsLeaving()) co_return;
        if (answer) break;
        if (HasFlag(Flag::FirstLogined)) {
            co_await PlayOffline();
            co_return;
        }
        co_await RealSeconds(SecondsBetweenLogins);
    }

    if (AccountDeletion::IsUnanswered()) co_await FinishDeletion(answer->IsNew);
    restoredata = answer->IsRestoreData;
    IsExistConfiscate = answer->IsExistConfiscate;
    if (wasKnown && answer->IsNew) {
        // A game restored from a device's backup continues until the player decides what to take over.
        bool beginsAnew = answer->HasMoved;
        if (!beginsAnew && !UserDataManager::Instance()->IsAppRestored()) beginsAnew = co_await AskToBeginAnew();
        if (IsLeaving()) co_return;
        if (beginsAnew) {
            co_await BeginAnew(answer);
            co_return;
        }
    }
    if (wasKnown && !answer->IsNew && IsSaveMissing(*answer, hasBegunHere)) {
        const Nullable<bool> hasCome = co_await MigrateManager::Instance()->FinishMove();
        if (IsLeaving()) co_return;
        if (!hasCome.HasValue()) { // the local save must not replace the moved one on the server
            co_await PlayOffline();
            co_return;
        }
        TakeAccount(answer);
        if (hasCome.Value()) {
            UserDataManager::Instance()->Save(true);
            GameStateTransition::Restart();
            co_return;
        }
    }
    Data::User::Player& player = ThePlayer();
    if (!wasKnown) player.BeginNow(); // before the log-in, the device's clock may have been wrong
    if (!wasKnown || answer->IsNew) TakeAccount(answer);
    else if (player.InviteCode.IsEmpty()) player.InviteCode = answer->InvitationCode;
    Analytics::Get().SetProperty("user_id", player.SupportID);
    UserDataManager::Instance()->Save();
    if (answer->IsNew) co_await ConfirmLogin();
    if (IsLeaving()) co_return;
    SendActivity();
    GetService().OfflineMode = false;
    co_await FetchLoginBonuses();
}

Task<> GameStateTitle::PlayOffline() {
    co_await RequireSchedules(MODE::TITLE_NO_CLOSE);
    if (!GetService().RequestMaintenancePopup && !IsLeaving()) co_await OfflineWarningPopup::Show(MODE::TITLE);
    DateTimeUtil::TrustDeviceClock();
    ScheduleHooks::ForgetSales();
}

void GameStateTitle::SendActivity() {
    Data::User::Player& player = ThePlayer();
    const int64_t now = DateTimeUtil::NowSeconds();
    if (!player.IsSendUserActivity(UserActivityManifest::TYPE::LOGIN, now)) return;
    player.SetUserActivity(UserActivityManifest::TYPE::LOGIN, now);
    Data::UserData::Instance()->SavePlayerData();
    ApiRequest::PutMeActivity({.ActivityData = player.GetMyActivityJson()}, {}, {}, {.Mute = true});
}

Task<> GameStateTitle::FinishStart() {
    FriendManager::SendPutMeLevel();
    FriendManager::SendPutMeProfile();
    FriendManager::SendPutMeIsland();
    mTitleScreen->InitForFontSet();
    co_await Until([] { return !GameStateManager::Instance()->mUIRoot->GetSplash(); });
    ActionLogManager::Instance()->StopFirebaseTime(ActionLogManager::FirebaseTimeType::BootToTapToPlay);
    co_await FriendManager::Instance()->InitFriend();
}
