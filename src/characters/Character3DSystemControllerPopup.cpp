/*
 * Plays the cat's animations for dialogs, stories and the login bonus. The Play methods set mState
 * with the matching substate and start a clip, and UpdatePopup or UpdateLoginBonus moves on when
 * that clip ends. An entry clip leads to an idle that repeats, and an exit ends in Finish, which
 * resets the state and calls the caller's action. Exits that end early are measured against
 * mEndCheckTime, so it has to be set before the update runs.
 */
#include "characters/Character3DSystemController.h"
#include "puzzle/stage/StageFlow.h"
#include "session/StageContext.h"

// The cat beside dialogs, in stories and at the bonus of a day.

const char* Character3DSystemController::ChooseForDialog(const char* usual, const char* inBattle) const {
    using StageType = Define::Stage::StageType;
    const StageType type = GetStageContext().mStageType;
    const bool consoles = type == StageType::Normal || type == StageType::EndContents || type == StageType::Event ||
                          type == StageType::Emergency;
    // A retry on one of these stage types comes before the battle test, so even a battle then gets
    // story_idle.
    if (consoles && mPG && mPG->Flow->IsRetry) return "story_idle";
    return IsInBattle() ? inBattle : usual;
}

// For popups whose clip doesn't depend on a choice made elsewhere; the trigger is left to the
// caller.
void Character3DSystemController::Enter(POPUP_STATE state, const char* animation, float duration, float offset) {
    mState = STATE::POPUP;
    mPopupState = state;
    ForcePlayAnimation(animation, duration, 0, offset);
}

void Character3DSystemController::PlayPopupInAnimation() {
    m_IsInCutIn = false;
    ForcePlayAnimation(ChooseForDialog("popup_in", "monster_popup_in"), 0);
}

void Character3DSystemController::PlayPopupIdleAnimation(float duration) {
    m_IsInCutIn = false;
    ForcePlayAnimation(ChooseForDialog("monster_idle", "quest_monster_start"), duration);
}

void Character3DSystemController::PlayBonusWaitAnimation() {
    ForcePlayAnimation(IsInBattle() ? "monster_idle" : "normal_idle01", DEFAULT_DURATION_TIME);
}

void Character3DSystemController::PlayPopup(bool isInPuzzle) {
    // A popup that is entering or idling isn't restarted, and IsInPuzzle keeps its earlier value
    // too.
    if (CheckPopupState(POPUP_STATE::POPUP_IN) || CheckPopupState(POPUP_STATE::POPUP_IDLE)) return;
    mState = STATE::POPUP;
    mPopupState = POPUP_STATE::POPUP_IN;
    // Decides what follows the entry clip: PlayGameIdle in the puzzle, or else PlayPopupIdle.
    IsInPuzzle = isInPuzzle;
    PlayPopupInAnimation();
}

void Character3DSystemController::PlayPopupIdle() {
    mState = STATE::POPUP;
    mPopupState = POPUP_STATE::POPUP_IDLE;
    PlayPopupIdleAnimation(DEFAULT_DURATION_TIME);
}

void Character3DSystemController::PlayPopupOut(float endTime, bool isDuration, bool isPuzzle) {
    mState = STATE::POPUP;
    mPopupState = POPUP_STATE::POPUP_OUT;
    mEndCheckTime = endTime;
    // Outside the puzzle no clip is started, so mEndCheckTime is measured on whatever is already
    // playing.
    if (!isPuzzle) return;
    // Both choices are the same, so only a retry changes the result, and the offset of 1 then
    // becomes 0.
    const Text animation = ChooseForDialog("monster_idle", "monster_idle");
    ForcePlayAnimation(animation, BlendFor(isDuration), 0, animation == "monster_idle" ? 1 : 0);
}

void Character3DSystemController::PlayPopupDecide(float endTime, bool isDuration) {
    mEndCheckTime = endTime;
    Enter(POPUP_STATE::DECIDE, "monster_idle", BlendFor(isDuration), IsInBattle() ? 1 : 0);
    // UpdatePopup calls PopupDecideEndAction only while this is set, so without it the decision
    // would never be reported.
    mIsChgTrigger = true;
}

