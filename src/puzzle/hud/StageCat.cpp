/*
 * Turns changes in the stage into animations of the 3D character, by polling. OnUpdate compares
 * the game with what the members remember from the update before, so a reaction plays on a change
 * and not on each frame. Enter brings the character in before the first reaction, m_IsHere records
 * that, and OnDisable uses it to take the character away again. FollowRush and FollowPlay do the
 * comparing for the rush and for the rest of the play.
 */
#include "puzzle/hud/StageCat.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "characters/Character3DSystemController.h"
#include "engine/values/Random.h"
#include "guide/stories/StoryDemoManager.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/stage/StageEnd.h"
#include "puzzle/stage/StageHud.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(StageCat);

using Cat = Character3DSystemController;
using STATE = StageFlow::STATE;

// Pairs a state with the reaction to entering it; states that aren't listed pass without one. A
// change from WIN_START to WIN plays the win again, as both have an entry.
static constexpr struct {
    STATE State;
    void (Cat::*React)();
} Moments[] = {{STATE::WIN, &Cat::PlayGameWin},
               {STATE::WIN_START, &Cat::PlayGameWin},
               {STATE::WIN_BONUS, &Cat::PlayGameComboBonus},
               {STATE::CONTINUE_CONFIRM, &Cat::PlayGameContinue},
               {STATE::LOSE, &Cat::PlayGameContinue},
               {STATE::NORMAL, &Cat::PlayGameIdle}};

void StageCat::OnAwake() { m_Game = GetSceneObject()->GetComponent<PuzzleGame>(Search::Above); }

void StageCat::OnUpdate() {
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    if (!m_Game || !root) return;
    const bool isPlaying = m_Game->Flow->IsPuzzlePlaying();
    // The start dialog has closed, but the cat still has its size from beside the dialog.
    const bool comesFromDialog = root->IsDispCharacter3D() && !m_Game->Hud->IsCatForward() &&
                                 PopupManager::Instance()->GetActivePopupCount() == 0;
    // Only holds the cat back before its entrance. Once it is here, updates go on after the play
    // ends, which the reactions to winning and losing need.
    if (!m_IsHere && !isPlaying && !comesFromDialog) return;
    Cat& cat = *root->mCharacter3DSystem;
    // The exchange stands on the left so that m_IsHere is set whichever condition leads to Enter.
    // A cat that is already here enters again when it comes from the dialog.
    if (!std::exchange(m_IsHere, true) || comesFromDialog) Enter(*root);
    // In stories before the play or after a win, other characters take the cat's place.
    const bool isTold = (m_Game->Flow->mState == STATE::CREATESTAGE || m_Game->Flow->mState == STATE::RESULT) &&
                        StoryDemoManager::IsExist() && StoryDemoManager::Instance()->IsPlaying();
    if (isTold && cat.IsOn() && !root->IsDispCharacter3D()) root->DisplayCharacter3D_2D_LF(false);
    // Brings the cat back after a story, or after a dialog that has shown it.
    if (isPlaying && !cat.IsOn()) root->DisplayCharacter3D_2D_LF(true);
    if (m_HasBoomerang != m_Game->Assist->mIsHollebyBoomerang) {
        m_HasBoomerang = m_Game->Assist->mIsHollebyBoomerang;
        root->Setup3DSystemSlider(m_Game, m_HasBoomerang);
    }
    if (m_IsPaused != m_Game->End->IsPause) {
        // Stored before the choice below, which therefore goes by the new value.
        m_IsPaused = m_Game->End->IsPause;
        m_IsPaused ? cat.PauseStart() : cat.PauseReStart();
    }
    FollowRush(cat);
    FollowPlay(cat);
}

void StageCat::Enter(UIRoot& root) {
    root.DisplayCharacter3D_2D_LF(true);
    root.Reset3DSystemState();
    root.ChangeDispSlider(m_Game, true);
    root.mCharacter3DSystem->PlayPopup(true);
}

void StageCat::FollowPlay(Cat& cat) {
    const bool wasCasting = std::exchange(m_IsCasting, m_Game->Jams->IsCasting());
    if (m_IsCasting && !wasCasting) cat.PlayGameChangeSpAnim();
    // The new state is remembered even if no reaction follows. A state that arrives while the
    // popup is coming in is thus skipped, not played later.
    const STATE before = std::exchange(m_State, m_Game->Flow->mState);
    for (const auto& moment : Moments)
        if (m_State != before && moment.State == m_State && !cat.CheckPopupState(Cat::POPUP_STATE::POPUP_IN))
            (cat.*moment.React)();

    constexpr int32_t Long = 4;
    const int32_t combo = std::exchange(m_Combo, m_Game->Combos->mComboNum);
    // A combo that falls or starts again has already been stored above, so the next rise is
    // measured from there. A rise to 4 or more always gets PlayGameCombo, a smaller one
    // PlayGameCrush about half of the time.
    if (m_Combo <= combo || !m_Game->Flow->IsPuzzlePlaying()) return;
    if (m_Combo >= Long) cat.PlayGameCombo();
    else if (Random::Range(0.0f, 100.0f) > 50) cat.PlayGameCrush();
}

void StageCat::FollowRush(Cat& cat) {
    const bool wasRushing = std::exchange(m_IsRushing, m_Game->Combos->IsRireRireRush());
    // The timer only counts during a rush, so the end of the rush clears it too.
    const bool ranTimer = std::exchange(m_IsTimerRunning, m_IsRushing && m_Game->Rush->IsTimerRunning());
    // Normally the waiting animation comes first and the rush follows with the timer. If both
    // start within one update, the wait is left out.
    if (m_IsTimerRunning && !ranTimer) cat.PlayGameRireRireRush();
    else if (m_IsRushing && !wasRushing) cat.PlayGameRireRireRushWait();
    else if (!m_IsRushing && wasRushing) cat.PlayGameRireRireRushEnd();
}

void StageCat::OnDisable() {
    // Clearing the flag first lets the cat enter anew after the object is enabled again, even if
    // there is no root left to tidy up now.
    if (!std::exchange(m_IsHere, false) || !GameStateManager::IsExist()) return;
    const Ref<UIRoot> root = GameStateManager::Instance()->mUIRoot;
    if (!root) return;
    root->ChangeDispSlider(nullptr, false);
    root->DisplayCharacter3D_2D_LF(false);
}
