/*
 * Passes the stage's requests on to the HUD view, and lets the play go on where there is nothing
 * to show. Effects and notices ask Seen, which is null without a view and during a skip; their
 * callbacks then run at once. Lasting states and dialogs ask m_View instead, so they are kept up
 * during a skip too. Elements of the view may be missing and are tested before use. The class
 * itself keeps the numbers held back from the counters, which timers on Clock release, and the
 * state of the rush frame. BeginStage resets these for the next stage.
 */
#include "puzzle/stage/StageHud.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/OtherFlag.h"
#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/hud/BoosterBar.h"
#include "puzzle/hud/HudCounter.h"
#include "puzzle/hud/HudSlide.h"
#include "puzzle/hud/MonsterQuestView.h"
#include "puzzle/hud/MoveCounter.h"
#include "puzzle/hud/NNRComboGauge.h"
#include "puzzle/hud/NNRTimer.h"
#include "puzzle/hud/PuzzleBoosterListItem.h"
#include "puzzle/hud/PuzzleConditionIcon.h"
#include "puzzle/hud/PuzzleGetMaterial.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/QuestBoard.h"
#include "puzzle/hud/RepelBattleView.h"
#include "puzzle/monsters/MonsterAttacks.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageGoals.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/StageContext.h"
#include "ui/companions/RirePowerSkillLabel.h"
#include "ui/effects/AnimationWait.h"

using Port = Define::Common::Port;
namespace Key = AddressableKeyEnum;

// Returns null while the play is skipped, so that no effect is shown that takes time.
PuzzleHudView* StageHud::Seen() const { return GetStageContext().PuzzleSkip ? nullptr : m_View.Get(); }

void StageHud::InitialCondition() {
    // Stored before the view is set up, so that ShownAtStart already belongs to the new goals when
    // the view reads it. This also happens without a view.
    mPG.Goals->RememberStart();
    if (m_View) m_View->InitialCondition();
}
void StageHud::BeginStage(int32_t number) {
    m_HeldJewels = m_HeldTokens = m_HeldMoves = 0;
    m_IsCatForward = false;
    SetRush(false); // the last stage may have been left during a rush
    HideRushClock();
    ShowRushSkip(false);
    if (m_View) m_View->BeginStage(number);
}
void StageHud::SetUpdateEnable(bool isOn) {
    if (m_View) m_View->UpdateEnable = isOn;
}
// Also true while the cannon is aimed, because AimCannon sets the same flag.
bool StageHud::IsBusy() const { return m_View && m_View->mPopupShowing; }

namespace {

// Slides an element in or out. If it doesn't exist, or nobody sees it, calls finished at once.
void Slide(const Ref<HudSlide>& slide, bool isShown, bool isSeen, const Callback<>& finished) {
    if (!slide) return finished();
    if (isSeen) return slide->Display(isShown, finished);
    // During a skip the element still gets its final place, so the HUD is right when it is seen
    // again.
    slide->Place(isShown);
    finished();
}

// True if the player has won the first stages. Before that, some elements stay hidden.
bool IsPastFirstStages() {
    return Data::UserData::Instance()->mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::EncountScorvane);
}

} // namespace

