/*
 * Runs the title screen as a state machine that OnPlay advances. LoadGameState builds the screen
 * and sets the first status. Longer steps run as routines while the status is a waiting one, and
 * set the next status when they end. The usual path converts the save, asks for the terms, shows
 * notices, follows links and then waits for a tap, where Idle handles whatever needs no tap.
 * Starting the game goes through OnClick_TitlePlay, which hands over to the puzzle state. isBusy
 * decides whether taps count, so a wrong status locks the screen.
 */
#include "app/title/GameStateTitle.h"

#include "app/GameMain.h"
#include "app/states/GameStateManager.h"
#include "app/states/GameStateTransition.h"
#include "app/title/FirstSteps.h"
#include "app/title/TitleBannerManager.h"
#include "app/title/TitleScreen.h"
#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "assets/ODRManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/assets/Bundle.h"
#include "engine/async/Reply.h"
#include "engine/draw/Material.h"
#include "engine/draw/RenderSettings.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/files/Log.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "events/ScheduleManager.h"
#include "popups/player/MigrateManager.h"
#include "popups/player/SetUpGDPRPopup.h"
#include "popups/player/SetUpTermsOfServicePopup.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "session/DeepLinkDetector.h"
#include "session/GameInput.h"
#include "session/LoginBonusState.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "social/UserDataManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(GameStateTitle);

namespace {

using Flag = Define::OtherFlag::Id;
using Priority = ResManager::CachePriority;

// Used for loading and again for unloading, which must name the same address.
constexpr const char* RootAddress = "TitleSceneRoot";

// The conditions for unlocking events: a stage that the player must have passed, and for some also a step of the island
// or the downloaded tables.
constexpr struct Unlock {
    // Also marks the entry as done, so UnlockEvents skips it from then on.
    Flag Event;
    int32_t StageId;
    const char* IslandStep;
    bool NeedsDownloads;
} Unlocks[] = {
    {Flag::OpenEvent_PowerUp, 1001045, "", true},
    {Flag::OpenEvent_SpRanking, 1001039, "S0004_11", true},
    {Flag::OpenEvent_SeasonPassES, 1001023, "S0004_03", false},
    {Flag::OpenEvent_Bingo, 1001023, "S0004_03", false},
};

// Looks the player up on each call, because a restart deletes the UserData instance and creates
// another.
Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

void SetSky() {
    const Shared<Material> sky = RenderSettings::Sky();
    sky->SetColor("_SkyTint", {0.49685526f, 1, 0.97989845f});
    sky->SetColor("_Skylight", {0, 0.21194008f, 0.33962262f});
    sky->SetFloat("_AtmosphereThickness", 0.5f);
    sky->SetFloat("_Exposure", 1.4f);
    sky->SetFloat("_NighttimeOnly", 1);
}

// Returns null if the asset can't be loaded.
template <class T>
Task<Shared<T>> LoadForScene(const char* address) {
    const Reply<Shared<T>> loaded;
    // Passes no failure callbacks, and the task of the reply goes straight to the caller to await.
    ResManager::Instance()->AddressableLoadAsset<T>(address, loaded, Priority::Scene);
    return loaded.Get();
}

void NoteFirstStart() {
    // NoteFirstStep leaves saving to its caller, so the save is written only when the flag is new.
    if (NoteFirstStep(Flag::FirstStartUp, Define::ActionLog::STEP::SYSTEM_WAKEUP))
        Data::UserData::Instance()->SavePlayerData();
}

} // namespace

Routine GameStateTitle::LoadGameState() {
    AddressablePseudo::Instance()->IsLoadedRemoteCatalog = false; // makes the title look for a newer catalog
    SetSky();
    GetStageContext().Leave();
    Screen::Get().StaysOn = false;
    // The result is ignored, so the title also opens without this atlas. The root below is
    // indispensable and is tried until it loads.
    co_await LoadForScene<SpriteAtlas>("TitleUIAtlas");
    Shared<Template> root;
    for (int32_t tries = 0;;) {
        root = co_await LoadForScene<Template>(RootAddress);
        if (root) break;
        // Takes the number of failed tries and returns the new one. There is no limit here.
        tries = co_await PopupManager::ShowRemoteABDLError(tries);
    }
    const Ref<SceneObject> title = Instantiate(root->Root());
    title->SetName("DefaultCanvas"); // the name by which other code finds it
    for (const Ref<Scene>& scene : Scenes::Loaded())
        if (scene->Name() == "TitleScene") Scenes::Move(title, scene);
    mTitleScreen = title->GetComponent<TitleScreen>(Search::Below);
    // Taps stay off until OnPlay sees a status that isn't busy. Needs mTitleScreen, so it can't
    // come earlier.
    TakeTaps(false);
    mTitleScreen->InitPlayBtn();
    SoundManager::Instance()->PlayBGM("RC_BGM_001", 90);
    NoteFirstStart();
    co_await Until([] { return SoundManager::Instance()->IsReady; });
    ODRManager::Instance()->SetMode(ODRManager::Mode::Other);
    // Comes last, since the steps that OnPlay starts from this status use mTitleScreen.
    state.Reset(State::StartTitle);
}

