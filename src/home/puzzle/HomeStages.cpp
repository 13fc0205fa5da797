/*
 * Takes the player from a tap to the start of a stage. The click handlers put the kind of stage
 * into GetStageContext() and then change the state. OnStagePlayPopup_Enter picks the stage by
 * these flags and hands it to Offer, which goes through the advert, the monster's warning and the
 * stage's dialog in turn. PlayOfEvent calls Offer directly with a stage of its event. If the
 * player accepts, the home goes to the puzzle; otherwise Offer resets its flags and brings back
 * the earlier music.
 */
#include "home/puzzle/HomeStages.h"

#include "analytics/MenuLogs.h"
#include "assets/SoundManager.h"
#include "core/define/IslandTutorialData.h"
#include "core/device/ZUNBridge.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/async/Reply.h"
#include "events/GameEvent.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "home/HomeExits.h"
#include "home/puzzle/HomeBtnPlay.h"
#include "popups/puzzle/StagePlayPopup.h"
#include "popups/shop/AdMovieChancePopup.h"
#include "puzzle/stage/StageLaunch.h"
#include "puzzle/stage/StageMusic.h"
#include "save/UserData.h"
#include "save/analytics/ActRecordInterstitial.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "shop/adverts/VideoAdsManager.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/WarningPopup.h"

namespace {

constexpr int32_t EnteredQuest = 9, EnteredMasterQuest = 15; // for the analytics

// A visible button isn't enough: HomePlayButtons also shows buttons that don't react yet, such as
// that of the master quest before its season.
bool CanPress(const Ref<HomeBtnPlay>& button) {
    if (!button || !button->GetSceneObject()->IsActiveInHierarchy()) return false;
    const Ref<TavroButton> taps = button->GetComponent<TavroButton>();
    return taps && taps->Interactable();
}

bool IsMonsterBattle() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE;
}

} // namespace

// Returns whether a play button may react. Over an event's dialog it also does so while the home waits.
bool HomeStages::MayClick(const Hook& event) const {
    // The hook runs before the busy check, so it is called even for a tap that is then ignored.
    if (event && !event()) return false;
    return GetStageContext().PushStagePlayLocation == 0 ? !m_Home.IsBusy() : !m_Home.IsBusy_Exception();
}

void HomeStages::OnClick_StagePlayButton() {
    const Ref<TutorialUIManager> tutorials = TutorialUIManager::Instance();
    // The tutorial and the jewel box's help both get past MayClick, because its busy check could
    // ignore the very tap that they ask for.
    if (tutorials->IsDoingTutorial(Define::IslandTutorialData::Id::PlayPuzzle, 1)) tutorials->GoNextPhase();
    else if (!IsJemTankQuestPlayState && !MayClick(OnClickStagePlayButtonEvent)) return;
    // Both flags are set by each way into the popup, since the context outlives the tap and a flag
    // left over would offer the wrong kind of stage. This must happen before the state changes.
    GetStageContext().IsMasterQuestStage = GetStageContext().IsSubQuestStage = false;
    ActionLog::Send_island_enter({.enter = EnteredQuest});
    m_Home.ChangeState(STATE::StagePlayPopup);
}

void HomeStages::OnClick_MasterStagePlayButton() {
    if (!MayClick(OnClickMasterStagePlayButtonEvent)) return;
    GetStageContext().IsMasterQuestStage = true;
    GetStageContext().IsSubQuestStage = false;
    ActionLog::Send_island_enter({.enter = EnteredMasterQuest});
    m_Home.ChangeState(STATE::StagePlayPopup);
}

void HomeStages::OnClick_DisableStagePlayButtonCommingSoon() {
    if (MayClick(OnClickComingsoonButtonEvent)) m_Home.ChangeState(STATE::ComingSoonPuzzle);
}

void HomeStages::OnClick_SubQuestStagePlayButton() {
    // The stage itself isn't chosen here. OnStagePlayPopup_Enter takes it from SubQuestStageId,
    // which must be set by then.
    GetStageContext().IsMasterQuestStage = false;
    GetStageContext().IsSubQuestStage = true;
    m_Home.ChangeState(STATE::StagePlayPopup);
}

bool HomeStages::CanPlayMasterQuest() const { return CanPress(m_Home.mPlayBtnMaster); }

// True if the player has won all main stages that exist.
bool HomeStages::IsOver() const { return m_Home.mPlayBtnDummyCommingSoon->GetSceneObject()->IsActive(); }

bool HomeStages::IsMasterNext() const {
    // Main stages go first: if both a main button and the master button can be pressed, this is
    // false.
    return !CanPress(m_Home.mPlayBtnNormal) && !CanPress(m_Home.mPlayBtnHard) && CanPlayMasterQuest();
}

void HomeStages::OpenPlayPopup() { IsMasterNext() ? OnClick_MasterStagePlayButton() : OpenNormalPlayPopup(); }

void HomeStages::OpenNormalPlayPopup() {
    // IsOver reads the coming-soon button, so the answer is as recent as the last
    // EnableJudgePlayButtonUI. It is also false while that method hides all play buttons, such as
    // behind a monster.
    IsOver() ? OnClick_DisableStagePlayButtonCommingSoon() : OnClick_StagePlayButton();
}

void HomeStages::OpenPlayPopupFromJob() {
    const bool isMaster = IsMasterNext();
    // Logs only if a stage will be offered, not for the coming-soon state. The condition must stay
    // the same as in GoToStagePlayPopupState.
    if (isMaster || !IsOver()) ActionLog::Send_island_enter({.enter = isMaster ? EnteredMasterQuest : EnteredQuest});
    GoToStagePlayPopupState(isMaster);
}