void StageHud::MoveNumDisplay(bool isShown, const Callback<>& finished) {
    // m_View supplies the element, while Seen only decides whether it slides or jumps to its
    // place.
    Slide(m_View ? m_View->MoveBase : nullptr, isShown, Seen(), finished);
}
void StageHud::SideFrameDisplay(bool isShown, const Callback<>& finished) {
    // In the first stages a request to show becomes a request to hide. Hiding works the same at
    // all times.
    Slide(m_View ? m_View->SideFrame : nullptr, isShown && IsPastFirstStages(), Seen(), finished);
}
void StageHud::PauseButtonDisplay(bool isShown, const Callback<>& finished) {
    Slide(m_View ? m_View->PauseButton : nullptr, isShown, Seen(), finished);
}
void StageHud::GameSpeedDisplay(bool isShown, const Callback<>& finished) {
    Slide(m_View ? m_View->GameSpeed : nullptr, isShown && IsPastFirstStages(), Seen(), finished);
}
// Starts the three slides together. There is no callback, so a caller can't wait for their end.
void StageHud::ShowButtons(bool isShown) {
    SideFrameDisplay(isShown);
    PauseButtonDisplay(isShown);
    GameSpeedDisplay(isShown);
}
void StageHud::MakeRoomForStory() {
    ShowButtons(false);
    // Switches the whole object off instead of sliding it. ShowButtons(true) doesn't bring it
    // back.
    if (m_View && m_View->Battle) m_View->Battle->GetSceneObject()->SetActive(false); // until the next battle
}
void StageHud::HideDisplays() {
    if (!m_View) return;
    // Includes the move counter's base, which ShowButtons leaves alone.
    for (const Ref<HudSlide>& slide : {m_View->MoveBase, m_View->SideFrame, m_View->PauseButton, m_View->GameSpeed})
        if (slide) slide->Place(false);
}
void StageHud::DisplayJewelNum(bool isShown) {
    if (m_View) m_View->DisplayJewelNum(isShown);
}
bool StageHud::IsEndClearConditionAnimation() const {
    // Nobody has to wait for an animation that isn't seen, so a skip gives false.
    if (!Seen() || !m_View->Quests) return false;
    // The last piece may have arrived in this frame, after the board was updated.
    if (m_View->UpdateEnable && m_View->Quests->IsOn()) m_View->Quests->Refresh();
    // Asked after Refresh, so that an animation which Refresh starts is already noticed in this
    // call.
    return m_View->Quests->IsAnimating();
}
void StageHud::MoveNumBonusAnim(bool isOn) {
    if (m_View && m_View->Moves) m_View->Moves->MoveNumBonusAnim(isOn);
}
void StageHud::TapToBackDisplay(bool isShown) {
    if (m_View && m_View->TapToBack) m_View->TapToBack->SetActive(isShown);
}
void StageHud::SetScreenButton(const Callback<>& tapped) {
    if (m_View) m_View->SetScreenButton(tapped);
}

void StageHud::ResetGameSpeed() {
    if (m_View) m_View->ResetGameSpeed();
}
void StageHud::PauseGameSpeed() {
    if (m_View) m_View->PauseGameSpeed();
}
void StageHud::ResumeGameSpeed() {
    if (m_View) m_View->ResumeGameSpeed();
}

// Without an effect, event comes before finished, since it stands for a moment within the effect,
// such as the crush, and finished for its end. Callers pass {} for what they don't need, and both
// are called here without a test, so calling an empty Callback has to be harmless.
void StageHud::PlayEffect(int32_t key, const Callback<>& finished, const Callback<>& event) {
    if (Seen()) return m_View->Effects.Play({.Key = key, .Finished = finished, .Event = event});
    event();
    finished();
}
void StageHud::DisplayStartView(const Callback<>& finished) {
    Seen() ? m_View->Effects.PlayStartView(mPG, finished) : finished();
}
void StageHud::PlayWinEffect(const Callback<>& finished) {
    // Needs a PuzzleAdapter while the play is seen, because the adapter supplies the key of the
    // effect.
    Seen() ? m_View->Effects.PlayWinEffect(mPG.PuzzleAdapter->WinTemplateKey(), finished) : finished();
}
void StageHud::PlayContinueEffect(const Callback<>& finished, const Callback<>& opened) {
    PlayEffect(Key::PuzzleContinueEffect, finished, opened);
}
void StageHud::PlayReversalChance(const Callback<>& finished) {
    // Tested here as well, since the test in PlayEffect doesn't cover the sound. Otherwise it
    // would be heard during a skip.
    if (Seen()) SoundManager::Instance()->Play(Key::RC_SE_063, {.Port = Port::SE1});
    PlayEffect(Key::EfcReversalChance, finished, {});
}
void StageHud::PlayDestroyGimmickEffect(const Callback<>& finished, const Callback<>& crush) {
    PlayEffect(Key::EfcDestroyGimmick, finished, crush);
}
void StageHud::PlayRushEffect(int32_t key, const Callback<>& finished) { PlayEffect(key, finished, {}); }
// There is no callback for the end; the caller goes on from the moment of the crush.
void StageHud::PlayBoosterAllCrushEffect(const Callback<>& crush) { PlayEffect(Key::Ef_AllCrash, {}, crush); }
void StageHud::PlayPreBoosterAnimeEffect(const List<Define::Item::Id>& boosterids, const Callback<>& finished) {
    Seen() ? m_View->Effects.PlayPreBooster(boosterids, finished) : finished();
}