Routine GameStateTitle::UnloadGameState() {
    SoundManager::Instance()->StopBGM(1); // the next song has another key, so it wouldn't stop this one
    AddressablePseudo::Instance()->SetUnloadAllLoadedObjects(RootAddress);
    LocalizeManager::ClearSpriteCache();
    ItemHelper::ClearSpriteCache();
    ResManager::Instance()->RemoveAddressableCachesLessThan(Priority::Scene);
    // Runs after the caches above have been cleared, so that what they held can be unloaded too.
    Bundle::UnloadUnused();
    co_return;
}

void GameStateTitle::TakeTaps(bool takes) {
    if (const Ref<Canvas> canvas = mTitleScreen->GetSceneObject()->GetComponent<Canvas>(Search::Above))
        canvas->SetTakesTaps(takes);
}

bool GameStateTitle::isBusy() const {
    // Every other status counts as busy, including Finish, which OnClick_TitlePlay therefore has
    // to allow separately.
    return state.GetStatus() != State::WaitForTapNotAgree && state.GetStatus() != State::WaitForTap;
}

void GameStateTitle::OnPlay() {
    // Asked before GetStatusAndMarkUsed, which marks the status as used. The canvas is touched
    // only when the status changes.
    if (state.IsChanged()) TakeTaps(!isBusy());
    switch (state.GetStatusAndMarkUsed()) {
        case State::StartTitle:
            GameStateManager::Instance()->LastLoadTime.Put(GameStateManager::GameStateType::Title, DateTimeUtil::Now());
            SoundManager::Instance()->SwitchAudioListnerToGameMain();
            // The status moves on before the routine starts, so the next call of OnPlay doesn't
            // start it a second time.
            state.Change(State::Wait);
            StartRoutine(StartTitleRoutine());
            break;
        case State::CheckSaveData:
            // The two conversions of the save run one after the other, and both come before the
            // terms are asked.
            Await(UserDataManager::Instance()->ConvertSaveDataToV2000(), State::CheckConvertFor2120);
            break;
        case State::CheckConvertFor2120:
            Await(UserDataManager::ConvertDataToV2120(), State::CheckTermsAgreement);
            break;
        case State::CheckTermsAgreement:
            state.Change(State::WaitCheckTermsAgreement);
            StartRoutine(AskTerms());
            break;
        case State::NoticeEnterFirst:
            mTitleScreen->SetActiveEmergencyButton(
                !ScheduleManager::Instance()->mCurrentSchedule_EmergencyNotice.IsEmpty());
            // Both branches end in LeaveNotices, with notices by way of the status Notice. The
            // emergency button enters NoticeEnter directly and so skips this condition.
            if (MustShowEmergencies()) state.Change(State::NoticeEnter);
            else LeaveNotices();
            break;
        case State::NoticeEnter: Await(ShowEmergencies(), State::Notice); break;
        case State::Notice: LeaveNotices(); break;
        case State::DeepLinkEnter:
            state.Change(State::DeepLink);
            StartRoutine(FollowLinks());
            break;
        case State::AppRestored:
            state.Change(State::Wait);
            StartRoutine(MoveRestoredApp());
            break;
        case State::WaitForTapNotAgree:
        case State::WaitForTap: Idle(); break;
        default: break; // waits for a callback
    }
    state.Update();
}

void GameStateTitle::Await(Task<> step, State next) {
    // Set before the routine starts. If the step ended at once, setting it afterwards would
    // overwrite the status from Run and the title would wait for ever.
    state.Change(State::Wait);
    StartRoutine(Run(std::move(step), next));
}

Routine GameStateTitle::Run(Task<> step, State next) {
    try {
        co_await step;
    } catch (...) {
        Log::Error("The title goes on: " + DescribeError(std::current_exception()));
    }
    // Reached after an error as well, so that a failing step can't leave the title waiting.
    state.Change(next);
}

