/*
 * Plays the end of a contest: gets the final scores if they aren't known yet, has the prizes
 * booked, then steps through the winners, the best eater and the prizes. TellResult runs these
 * steps in order and stops early if the scores can't be had or TakePrizes refuses. The steps share
 * m_IsTapped: a touch sets it, and Rest and TellWinner wait for it.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "events/eating/EatingContestPopup.h"
#include "events/eating/EatingContestRenderController.h"
#include "events/eating/EatingTeams.h"
#include "events/frame/EventItems.h"

// The result of the contest. The prizes are granted and saved before anything is shown.

void EatingContestPopup::ShowControls(bool isShown) {
    for (const Ref<SceneObject>& control : Controls) control->SetActive(isShown);
    for (const Ref<SceneObject>& control : PlayControls) control->SetActive(isShown && !IsOver());
    touchScreen->SetActive(!isShown);
    TapText->SetActive(false);
    Words->SetText("");
    m_IsTapped = false;
}

void EatingContestPopup::PushBackKey() {
    if (touchScreen->IsActive()) OnScreenTouch();
    else EventScreen::PushBackKey();
}

Task<> EatingContestPopup::TellResult() {
    // The contest is over, possibly since a moment ago, so the controls for playing stay hidden.
    ShowControls(true);
    if (!m_KnowsEnd && !co_await m_Teams->Refresh()) co_return;
    ShowCards();
    List<WinEntry> won;
    // False if the prizes were taken before or fewer than two sets of them are known. The controls
    // shown above then simply stay.
    if (!m_Teams->TakePrizes(won)) co_return;
    m_IsEating = false;
    ShowControls(false);
    if (m_Field) m_Field->Avatars()->SetTeamResultWaiting();
    constexpr float Tension = 1.6f;
    co_await Say(LocalizeManager::GetWording("EATINGCONTEST_WINNER"), Tension);
    co_await TellWinner();
    co_await TellBestEater();
    ShowControls(true);
    co_await EventItems::Show(won, LocalizeManager::GetWording("EATINGCONTEST_PRIZES"));
}

Task<> EatingContestPopup::TellWinner() {
    using Field = EatingContestRenderAvatarController;
    constexpr float Loud = 100, Low = 70, Joy = 3;
    const bool isWon = m_Teams->IsAhead();
    if (m_Field) m_Field->Celebrate(isWon ? Field::MY_TEAM : Field::RIVAL_TEAM);
    SoundManager::Instance()->Play(isWon ? AddressableKeyEnum::RC_SE_029 : AddressableKeyEnum::RC_SE_028,
                                   {.Priority = 127, .Volume = isWon ? Loud : Low});
    co_await Say(LocalizeManager::GetWording(isWon ? "EATINGCONTEST_WON" : "EATINGCONTEST_LOST"), Joy);
    TapText->SetActive(true);
    // A tap that cut Say short still counts here, since Rest leaves m_IsTapped set. Without one,
    // the winners stay until the player taps.
    co_await Until([this] { return m_IsTapped; });
    TapText->SetActive(false);
    m_IsTapped = false;
}

Task<> EatingContestPopup::TellBestEater() {
    constexpr float Admired = 3;
    const auto best = m_Reached->GetWvpUser();
    if (!best) co_return;
    if (m_Field) {
        m_Field->Avatars()->SetMvp(best->GroupID);
        // Not awaited, so the fish cake flies while the name of the best eater is on the screen.
        StartTask(m_Field, m_Field->ThrowFishcake(best->GroupID));
    }
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_030, {.Priority = 127});
    co_await Say(Format(LocalizeManager::GetWording("EATINGCONTEST_BEST"), best->Name), Admired);
}

// Not a coroutine itself: the words change during the call, and the caller awaits the task of
// Rest.
Task<> EatingContestPopup::Say(Text words, float seconds) {
    constexpr float Grows = 0.3f;
    Words->SetText(words);
    Words->GetTransform()->SetLocalScale({0.4f, 0.4f, 1});
    TweenScale(Words->GetTransform(), 1, Grows).SetEase(Ease::OutBack);
    return Rest(seconds);
}

Task<> EatingContestPopup::Rest(float seconds) {
    m_IsTapped = false; // ignores the tap that has led here
    const double end = Time::Seconds() + seconds;
    // Ends at the tap or at the time, whichever comes first.
    co_await Until([=, this] { return m_IsTapped || Time::Seconds() >= end; });
}