void StageHud::GetBoostersEffect(const List<Define::Item::Id>& boosterids, const List<int32_t>& counts,
                                 const Callback<>& finished) {
    Seen() ? m_View->Effects.GetBoosters(boosterids, counts, finished) : finished();
}

void StageHud::PlayAddMoveItem(const Callback<>& arrived) {
    // The condition is both tests together: without a counter for the moves, arrived is called at
    // once, even if the play is seen.
    Seen() && m_View->Moves ? m_View->Effects.PlayAddMoveItem(arrived) : arrived();
}
void StageHud::PlayMovePlusAnimeEffect(const Callback<>& gain) {
    Seen() && m_View->Moves ? m_View->Moves->PlayMovePlusAnimeEffect(gain, {}) : gain();
}
// The number of moves isn't used here, so gain has to know what to add. finished doesn't wait for
// gain or for the counter's animation: it comes from a timer of its own, even if there is no move
// counter and gain has run at once.
void StageHud::GetMoveNumEffect(int32_t, const Callback<>& gain, const Callback<>& finished) {
    constexpr float Shown = 1;
    PlayMovePlusAnimeEffect(gain);
    if (Seen()) mPG.Clock->AddPuzzleInvoke(Shown, finished);
    else finished();
}

namespace {

// The notice is active only while its state plays. If it doesn't exist, event isn't called, but
// finished is.
void ShowNotice(const Ref<SceneObject>& notice, const Text& state, const Callback<>& event,
                const Callback<>& finished) {
    if (!notice) return finished();
    notice->SetActive(true);
    // Captures copies, because it runs after ShowNotice has returned. It switches the notice off
    // before it calls finished; in the other order, a finished that shows the same notice again
    // would see it vanish.
    const auto hide = [notice, finished] {
        notice->SetActive(false);
        finished();
    };
    AnimationWait::Play(notice, state, event, {notice, hide});
}

} // namespace

// Plays the sound twice. The text depends on whether the board has no moves left, or is shuffled by a booster or a
// monster.
void StageHud::NoticeShuffle(const Callback<>& finished) {
    if (!Seen()) return finished();
    const auto rustle = [] { SoundManager::Instance()->Play(Key::RC_SE_057, {.Port = Port::SE1, .Priority = 10}); };
    rustle();
    // The second rustle is the event of the animation, so its moment is set there.
    ShowNotice(m_View->NoticeShuffle, "NoticeShuffleAnim", {&mPG, rustle}, finished);
    // A shuffle without the booster still counts as a monster's while the attacks aren't finished.
    const bool isStuck = !mPG.InStageBoosters->mUseBoosterShuffle && mPG.Attacks->IsFinished();
    // If there is no notice, ShowNotice has already called finished, and text stays null.
    const Ref<Label> text = m_View->NoticeShuffle ? m_View->NoticeShuffle->GetComponent<Label>(Search::Below) : nullptr;
    if (text) text->SetText(LocalizeManager::GetWording(isStuck ? "PUZZLE_SHUFFLE" : "PUZZLE_SHUFFLE_ALL"));
}
void StageHud::NoticeGoBack(Vector2 screen, const Callback<>& finished) {
    // The notice is tested here too, since its transform is needed before ShowNotice could test
    // it.
    if (!Seen() || !m_View->NoticeGoBack) return finished();
    const Ref<Transform> notice = m_View->NoticeGoBack->GetTransform();
    // Converted into the space of the notice's parent, because the local position set below is
    // relative to that parent.
    const Vector2 place = m_View->GetComponent<Canvas>()->FromScreen(screen, notice->Parent());
    notice->SetLocalPosition(Vector3(place));
    ShowNotice(m_View->NoticeGoBack, "NoticeGoBackAnim", {}, finished);
}
void StageHud::NoticeRemainMove(const Callback<>& finished) {
    Seen() ? ShowNotice(m_View->NoticeRemainMove, "BirchnestInfoMoves", {}, finished) : finished();
}