void Character3DSystemController::PlayPopupBonusWait(float endTime, bool) {
    mState = STATE::POPUP;
    mPopupState = POPUP_STATE::POPUP_BONUS_WAIT;
    mEndCheckTime = endTime;
    PlayBonusWaitAnimation();
    // Makes the next UpdatePopup treat the clip as due. While this state or POPUP_BONUS lasts,
    // IsRefused turns down the game's reactions.
    mIsChgTrigger = true;
}

void Character3DSystemController::PlayPopupBonus(float endTime, bool) {
    mEndCheckTime = endTime;
    Enter(POPUP_STATE::POPUP_BONUS, "quest_bonus", 0);
    mIsChgTrigger = true;
}

void Character3DSystemController::PlayPopupBonusResult(float endTime, bool) {
    mEndCheckTime = endTime;
    Enter(POPUP_STATE::POPUP_BONUS_RESULT, "normal_reaction", 0);
    mIsChgTrigger = true;
}

void Character3DSystemController::PlayComingSoonPopup() {
    // Leaves a running entry or idle alone, as PlayPopup does for its own states.
    if (CheckPopupState(POPUP_STATE::POPUP_COMINGSOON_IN) || CheckPopupState(POPUP_STATE::POPUP_COMINGSOON_IDLE))
        return;
    Enter(POPUP_STATE::POPUP_COMINGSOON_IN, "popup_in", 0);
}

void Character3DSystemController::PlayComingSoonPopupIdle() {
    Enter(POPUP_STATE::POPUP_COMINGSOON_IDLE, "normal_combo2", DEFAULT_DURATION_TIME);
}

void Character3DSystemController::PlayComingSoonPopupOut(float endTime, bool, bool) {
    mEndCheckTime = endTime;
    Enter(POPUP_STATE::POPUP_COMINGSOON_OUT, "normal_combo2", DEFAULT_DURATION_TIME);
}

void Character3DSystemController::PlayInStory() {
    if (CheckPopupState(POPUP_STATE::POPUP_IN_STORY) || CheckPopupState(POPUP_STATE::POPUP_IDLE_STORY)) return;
    // Clears what an earlier puzzle popup or cut-in left behind, since a story doesn't lead back
    // to the puzzle's idle.
    IsInPuzzle = m_IsInCutIn = false;
    Enter(POPUP_STATE::POPUP_IN_STORY, "popup_in_Zuri", 0);
}

void Character3DSystemController::PlayIdleStory() {
    m_IsInCutIn = false;
    Enter(POPUP_STATE::POPUP_IDLE_STORY, "story_idle", DEFAULT_DURATION_TIME);
}

void Character3DSystemController::PlayReactionStory() {
    m_IsInCutIn = false;
    Enter(POPUP_STATE::POPUP_REACTION_STORY, "normal_reaction", DEFAULT_DURATION_TIME);
}

void Character3DSystemController::PlayOutStory(float endTime, bool isDuration) {
    mEndCheckTime = endTime;
    Enter(POPUP_STATE::POPUP_OUT_STORY, "popup_out_Zuri", BlendFor(isDuration));
}