Routine GameStateTitle::AskTerms() {
    const bool agreed = co_await mTitleScreen->SetUpAgreement(true);
    // After a refusal the title waits for a tap, and RetryTermsAgreement then leads back to this
    // question.
    state.Change(agreed ? State::NoticeEnterFirst : State::WaitForTapNotAgree);
}

void GameStateTitle::LeaveNotices() {
    state.Change(DeepLinkDetector::Instance()->Links.IsEmpty() ? State::WaitForTap : State::DeepLinkEnter);
}

Routine GameStateTitle::MoveRestoredApp() {
    const Reply<> moved;
    MigrateManager::Instance()->ShowAppRestoredMigratePopup(moved);
    const bool isMoved = co_await moved.Get();
    if (isMoved) {
        LoginBonusState& bonus = GetLoginBonus();
        bonus.mLastLoginBonusConnectionTime = bonus.mLastLoginBonusBeginnerConnectionTime = {};
        // The status isn't changed here. The title stays busy until the restart has left it.
        GameStateTransition::Restart();
    } else {
        state.Change(State::WaitForTap);
    }
}

// Runs on each OnPlay while a tap is awaited. The first part brings in the animation and the play
// button one call at a time; the second acts without a tap, and only after the fade.
void GameStateTitle::Idle() {
    const Ref<PopupManager> popups = PopupManager::Instance();
    Data::User::Player& player = ThePlayer();
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    // WaitAgain doesn't reset this flag, so the animation plays once even if the play button fades
    // in again.
    if (!isPlayFlashAnim) {
        PlayFlashAnimation();
    } else if (settings && settings->asset_bundle_version != player.AssetBundleVersion &&
               !player.OtherFlag.IsOn(Flag::ForceDownloadAfterVersionUp) &&
               player.OtherFlag.IsOn(Flag::FirstResourceDownloadedAfterReloaded)) {
        // Makes its own condition false, so the next call goes on to the play button.
        player.OtherFlag.On(Flag::ForceDownloadAfterVersionUp); // CheckDownload reacts to this flag
    } else if (mTitleScreen->IsFinishFlashAnim() && !MigrateManager::Instance()->IsBusy()) {
        if (!std::exchange(isPlayBtnFade, true)) mTitleScreen->FadeInPlayBtn();
        if (popups->GetActivePopupCount() == 0) UnlockEvents();
    }

    // What follows opens dialogs or leaves the title. During a fade, OnClick_TitlePlay would only
    // send the title back to waiting.
    if (!GameStateManager::Instance()->IsFadeFinished) return;
    const bool isOnline = !GetService().OfflineMode;
    // Codes from a link go first: they hold back the automatic download check below.
    const bool hasCodes = isOnline && (fromInviteFriendDeeplink || fromSerialCodeDeeplink);
    if (player.AutoTitleResCheck && state.GetStatus() == State::WaitForTap && isOnline && !hasCodes &&
        !mTitleScreen->IsSetUpAgreementRoutine()) {
        // Makes the title busy for taps, while OnClick_TitlePlay still accepts this status when
        // the check calls it.
        state.Change(State::Finish);
        CheckDownload({this, [this] { OnClick_TitlePlay(); }});
        return;
    }
    if (popups->GetActivePopupCount() > 0 || popups->IsBusy()) return;
    if (GetGameInput().BackKeyTrg()) StartRoutine(AskToQuit());
    if (autoStartWithEventDeeplink && isOnline && !SetUpTermsOfServicePopup::NeedToShow() &&
        !SetUpGDPRPopup::NeedToShow()) {
        // Cleared before the start, so that one link starts the game only once. Until the terms
        // and the GDPR choice are settled, the request is kept.
        autoStartWithEventDeeplink = false;
        mTitleScreen->OnClick_Play();
    }
    if (std::exchange(isRequestTitleBanner, false)) TitleBannerManager::Instance()->ShowBanner();
    if (hasCodes && isPlayBtnFade && state.GetStatus() == State::WaitForTap) mTitleScreen->TakeLinkedCodes(this);
    // Follows a link that has arrived meanwhile.
    if (!DeepLinkDetector::Instance()->Links.IsEmpty() && !isBusy() && !mTitleScreen->IsSetUpAgreementRoutine() &&
        state.GetStatus() != State::WaitForTapNotAgree)
        state.Change(State::DeepLinkEnter);
}

void GameStateTitle::WaitAgain() {
    // Lets Idle fade the play button in again.
    isPlayBtnFade = false;
    state.Change(State::WaitForTap);
}