// Dialogs depend on m_View and not on Seen, so they also open during a skip. Without a view, the
// stage simply starts.
void StageHud::OpenStagePlayPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel) {
    m_View ? m_View->OpenStagePlayPopup(isRetry, play, cancel) : play();
}
void StageHud::OpenWinDialog(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home) {
    m_View ? m_View->OpenWinDialog(win, next, home) : next();
}
void StageHud::OpenContinueDialog(int32_t popupType, int32_t continued, const Callback<Gains>& goOn,
                                  const Callback<>& giveUp) {
    // Without a view nobody can agree to buy moves, so the answer is to give up.
    m_View ? m_View->OpenContinueDialog(popupType, continued, goOn, giveUp) : giveUp();
}
void StageHud::OpenLoseDialog(const Callback<>& retry, const Callback<>& home) {
    // Chooses home and not retry, since a retry that nobody confirms could repeat the stage
    // without end.
    m_View ? m_View->OpenLoseDialog(retry, home) : home();
}
void StageHud::OpenResumePopup() {
    if (m_View) m_View->OpenResumePopup();
}

// Also true during a skip, whatever state the gauge is in.
bool StageHud::IsComboGaugeHidden() const { return !Seen() || !m_View->ComboGauge || m_View->ComboGauge->IsHide(); }
void StageHud::ShowComboGauge(int32_t combo, bool isLesson) {
    if (!Seen() || !m_View->ComboGauge) return;
    m_View->ComboGauge->ShowNNRComboGauge(isLesson);
    m_View->ComboGauge->SetComboNum(combo);
}
// The gauge only calls finished after a hit.
void StageHud::HideComboGauge(bool isMiss, const Callback<>& finished) {
    // Asks m_View and not Seen, so that a gauge which was shown before a skip is still hidden.
    const bool isShown = m_View && m_View->ComboGauge && m_View->ComboGauge->IsShowing();
    if (isShown) m_View->ComboGauge->HideNNRComboGauge(isMiss, finished);
    // Together with the gauge, this calls finished once: here if no gauge is shown or the combo
    // was missed, and by the gauge after a hit.
    if (!isShown || isMiss) finished();
}
void StageHud::DisplayComboGauge(bool isShown) {
    if (m_View && m_View->ComboGauge) m_View->ComboGauge->Display(isShown);
}

