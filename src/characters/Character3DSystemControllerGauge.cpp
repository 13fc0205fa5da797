/*
 * Shows the boomerang's gauge and runs the cat's wind-up and throw. UpdateSlider copies the gauge
 * to the slider and, when the assist reports the boomerang as active, puts the cat in its waiting
 * pose. PlayGameHollebyBoomerang asks for the throw, and UpdateBoomerang carries it through, with
 * mIsChgBoomerangState marking a throw whose clip hasn't begun.
 */
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "characters/Character3DSystemController.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Slider.h"
#include "puzzle/boosters/BoomerangAssist.h"
#include "puzzle/stage/StageFlow.h"

// The gauge of the boomerang, and the throw.

void Character3DSystemController::SetupSlider(Ref<PuzzleGame> pg, bool useBooster) {
    SafeSetActive(mGaugeFullEffect, false);
    ChangeDispSlider(pg, useBooster);
    if (!Slider || !pg) return;
    Slider->SetRange(0, BoomerangAssist::HOLLEBY_BOOMERANG_GAUGE_MAX);
    Slider->SetValue(static_cast<float>(pg->Assist->mHollebyBoomerangGauge()));
}

void Character3DSystemController::ChangeDispSlider(Ref<PuzzleGame> pg, bool isDisp) {
    // Stored even when null, which makes UpdateSlider return early. Asking for display without a
    // game keeps the previous IsUpdateSlider.
    mPG = pg;
    if (!isDisp) IsUpdateSlider = false;
    else if (mPG) IsUpdateSlider = mPG->Assist->mIsHollebyBoomerang;
    SafeSetActive(Slider, IsUpdateSlider);
}

void Character3DSystemController::UpdateSlider() {
    if (!IsUpdateSlider || !mPG) return;
    if (Slider) Slider->SetValue(static_cast<float>(mPG->Assist->mHollebyBoomerangGauge()));
    // Returns before the code below, so the full-gauge effect isn't wound down while the boomerang
    // is active.
    if (mPG->Assist->IsActivateHollebyBoomerang(true)) return PlayGameHollebyBoomerangWait();
    if (!mGaugeFullEffect || !mGaugeFullEffect->IsActive()) return;
    // The effect leaves in two steps: Max_Out is started first, and its end hides the effect.
    // Testing for that end first matters without an animator, where both tests hold and the effect
    // is simply hidden.
    if (HasGaugeEnded("ZuriBoomerang_Max_Out")) {
        if (mGaugeAnimator) mGaugeAnimator->Play("ZuriBoomerang_Idle");
        mGaugeFullEffect->SetActive(false);
    } else if (HasGaugeEnded("ZuriBoomerang_Max_In") || IsGaugeAt("ZuriBoomerang_Max_Idle")) {
        if (mGaugeAnimator) mGaugeAnimator->Play("ZuriBoomerang_Max_Out");
    }
}

bool Character3DSystemController::IsGaugeAt(const char* state) const {
    // A missing animator counts as being in every state, so nothing waits for a gauge animation
    // that can't run.
    return !mGaugeAnimator || mGaugeAnimator->CurrentState().Is(state);
}
bool Character3DSystemController::HasGaugeEnded(const char* state) const {
    return IsGaugeAt(state) && (!mGaugeAnimator || mGaugeAnimator->HasEnded());
}

void Character3DSystemController::WindUp(GAME_STATE state) {
    Begin(state, "normal_booster_boomerang_in");
    SafeSetActive(mGaugeFullEffect, true);
    if (mGaugeAnimator) mGaugeAnimator->Play("ZuriBoomerang_Max_In");
}

void Character3DSystemController::PlayGameHollebyBoomerangWait() {
    // UpdateSlider may call this at every update, so a wind-up or throw under way must not be
    // restarted. A clinched win, a cat power or a cut-in also keeps the cat from winding up.
    if ((mPG && mPG->Flow->mClinchedWin) || mGameState == GAME_STATE::BOOSTER_BOOMERANG ||
        mGameState == GAME_STATE::BOOSTER_BOOMERANG_WAIT || IsPlayRirePowerSkillActivate() || !IsCutInEnd())
        return;
    WindUp(GAME_STATE::BOOSTER_BOOMERANG_WAIT);
}

void Character3DSystemController::PlayGameHollebyBoomerang() {
    // With the cat off there is no animation to wait for, so the throw is finished at once.
    if (!IsOn()) return FinishThrow();
    m_IsThrowDue = true;
    if (mGameState == GAME_STATE::BOOSTER_BOOMERANG) return;
    const bool isWound = mGameState == GAME_STATE::BOOSTER_BOOMERANG_WAIT;
    // A cat that is already winding up or holding the pose changes only its state and keeps its
    // clip; otherwise the wind-up starts from the beginning.
    if (isWound) Begin(GAME_STATE::BOOSTER_BOOMERANG);
    else WindUp(GAME_STATE::BOOSTER_BOOMERANG);
    // Has to be set before StartThrow, which clears it.
    mIsChgBoomerangState = true;
    if (isWound && IsDurationWaitEnd()) StartThrow();
}

void Character3DSystemController::StartThrow() {
    mIsChgBoomerangState = false;
    ForcePlayAnimation("normal_booster_boomerang_action", DEFAULT_DURATION_TIME);
}

bool Character3DSystemController::IsEndHollebyBoomerangAnim() const {
    return mGameState == GAME_STATE::BOOSTER_BOOMERANG && IsEndAnimation(1);
}

void Character3DSystemController::UpdateBoomerang() {
    if (mGameState == GAME_STATE::BOOSTER_BOOMERANG_WAIT) {
        if (!mIsChgTrigger && m_Playing == "normal_booster_boomerang_in" && IsEndAnimation(1))
            ForcePlayAnimation("normal_booster_boomerang_idle", DEFAULT_DURATION_TIME);
    } else if (mIsChgBoomerangState) {
        const bool isHeld = m_Playing == "normal_booster_boomerang_idle";
        // The held pose may be left as soon as the wait is over, but a wind-up must play to its
        // end before the throw.
        if (isHeld ? IsDurationWaitEnd() : IsEndAnimation(1)) StartThrow();
    } else if (IsEndAnimation(0.9f)) {
        FinishThrow(); // in case the clip has no event for it
        if (GameStateManager::IsExist() && GameStateManager::Instance()->mUIRoot)
            GameStateManager::Instance()->mUIRoot->DisplayCharacter3D_2D_LF(true);
        PlayGameIdle();
    }
    // The animator is tested separately because HasGaugeEnded is true without one.
    if (mGaugeFullEffect && mGaugeFullEffect->IsActive() && mGaugeAnimator && HasGaugeEnded("ZuriBoomerang_Max_In"))
        mGaugeAnimator->Play("ZuriBoomerang_Max_Idle");
}