void HomeStages::GoToStagePlayPopupState(bool isMaster) {
    GetStageContext().IsMasterQuestStage = isMaster;
    GetStageContext().IsSubQuestStage = false;
    m_Home.ChangeState(isMaster || !IsOver() ? STATE::StagePlayPopup : STATE::ComingSoonPuzzle);
}

void HomeStages::OpenLatestStagePlayPopup() {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    const int32_t latest = player.GetLatestNextChallengeStageID();
    // Nothing is changed or saved if all stages are won, or if the player is already at the newest
    // one.
    if (latest > 0 && latest != player.mCurrentStageID) {
        player.SetCurrentCityID(StageIDHelper::ExtractionCityIDFromStageID(latest));
        player.SetCurrentStageID(latest);
        Data::UserData::Instance()->SavePlayerData();
    }
    GoToStagePlayPopupState(IsMasterNext());
}

Task<> HomeStages::OnStagePlayPopup_Enter() {
    const StageContext& stage = GetStageContext();
    // Taken first, so that it is called even if something fails here.
    const Callback<bool> decided = std::exchange(OnDecided, {});
    const bool isPlayed = co_await Offer(stage.IsSubQuestStage ? StageLaunch::Choose(stage.SubQuestStageId)
                                                               : StageLaunch::ChooseFromHome(stage.IsMasterQuestStage));
    decided(isPlayed);
    // Reset whatever the player decides, because MayClick takes any value but 0 to mean that a
    // dialog lies over the home.
    const bool isOverEvent = std::exchange(GetStageContext().PushStagePlayLocation, 0) == 1;
    if (isPlayed) co_return m_Home.ChangeState(STATE::GoToPuzzle);
    // An event's dialog below this one continues by itself.
    if (!isOverEvent && stage.IsSubQuestStage) m_Home.ChangeState(STATE::SubQuest);
}

// The event is used by reference across the waits, so the caller must keep it alive until the task
// has ended.
Task<bool> HomeStages::PlayOfEvent(const GameEvent& event) {
    if (!co_await Offer(StageLaunch::ChooseOfEvent(event.Stages), &event)) co_return false;
    GetStageContext().IsEventDirectShowCheck = true; // returns to the event after the stage
    m_Home.ChangeState(STATE::GoToPuzzle);
    co_return true;
}

// A stage that can't be loaded, a refused advert and a declined dialog all end the same way:
// isPlayed stays false, and the steps at the end undo what was prepared.
Task<bool> HomeStages::Offer(Task<bool> choice, const GameEvent* event) {
    const Ref<SoundManager> sound = SoundManager::Instance();
    // Noted before anything else, since the music for a monster battle may replace it below.
    const Text music = sound->GetPlayBGM();
    const float volume = sound->GetNowPlayBgmVolume();
    const StageContext& stage = GetStageContext();
    bool isPlayed = false;
    if (!co_await choice) {
        co_await StageLaunch::TellNotLoaded();
    } else if (co_await WatchAdvertBeforeStage()) {
        if (!stage.IsSubQuestStage && !stage.IsMasterQuestStage && !event) m_Home.mLabelNewQuest->SetActive(false);
        if (IsMonsterBattle()) {
            // A sub-quest skips the warning but still gets the battle music. An event brings its
            // own.
            if (!stage.IsSubQuestStage) co_await WarnOfMonster();
            event ? event->PlayMusic(0) : StageMusic::HoldBattle();
        }
        const Reply<bool> plays;
        StagePlayPopup::Open(false, plays.Tells(true), plays.Tells(false));
        isPlayed = co_await plays.Get();
        sound->SetFixBgm(false);
    }
    if (isPlayed) co_return true;
    // Cleared only if the stage isn't played. Otherwise the flags are still needed after this
    // returns.
    GetStageContext().IsNoUseHeartStage = IsSubQuestPlayState = IsJemTankQuestPlayState = false;
    // Music that hasn't changed is left alone, so that it doesn't start over.
    if (!music.IsEmpty() && sound->GetPlayBGM() != music) sound->PlayBGM(music, volume);
    co_return false;
}

// Shows an advert if one is due. If there is none, or no network, the player can play without it.
Task<bool> HomeStages::WatchAdvertBeforeStage() {
    using Define::Ad::UseType;
    using enum Define::Stage::StageType;
    const auto type = GetStageContext().mStageType;
    Data::User::ActRecord::Interstitial& rules = *Data::UserData::Instance()->mActRecord->mInterstitial;
    // Only three types of stages take adverts, and those of the beginner event are exempt even
    // then. Each reason to skip the advert returns true, so that it doesn't keep the player from
    // the stage.
    if ((type != Normal && type != EndContents && type != Event) || GetStageContext().IsBeginnerEventStage() ||
        !rules.IsEnableInterstitialAds(false) || !ZUNBridge::IsInternetReachable() ||
        !VideoAdsManager::IsValidSaleItem(UseType::ForceUnpaid))
        co_return true;
    if (!co_await AdMovieChancePopup::Show(UseType::ForceUnpaid)) co_return false;
    // Recorded only after the advert. A refusal returns earlier and so doesn't count as a view.
    rules.OnViewedInterstitialAds();
    co_return true;
}

// Shows the warning once for each monster.
Task<> HomeStages::WarnOfMonster() {
    const Shared<Data::User::Player> player = Data::UserData::Instance()->mPlayer;
    // The flag is cleared before the dialog opens, so a second call during the wait shows no other
    // warning.
    if (!std::exchange(player->IsShowWarning, false)) co_return;
    const Reply<bool> closed;
    WarningPopup::Show(GetStageContext().PuzzleEmergencyValidStage, closed);
    co_await closed.Get();
}