// BeginStage calls SetRush alone, which ends a rush but leaves the buttons where they are.
void StageHud::ShowRush(bool isOn) {
    ShowButtons(!isOn);
    SetRush(isOn);
}
void StageHud::SetRush(bool isOn) {
    if (!m_View) return;
    if (m_View->Boosters) m_View->Boosters->SetBoosterInteractable(!isOn);
    if (m_View->RushFrame) m_View->RushFrame->SetActive(isOn);
    // Forgets the last state, so that "Glow" plays again in a second rush. Otherwise PlayRushFrame
    // would take it for the state that is already playing and skip it.
    m_RushFrameState = {};
    if (isOn) PlayRushFrame("Glow");
    if (m_View->Battle) Slide(m_View->Battle->GetComponent<HudSlide>(), !isOn, Seen(), {});
    // The monster slides out, while the ally's life bar stays.
    if (m_View->Repel) Slide(m_View->Repel->GetSceneObject()->GetComponent<HudSlide>(Search::Below), !isOn, Seen(), {});
}
void StageHud::PlayRushFrame(const Text& state) {
    const Ref<Animator> frame = m_View && m_View->RushFrame ? m_View->RushFrame->GetComponent<Animator>() : nullptr;
    // std::exchange stores the new state and returns the old one, so a repeated request doesn't
    // restart the animation. Without a frame, nothing is stored.
    if (frame && std::exchange(m_RushFrameState, state) != state) frame->Play(state);
}
// Shows the clock while it waits, with its text and the campaign's seconds. The first ShowRushTime
// hides both again.
void StageHud::ShowRushClock(float campaign) {
    if (!m_View || !m_View->RushTimer) return;
    m_View->RushTimer->Show();
    m_View->RushTimer->ShowText();
    m_View->RushTimer->SetCampaignTwice(campaign);
}
void StageHud::ShowRushTime(float left, float whole) {
    constexpr float LastSeconds = 7;
    if (!m_View || !m_View->RushTimer) return;
    m_View->RushTimer->HideText();
    m_View->RushTimer->HideCampaignTwice();
    // With 15 left of 30, the fill is 0.5. whole must not be 0.
    m_View->RushTimer->SetFill(left / whole);
    // True for each later call as well; PlayRushFrame lets only the first one start the animation.
    if (left <= LastSeconds) PlayRushFrame("Hurry");
}
void StageHud::HideRushClock() {
    if (m_View && m_View->RushTimer) m_View->RushTimer->Hide();
}
void StageHud::ShowRushSkip(bool isShown) {
    if (m_View && m_View->RushSkip) m_View->RushSkip->SetActive(isShown);
}

void StageHud::SetActiveRirePowerSkillLabel(const Text& nameKey, const Callback<>& ready) {
    if (!Seen() || !m_View->SkillLabel) return ready();
    m_View->SkillLabel->GetSceneObject()->SetActive(true);
    // nameKey is a key for the wording, not the text itself. The label is activated before it is
    // asked to open.
    m_View->SkillLabel->RequestOpen(LocalizeManager::GetWording(nameKey), {&mPG, [ready] { ready(); }});
}
void StageHud::MakeEfCount(int32_t moves) {
    if (Seen() && m_View->Moves) m_View->Moves->MakeEfCount(moves);
}

// If the dialog is open, closes it. The dialog then informs the stage.
void StageHud::CloseNowBoosterUI(bool isUsed) {
    Boosters& boosters = *mPG.InStageBoosters;
    // Returns at once, because going on would inform the stage a second time.
    if (m_View && m_View->Boosters && m_View->Boosters->IsOpenBoosterUseUI())
        return m_View->Boosters->CloseNowBoosterUI(isUsed);
    boosters.OnBoosterUIClose(boosters.mUseBoosterId, isUsed);
}
bool StageHud::IsBoosterIconBusy(Define::Item::BoosterId booster) const {
    // During a skip there is no icon to wait for, so the answer is false.
    const auto icon = Seen() && m_View->Boosters ? m_View->Boosters->GetBoosterIcon(booster) : nullptr;
    return icon && icon->IsBoosterAnimePlaying();
}
void StageHud::RefreshBoosterIcons(bool animates) {
    if (m_View && m_View->Boosters) m_View->Boosters->UpdateDisplayBoosterIcons(animates);
}