void GameStateTitle::UnlockEvents() {
    Data::User::Player& player = ThePlayer();
    const Data::User::Island& island = *Data::UserData::Instance()->mIsland;
    // The stage must lie before the current one: display ID 40 counts as passed when the player is
    // at 41, but not at 40. The flags are only set here, not saved.
    for (const Unlock& event : Unlocks) {
        if (player.OtherFlag.IsOn(event.Event) || (event.NeedsDownloads && !MasterDataLoader::IsRemoteDataLoaded) ||
            StageIDHelper::StageIDToDisplayID(event.StageId) >= player.CurrentStageDisplayID())
            continue;
        if (!*event.IslandStep || island.IsPassedProgressKey(event.IslandStep)) player.OtherFlag.On(event.Event);
    }
}

Routine GameStateTitle::AskToQuit() {
    // While this dialog is open, Idle returns before it reads the back key, so a second one isn't
    // opened.
    const bool quits = co_await CommonPopup::Ask("ApplicationQuitConfirmPopup", CommonPopup::ButtonType::OkAndCancel);
    if (quits) GameMain::ApplicationQuit();
}

// "no" and "yes" are wording keys, not texts, and are given to the buttons in this order.
Task<bool> GameStateTitle::AskAfterFailure(const char* no, const char* yes, PopupManager::CloseType closeType) {
    const auto name = [no, yes](CommonPopup& popup) {
        popup.SetCustomButtonText(LocalizeManager::GetWording(no), LocalizeManager::GetWording(yes));
    };
    return CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Custom,
                            LocalizeManager::GetWording("NETWORKERROR_TITLE"),
                            LocalizeManager::GetWording("NETWORKERROR_DESC"), closeType, name);
}

void GameStateTitle::PlayFlashAnimation() {
    // Leaves isPlayFlashAnim false, so Idle tries again on its next call.
    if (!mTitleScreen) return;
    mTitleScreen->PlayFlashAnim();
    isPlayFlashAnim = true;
}

bool GameStateTitle::RetryTermsAgreement() {
    // Returns true only if the tap has led back to the terms. In any other status nothing changes.
    if (state.GetStatus() != State::WaitForTapNotAgree) return false;
    state.Change(State::CheckTermsAgreement);
    return true;
}

bool GameStateTitle::IsAppRestored() {
    if (!UserDataManager::Instance()->IsAppRestored()) return false;
    // More than a query: a restored app also sends the title to MoveRestoredApp.
    state.Change(State::AppRestored);
    return true;
}

void GameStateTitle::OnClick_AnyButton(const Callback<>& finihcb) {
    // A tap during a busy status is dropped, not kept for later.
    if (!isBusy()) finihcb();
}

void GameStateTitle::OnClick_TitleEmergencyButton() {
    if (isBusy() || !GameStateManager::Instance()->IsFadeFinished) return;
    // Offline the status stays as it is, and only a warning appears.
    if (GetService().OfflineMode) StartTask(this, OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL));
    else state.Change(State::NoticeEnter);
}

void GameStateTitle::OnPlay_Enter() {
    if (!isBusy()) state.Change(State::Finish);
}

void GameStateTitle::OnClick_TitlePlay() {
    const Ref<GameStateManager> manager = GameStateManager::Instance();
    // Finish is allowed because OnPlay_Enter and the automatic download check set it before this
    // call.
    if (isBusy() && state.GetStatus() != State::Finish) return;
    if (!manager->IsFadeFinished) {
        // Returning alone could leave the title in Finish, where it takes no taps and nothing
        // moves it on.
        WaitAgain();
        return;
    }
    // Turns a second call away as busy while the change of state is under way.
    state.Change(State::Wait);
    Data::User::Player& player = ThePlayer();
    player.LatestStartUpTime = static_cast<int64_t>(DateTimeUtil::realtimeSinceStartup());
    player.mDayStatsPlayCnt = 0;
    UiHooks::AllowCancelDressupTutorial();
    // GameStatePuzzle::Play reads and clears this, and leads a player without a first puzzle
    // straight into a stage.
    GetStageContext().mHomeDirectStartPuzzleRequest = !player.OtherFlag.IsOn(Flag::PlayedFirstPuzzle);
    // Set before the change is requested, because the puzzle state uncovers the screen itself once
    // it is ready.
    manager->ManualFadeInSkip = true;
    manager->SetNextGameState(GameStateManager::GameStateType::Puzzle);
}