void Character3DSystemController::UpdatePopup() {
    // Taken before the switch, so a trigger set below starts its clip at the next update.
    const bool isDue = mIsChgTrigger, hasEnded = IsEndAnimation(1);
    switch (mPopupState) {
        case POPUP_STATE::NONE: return;
        case POPUP_STATE::POPUP_IN:
            // PlayGameIdle also moves mState from POPUP to GAME, after which UpdateGame is the one
            // that applies.
            if (hasEnded) IsInPuzzle ? PlayGameIdle() : PlayPopupIdle();
            return;
        case POPUP_STATE::POPUP_IDLE:
            if (isDue) PlayPopupIdleAnimation(0);
            else mIsChgTrigger = hasEnded;
            return;
        case POPUP_STATE::POPUP_OUT:
        case POPUP_STATE::POPUP_COMINGSOON_OUT:
            if (IsEndAnimation(mEndCheckTime)) Finish();
            return;
        case POPUP_STATE::DECIDE:
            // Reports the decision between mEndCheckTime and the end of the clip. With 0.5, that
            // is in the second half.
            if (!hasEnded && isDue && IsEndAnimation(mEndCheckTime)) CallOnce(PopupDecideEndAction);
            return;
        case POPUP_STATE::POPUP_BONUS_WAIT:
            if (isDue || hasEnded) PlayBonusWaitAnimation();
            return;
        case POPUP_STATE::POPUP_BONUS:
            if (isDue) return ForcePlayAnimation("quest_bonus", 0);
            // Its last frames are the beginning of the next animation.
            if (!IsEndAnimation(0.96456695f)) return;
            PlayPopupIdleAnimation(0.23518518f);
            // Set directly instead of through PlayPopupIdle, which would start the idle again with
            // the default duration.
            mPopupState = POPUP_STATE::POPUP_IDLE;
            return;
        case POPUP_STATE::POPUP_BONUS_RESULT:
            if (isDue) ForcePlayAnimation("normal_reaction", 0);
            else if (hasEnded) PlayBonusWaitAnimation();
            return;
        case POPUP_STATE::POPUP_IN_STORY:
            if (hasEnded) PlayIdleStory();
            return;
        case POPUP_STATE::POPUP_IDLE_STORY:
            if (isDue) PlayIdleStory();
            else mIsChgTrigger = hasEnded;
            return;
        case POPUP_STATE::POPUP_REACTION_STORY:
            // The reaction is the last part of a story visit, so its end begins the exit without a
            // further request.
            if (hasEnded) PlayOutStory(0, true);
            return;
        case POPUP_STATE::POPUP_OUT_STORY:
            if (hasEnded) Finish();
            return;
        case POPUP_STATE::POPUP_COMINGSOON_IN:
            if (hasEnded) PlayComingSoonPopupIdle();
            return;
        case POPUP_STATE::POPUP_COMINGSOON_IDLE:
            if (isDue) ForcePlayAnimation("normal_combo2", 0);
            else mIsChgTrigger = hasEnded;
            return;
    }
}

void Character3DSystemController::Finish() {
    // Comes before the action, so that an action which opens another popup doesn't have its new
    // state reset.
    ResetState();
    CallOnce(PopupOutEndAction);
}

// The member is emptied before the call, so an action may store a new one while it runs, and that
// one survives.
void Character3DSystemController::CallOnce(Callback<>& action) { std::exchange(action, {})(); }

void Character3DSystemController::PlayLoginBonus() {
    // LoginBonusState can still hold IN or IDLE from an earlier visit, so mState has to agree
    // before the call is ignored.
    const bool isThere = LoginBonusState == LOGIN_BONUS_STATE::IN || LoginBonusState == LOGIN_BONUS_STATE::IDLE;
    if (mState != STATE::LOGIN_BONUS || !isThere) EnterLoginBonus(LOGIN_BONUS_STATE::IN, "popup_in", 0);
}

void Character3DSystemController::PlayLoginBonusOut(float endTime, bool isDuration) {
    mEndCheckTime = endTime;
    EnterLoginBonus(LOGIN_BONUS_STATE::OUT, "normal_idle01", BlendFor(isDuration));
}

// Passes the current substate back in, so only the clip changes. If the cat is still entering, the
// end of this clip leads on to IDLE.
void Character3DSystemController::PlayLoginBonusTalkAnim() { EnterLoginBonus(LoginBonusState, "normal_idle01", 0); }

void Character3DSystemController::EnterLoginBonus(LOGIN_BONUS_STATE state, const char* animation, float duration) {
    mState = STATE::LOGIN_BONUS;
    LoginBonusState = state;
    ForcePlayAnimation(animation, duration);
}

// The clap plays once, on entering IDLE; from then on each end starts normal_idle01 again. The
// exit finishes at mEndCheckTime, not at the end of the clip.
void Character3DSystemController::UpdateLoginBonus() {
    if (LoginBonusState == LOGIN_BONUS_STATE::IN && IsEndAnimation(1)) {
        EnterLoginBonus(LOGIN_BONUS_STATE::IDLE, "normal_combo1", 0); // it claps
    } else if (LoginBonusState == LOGIN_BONUS_STATE::IDLE && IsEndAnimation(1)) {
        ForcePlayAnimation("normal_idle01", 0);
    } else if (LoginBonusState == LOGIN_BONUS_STATE::OUT && IsEndAnimation(mEndCheckTime)) {
        Finish();
    }
}