void StageHud::ShowNekoCannonTargetSelect() { AimCannon(true); }
void StageHud::CloseNekoCannonUI() { AimCannon(false); }
void StageHud::AimCannon(bool isOn) {
    // mPopupShowing doubles as the state of aiming. A repeated call changes nothing, and aiming
    // can't start while a dialog has set the flag.
    if (!m_View || !m_View->Boosters || m_View->mPopupShowing == isOn) return;
    if (isOn) SoundManager::Instance()->Play(Key::RC_SE_013, {.Port = Port::SE3, .Priority = 50});
    m_View->Boosters->ShowBoardMask(isOn);
    m_View->ShowPuzzleMoveBase(!isOn);
    ShowButtons(!isOn);
    // Makes IsBusy true until the aiming ends.
    m_View->mPopupShowing = isOn;
}

Ref<SceneObject> StageHud::GetConditionIconGO(Define::Puzzle::PO_KIND kind) const {
    // Callers must expect null: during a skip, while the quest board is off, or if the goal has no
    // icon with a picture.
    if (!Seen() || !m_View->Quests || !m_View->Quests->IsOn()) return nullptr;
    const auto icon = m_View->Quests->IconOf(PuzzleUtil::GetPOConditionKind(kind));
    return icon && icon->Picture() ? icon->Picture()->GetSceneObject() : nullptr;
}
Ref<SceneObject> StageHud::GetMoveNumObject() const {
    return Seen() && m_View->Moves ? m_View->Moves->GetMoveNum() : nullptr;
}
Ref<SceneObject> StageHud::GetCatObject() const { return Seen() ? m_View->CatPlace : nullptr; }

namespace {

Ref<SceneObject> IconOf(const Ref<HudCounter>& counter) {
    // A counter that is switched off gives null, so nothing flies to an icon that isn't in use.
    return counter && counter->IsOn() ? counter->Icon->GetSceneObject() : nullptr;
}

} // namespace

Ref<SceneObject> StageHud::GetJewelIconGO() const { return Seen() ? IconOf(m_View->Jewels) : nullptr; }
Ref<SceneObject> StageHud::GetEventTokenIconGO() const { return Seen() ? IconOf(m_View->Tokens) : nullptr; }

Ref<PuzzleGetMaterial> StageHud::MaterialOf(int32_t itemId) const {
    if (m_View)
        for (const Ref<PuzzleGetMaterial>& counter : m_View->Materials)
            if (counter && itemId != 0 && counter->ItemId() == itemId) return counter;
    // Reached without a view, without a matching counter, and for an item ID of 0, which matches
    // no counter even if a counter has that ID itself.
    return nullptr;
}
Ref<SceneObject> StageHud::GetMaterialBoardIconGO(int32_t itemId) const {
    // Only the target of the flight depends on Seen. AddGetMaterialValue doesn't, so the value
    // keeps growing during a skip.
    const Ref<PuzzleGetMaterial> counter = Seen() ? MaterialOf(itemId) : nullptr;
    return counter ? counter->GetIconGameObject() : nullptr;
}
void StageHud::RequestOpenGetMaterialBoard(int32_t itemId) {
    if (const Ref<PuzzleGetMaterial> counter = MaterialOf(itemId)) counter->RequestOpen();
}
void StageHud::AddGetMaterialValue(int32_t itemId, int32_t addValue) {
    if (const Ref<PuzzleGetMaterial> counter = MaterialOf(itemId)) counter->SetValue(counter->Value() + addValue);
}

// Raises held now and lowers it by the same number later. Calls may overlap: 5 and then 3 make 8,
// and each timer takes back its own part until 0 is left. Without a positive time, nothing is held
// back.
void StageHud::Hold(int32_t& held, int32_t adder, float returntimer) {
    if (returntimer <= 0) return;
    held += adder;
    // The timer keeps a reference to held, so pass a member of this class and not a local
    // variable, which would be gone by then.
    mPG.Clock->AddPuzzleInvoke(returntimer, {&mPG, [&held, adder] { held -= adder; }});
}
