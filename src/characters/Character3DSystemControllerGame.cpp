/*
 * Chooses and advances the cat's animations during a stage, as a state machine over mGameState.
 * Requests either pass through React, where IsRefused checks a bit mask of states that must not be
 * interrupted, or begin a state directly. UpdateGame then moves the running state on:
 * mIsChgTrigger says that the state's animation is due, and IsEndAnimation that the current one is
 * over. PlayIdleAnimation refreshes IsPinch, and the crush, combo and power-up code reads that
 * stored value instead of asking the score again.
 */
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "characters/Character3DSystemController.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/values/Random.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "session/StageContext.h"

// The cat beside the board.

using enum Character3DSystemController::GAME_STATE;

// How a reaction begins.
struct Character3DSystemController::Manner {
    bool NotInPinch = false; // a worried cat doesn't react
    float Duration = DEFAULT_DURATION_TIME;
    bool Waits = false;             // begins only if the last animation has ended
    const char* InBattle = nullptr; // the animation in battles, which begins at once; null for none
};

namespace {

template <class... States>
constexpr uint32_t Of(States... states) {
    // Gives each state the bit of its own number and joins them, so states numbered 2 and 5 give 4
    // | 32 = 36 and membership is a single &. A state must be numbered below 32, or the shift is
    // undefined.
    return ((1u << static_cast<int>(states)) | ...);
}
constexpr uint32_t CutIns = Of(CUTIN_PICKEL, CUTIN_HAMMER, CUTIN_RIRERIRE),
                   Rush = Of(RIRERIRERUSH_WAIT_IN, RIRERIRERUSH_WAIT_IDLE, RIRERIRERUSH_IN, RIRERIRERUSH_IDLE,
                             RIRERIRERUSH_OUT),
                   CatPower = Of(RIRE_POWER_NORMAL, RIRE_POWER_BOMB, RIRE_POWER_BOOMERANG),
                   Acts = Of(BOOSTER_BOOMERANG, BOOSTER_BOOMERANG_WAIT) | CutIns | Rush | CatPower,
                   Cheers = Of(WIN, COMBO_BONUS, GIMMICK_CLEAR), Rewards = Of(REWARD_IN, REWARD_IDLE);

// Pinches is indexed by the moves left minus one, so the worry grows from the last entry to the
// first.
constexpr const char *Pinches[] = {"normal_pinch3", "normal_pinch2", "normal_pinch2", "normal_pinch", "normal_pinch"},
                     *Fidgets[] = {"normal_idle02", "normal_idle03", "normal_idle04", "normal_idle05", "story_idle"};

} // namespace

// Shared by PlayGameComboBonus and UpdateGame, so the first showing and its repeats follow the
// same rule.
constexpr Character3DSystemController::Manner Character3DSystemController::Completed{
    .Waits = true, .InBattle = "monster_completed_in"};

// The mask counts only while a game state runs, because mGameState keeps its old value during a
// popup. Outside the game the two bonus popups refuse every request that asks here, whatever the
// mask.
bool Character3DSystemController::IsRefused(uint32_t keepsFor) const {
    if (mState == STATE::GAME) return keepsFor & Of(mGameState);
    return CheckPopupState(POPUP_STATE::POPUP_BONUS_WAIT) || CheckPopupState(POPUP_STATE::POPUP_BONUS);
}

// keepsFor names the states that this request must not interrupt. The state changes even if Play
// then leaves the last animation running, so with Waits the new state can begin under the old
// clip.
void Character3DSystemController::React(GAME_STATE state, const char* animation, uint32_t keepsFor,
                                        const Manner& manner) {
    if (IsRefused(keepsFor) || (manner.NotInPinch && IsPinch)) return;
    Begin(state);
    Play(animation, manner);
}

void Character3DSystemController::Play(const char* animation, const Manner& manner) {
    // The battle animation is tested first and therefore overrides Waits: Completed waits for its
    // turn on an ordinary stage but cuts in at once in a battle.
    if (manner.InBattle && IsInBattle()) ForcePlayAnimation(manner.InBattle, manner.Duration);
    else if (manner.Waits) PlayAnimation(animation, manner.Duration);
    else ForcePlayAnimation(animation, manner.Duration);
}

// Leaves mIsChgTrigger alone. Use Continue instead when the update should start the state's
// animation.
void Character3DSystemController::Begin(GAME_STATE state) {
    mState = STATE::GAME;
    mGameState = state;
}

void Character3DSystemController::Begin(GAME_STATE state, const char* animation, float duration) {
    Begin(state);
    ForcePlayAnimation(animation, duration);
}

// --- What it plays by itself

bool Character3DSystemController::IsInBattle() {
    // Without stage data the answer is no, so the ordinary animations are used.
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE;
}

void Character3DSystemController::PlayIdleAnimation() {
    // Stores the new pinch and keeps the old one for comparison. IsPinch can be true here only if
    // mPG is set, which is why the pinch code below reads mPG without a check.
    const bool wasInPinch = std::exchange(IsPinch, mPG && mPG->Score->CheckPinch());
    if (IsInBattle()) {
        const char* animation = IsPinch ? "monster_pinch" : "monster_idle";
        // The same mood lets the last animation run out, while a change of mood replaces it at
        // once.
        if (IsPinch == wasInPinch) PlayAnimation(animation, DEFAULT_DURATION_TIME);
        else ForcePlayAnimation(animation, DEFAULT_DURATION_TIME);
        return;
    }
    if (!IsPinch) return ForcePlayAnimation("monster_idle", DEFAULT_DURATION_TIME);
    // Five moves cut in at once with Pinches[4]; three moves wait their turn and take Pinches[2],
    // which is normal_pinch2. The table has five entries, so a pinch must not be reported with
    // more than five moves left. With none left no animation starts.
    const int32_t moves = mPG->Score->moveNum;
    if (moves == 5) ForcePlayAnimation(Pinches[4], 0); // the cat begins to worry
    else if (moves > 0) PlayAnimation(Pinches[moves - 1], DEFAULT_DURATION_TIME);
    else mIsChgTrigger = false;
}

// Overwrites the trigger, so a caller must act on the old value first. It only compares with
// IsPinch; PlayIdleAnimation stores the new mood.
void Character3DSystemController::CheckPinch() {
    mIsChgTrigger = IsEndAnimation(1) || (mPG && mPG->Score->CheckPinch() != IsPinch);
}

void Character3DSystemController::UpdateIdle() {
    // In a battle there are no fidgets: an update either plays the idle or looks for a reason to
    // play it next time.
    if (IsInBattle()) return mIsChgTrigger ? PlayIdleAnimation() : CheckPinch();
    if (mIsChgTrigger) {
        PlayIdleAnimation();
        // Only a calm cat gets a new wait. If 2.0 is drawn, the fidget follows once the deltas add
        // up to two seconds.
        if (!IsPinch) mWaitTime = Random::Range(1.0f, 3.0f);
    }
    // A worried cat repeats its pinch animation and never reaches the countdown. A calm one
    // doesn't look for a pinch here; it learns of one at the next PlayIdleAnimation, such as the
    // one after a fidget.
    if (IsPinch) return CheckPinch();
    mWaitTime -= Time::Delta();
    if (mWaitTime <= 0) Continue(IDLE_ACTION);
}

void Character3DSystemController::PlayRewardIdle() {
    // A negative index means that nothing is drawn yet. The draw is kept, so repeats show the same
    // variant; index 1 plays quest_clear2.
    if (RewardIdleAnimIndex < 0) RewardIdleAnimIndex = Random::Range(0, 3);
    ForcePlayAnimation("quest_clear" + std::to_string(RewardIdleAnimIndex + 1), DEFAULT_DURATION_TIME);
}

// --- What others ask for

void Character3DSystemController::PlayGameIdle() {
    // IDLE is in the mask so that repeated calls don't restart the idle. The thrown boomerang and
    // the cat powers are left out on purpose of the flow: their updates call this method to get
    // back to idle, and would stay stuck if it refused them.
    if (IsRefused(Of(IDLE, IDLE_ACTION, BOOSTER_BOOMERANG_WAIT) | Cheers | CutIns | Rush)) return;
    Begin(IDLE);
    PlayIdleAnimation();
}
void Character3DSystemController::PlayGameDecide(float, bool) { PlayGameIdle(); }
// Skips IsRefused, so it replaces whatever state is running.
void Character3DSystemController::ForceGameIdle() { Begin(IDLE, "popup_in", 0); }
void Character3DSystemController::PlayGameSlideIn() { Begin(SLIDE_IN, "pawmo_popup_puzzle_slide", 0); }

void Character3DSystemController::PlayGameCrush() {
    // COMBO isn't in the mask, so a crush can take over the state during a combo, but because it
    // waits, the combo's clip still plays to its end.
    React(CRUSH, "normal_combo1", Of(CRUSH) | Cheers | Acts, {.NotInPinch = true, .Waits = true});
}
void Character3DSystemController::PlayGameCombo() {
    // Doesn't wait, so a combo cuts a running crush short.
    React(COMBO, "normal_combo2", Of(COMBO) | Cheers | Acts, {.NotInPinch = true, .Duration = 0});
}
void Character3DSystemController::PlayGameContinue() { React(CONTINUE, "quest_failure", Of(CONTINUE), {}); }
void Character3DSystemController::PlayGameWin() {
    // Boosters, cut-ins and the rush are absent from the mask, so a win breaks into them; only a
    // running win or the rewards hold it off.
    React(WIN, "normal_reaction", Of(WIN) | Rewards, {.InBattle = "monster_completed_in"});
}
void Character3DSystemController::PlayGameComboBonus() {
    React(COMBO_BONUS, "normal_quest_completed", Of(COMBO_BONUS, GIMMICK_CLEAR) | Rewards | Acts, Completed);
}
void Character3DSystemController::PlayGameGimmickClear() {
    // The state's own bit is missing from the mask below because of this test: a second clear is
    // ignored while the first still plays, and replays it afterwards.
    if (CheckGameState(GIMMICK_CLEAR) && !IsEndAnimation(1)) return;
    React(GIMMICK_CLEAR, "normal_quest_achievement", Of(WIN, CONTINUE, NORMAL_ATTACK, FINISH_ATTACK) | Rewards | Acts,
          {.NotInPinch = true});
}
void Character3DSystemController::PlayGameReward() {
    // A call during REWARD_IDLE starts the sequence again, and the end of REWARD_IN then draws a
    // new variant.
    if (!CheckGameState(REWARD_IN)) Begin(REWARD_IN, "normal_reaction", 0);
}

// Changes the clip but not the state, as the next few methods do too. The running state goes on
// updating and takes the end of this clip for the end of its own.
void Character3DSystemController::PlayWinAnim() { ForcePlayAnimation("normal_reaction", DEFAULT_DURATION_TIME); }
void Character3DSystemController::PlayMonsterQuestWinAnim() {
    ForcePlayAnimation("monster_completed_in", DEFAULT_DURATION_TIME);
}
void Character3DSystemController::PlayChanceBonusAnim() {
    ForcePlayAnimation("normal_quest_completed", DEFAULT_DURATION_TIME);
}
void Character3DSystemController::PlayGameRirePowerCallAnim() {
    ForcePlayAnimation("island_normal_rireskill_call", DEFAULT_DURATION_TIME);
}
void Character3DSystemController::PlayGamePowerUpAnim() {
    constexpr const char* Joy = "island_normal_buy_color";
    // A repeated request is ignored until nine tenths of the clip have played, so quick power-ups
    // don't keep throwing it back to its start.
    if (IsPinch || IsRefused(Of(COMBO) | Cheers | Acts) || (m_Playing == Joy && !IsEndAnimation(0.9f))) return;
    ForcePlayAnimation(Joy, DEFAULT_DURATION_TIME);
}

// Hides the cat beside the board during a booster's cut-in. The caller may show its Picture() elsewhere, and waits for
// the end.
void Character3DSystemController::PlayCutin(GAME_STATE state, const char* animation) {
    // A repeat of the running cut-in is ignored, while a different one may replace it.
    if (CheckGameState(state) && m_IsInCutIn) return;
    Begin(state, animation, 0);
    // When the cat isn't on, the state still runs and ends by its animation, but nothing is hidden
    // and no cut-in is marked.
    if (!IsOn()) return;
    m_IsInCutIn = true;
    ShowPicture(false);
}
void Character3DSystemController::PlayGameCutinPickel() { PlayCutin(CUTIN_PICKEL, "normal_booster_pickel"); }
void Character3DSystemController::PlayGameCutinHammer() { PlayCutin(CUTIN_HAMMER, "normal_booster_hammer"); }
void Character3DSystemController::PlayGameCutinZidoraduriz() {
    PlayCutin(CUTIN_RIRERIRE, "normal_booster_zidoraduriz");
}
// PlayPopupInAnimation also clears m_IsInCutIn. The state is set directly because PlayGameIdle
// refuses to leave a cut-in.
void Character3DSystemController::EndCutin() {
    ShowPicture(true);
    PlayPopupInAnimation();
    mGameState = IDLE;
}

void Character3DSystemController::PlayGameMonsterQuestNormalAttack() {
    if (!CheckGameState(NORMAL_ATTACK)) Begin(NORMAL_ATTACK, "monster_normal_attack");
}
void Character3DSystemController::PlayGameMonsterQuestKnockDownAttack() {
    if (!CheckGameState(KNOCKDOWN_ATTACK)) Begin(KNOCKDOWN_ATTACK, "AvatarNekoVant");
}
void Character3DSystemController::PlayGameMonsterQuestFinishAttack() {
    if (CheckGameState(FINISH_ATTACK)) return;
    Begin(FINISH_ATTACK, "monster_finish_attack");
    // Lifts the cat to the order of the front canvas. IsEndMonsterQuestFinishAttack lowers it
    // again, or UpdateGame does if another state takes over first.
    ShowOverAll(true);
}
void Character3DSystemController::PlayGameMonsterQuestGuard() { Begin(GUARD, "monster_guard_idle"); }
void Character3DSystemController::PlayGameAttackToMonsterHanabiAnim() {
    mGameState = HANABI;
    ForcePlayAnimation("pawmo_02_030_hanabi_throw_d", DEFAULT_DURATION_TIME, 0, 0, 0.6f);
}
void Character3DSystemController::PlayGameChangeSpAnim() {
    mGameState = POWER_UP;
    ForcePlayAnimation("monster_normal_attack", DEFAULT_DURATION_TIME);
}

// m_OrderBefore doubles as the mark that the canvas is raised. With orders 5 and 10, raising saves
// 5 and sets 10; a second raise returns early, as it would otherwise save 10 and lose the 5.
// Lowering sets 5 and empties the mark, so UpdateGame can ask for it at every update.
void Character3DSystemController::ShowOverAll(bool isOverAll) {
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    if (!root || isOverAll == m_OrderBefore.HasValue()) return;
    if (isOverAll) m_OrderBefore = root->CharacterUICanvas->SortingOrder();
    root->CharacterUICanvas->SetSortingOrder(isOverAll ? root->FrontCanvas->SortingOrder() : m_OrderBefore.Value());
    if (!isOverAll) m_OrderBefore = {};
}

// Any state outside the three counts as ended, so a caller that waits for the attack isn't held up
// when something else has replaced it.
bool Character3DSystemController::IsEndMonsterQuestNormalAttack() const {
    return !(Of(mGameState) & Of(CONTINUE, NORMAL_ATTACK, KNOCKDOWN_ATTACK)) || IsEndAnimation(1);
}
// Unlike the normal attack, another state answers false here. A true answer also lowers the
// canvas, so this is more than a query.
bool Character3DSystemController::IsEndMonsterQuestFinishAttack() {
    if (mGameState != FINISH_ATTACK || !IsEndAnimation(1)) return false;
    ShowOverAll(false);
    return true;
}

// The rush methods only mark the animation as due; UpdateRush starts it. They don't ask IsRefused
// and so replace any game state.
void Character3DSystemController::PlayGameRireRireRushWait() { Continue(RIRERIRERUSH_WAIT_IN); }
void Character3DSystemController::PlayGameRireRireRushWaitIdle() { Continue(RIRERIRERUSH_WAIT_IDLE); }
void Character3DSystemController::PlayGameRireRireRush() { Continue(RIRERIRERUSH_IN); }
void Character3DSystemController::PlayGameRireRireRushIdle() { Continue(RIRERIRERUSH_IDLE); }
void Character3DSystemController::PlayGameRireRireRushEnd() { Continue(RIRERIRERUSH_OUT); }

void Character3DSystemController::PlayGameRirePowerSkillActivate(Define::RirePower::RankSkillID id) {
    using enum Define::RirePower::RankSkillID;
    // The ranges rely on the ids being declared in the order of their numbers. Of 0 to 16, the ids
    // 9 and 12 to 15 do nothing; 0 to 2 are the bomb, 10 the boomerang, and 3 to 8, 11 and 16 the
    // normal call.
    if (id < RankSkillID_000 || id > RankSkillID_016 || id == RankSkillID_009 ||
        (id >= RankSkillID_012 && id <= RankSkillID_015))
        return;
    mGameState = id <= RankSkillID_002   ? RIRE_POWER_BOMB
                 : id == RankSkillID_010 ? RIRE_POWER_BOOMERANG
                                         : RIRE_POWER_NORMAL;
    ForcePlayAnimation(mGameState == RIRE_POWER_BOMB        ? "pawmo_02_030_pot_bom_throw_d"
                       : mGameState == RIRE_POWER_BOOMERANG ? "normal_booster_boomerang_in"
                                                            : "island_normal_rireskill",
                       DEFAULT_DURATION_TIME);
}
bool Character3DSystemController::IsPlayRirePowerSkillActivate() const {
    return mState == STATE::GAME && Of(mGameState) & CatPower;
}

// --- A pause

bool Character3DSystemController::IsChangePauseAnim() const {
    // Says whether the end of a pause may replace the animation. A throw or a cat power must go on
    // where it was, since its own end leads on to the next state.
    return mState == STATE::GAME && !(Of(mGameState) & (Of(BOOSTER_BOOMERANG, BOOSTER_BOOMERANG_WAIT) | CatPower));
}

void Character3DSystemController::PauseStart() {
    // A saved position means that the pause has already begun. Without this test a second call
    // would save the hidden place at -1000, and the cat would never come back into view.
    if (!mAnimator || backupPos.HasValue()) return;
    const Ref<Transform> stand = mAnimator->GetTransform()->Parent();
    backupPos = stand->Position();
    stand->SetPosition({0, -1000, 0}); // out of sight
}

void Character3DSystemController::PauseReStart() {
    // A rush is picked up at its running or its waiting entry, depending on the timer, and an idle
    // starts afresh. Other states keep their animation.
    if (IsChangePauseAnim()) {
        if (mPG && mPG->Combos->IsRireRireRush())
            Continue(mPG->Rush->IsTimerRunning() ? RIRERIRERUSH_IN : RIRERIRERUSH_WAIT_IN);
        else if (Of(mGameState) & Of(IDLE, IDLE_ACTION)) ForceGameIdle();
    }
    if (backupPos.HasValue() && mAnimator) mAnimator->GetTransform()->Parent()->SetPosition(backupPos.Value());
    // Emptied even when there was nothing to move, so that the next PauseStart saves a fresh
    // position.
    backupPos = {};
}

// --- Each frame

void Character3DSystemController::Continue(GAME_STATE state) {
    Begin(state);
    mIsChgTrigger = true;
}

void Character3DSystemController::UpdateGame() {
    if (mGameState != FINISH_ATTACK) ShowOverAll(false);
    if (Of(mGameState) & Rush) return UpdateRush();
    // Both are read once before the switch, so a trigger set by a case below is acted on at the
    // next update, not in this one.
    const bool isDue = mIsChgTrigger, hasEnded = IsEndAnimation(1);
    switch (mGameState) {
        case SLIDE_IN:
            // The check of m_Playing keeps the change at about 86 percent of the slide from
            // repeating once pawmo_puzzle_idle01 runs. That clip then plays to its end and leads
            // to IDLE.
            if (isDue) ForcePlayAnimation("pawmo_popup_puzzle_slide", 0);
            else if (m_Playing == "pawmo_popup_puzzle_slide" && IsEndAnimation(0.85714287f))
                ForcePlayAnimation("pawmo_puzzle_idle01", 0.14285715f);
            else if (hasEnded) Begin(IDLE);
            return;
        case IDLE: return UpdateIdle();
        case IDLE_ACTION:
            if (isDue) PlayAnimation(Fidgets[Random::Range(0, 5)], DEFAULT_DURATION_TIME);
            else if (hasEnded) Continue(IDLE);
            return;
        case CRUSH:
            // While the animation is due, the ended clip is still the previous one, so its end
            // must not close this state.
            if (IsPinch || (!isDue && hasEnded)) Continue(IDLE);
            else if (isDue) PlayAnimation("normal_combo1", DEFAULT_DURATION_TIME);
            return;
        case COMBO:
            if (IsPinch) Continue(IDLE);
            else if (isDue) ForcePlayAnimation("normal_combo2", 0);
            else if (hasEnded) Begin(IDLE);
            return;
        case GIMMICK_CLEAR:
            if (IsPinch || (!isDue && hasEnded)) Continue(IDLE);
            return;
        case WIN:
            // The end of the first clip sets the trigger, and the next update starts the second.
            // In a battle nothing follows monster_completed_in.
            if (!isDue) mIsChgTrigger = hasEnded;
            else if (!IsInBattle()) PlayAnimation("normal_quest_completed", DEFAULT_DURATION_TIME);
            return;
        case COMBO_BONUS:
            if (isDue) Play("normal_quest_completed", Completed);
            else mIsChgTrigger = hasEnded;
            return;
        case REWARD_IN:
            if (!hasEnded) return;
            // Must come before PlayRewardIdle, which would otherwise repeat the variant of an
            // earlier reward.
            RewardIdleAnimIndex = -1;
            Begin(REWARD_IDLE);
            return PlayRewardIdle();
        case REWARD_IDLE:
            if (isDue) PlayRewardIdle();
            else mIsChgTrigger = hasEnded && RewardIdleAnimIndex != 1; // the second one holds its last pose
            return;
        case BOOSTER_BOOMERANG:
        case BOOSTER_BOOMERANG_WAIT: return UpdateBoomerang();
        case CUTIN_PICKEL:
        case CUTIN_HAMMER:
        case CUTIN_RIRERIRE:
            if (hasEnded) EndCutin();
            return;
        case RIRE_POWER_BOOMERANG:
            // Two clips share this state. The end of the wind-up starts the throw, and only the
            // end of the throw falls through to the idle.
            if (hasEnded && m_Playing == "normal_booster_boomerang_in")
                return ForcePlayAnimation("normal_booster_boomerang_action", DEFAULT_DURATION_TIME);
            [[fallthrough]];
        case POWER_UP:
        case RIRE_POWER_NORMAL:
        case RIRE_POWER_BOMB:
            if (hasEnded) PlayGameIdle();
            return;
        default: return; // the battle waits for the end of these
    }
}

// Looks up the current state in a table of its clip and successor. WAIT_IN plays its clip, then
// moves to WAIT_IDLE, which holds until a request changes the state; OUT leads back to IDLE with
// the trigger set, so the idle plays at once.
void Character3DSystemController::UpdateRush() {
    static constexpr struct {
        GAME_STATE State;
        const char* Animation;
        GAME_STATE Next; // after its end; a state that is its own next one stays
    } Steps[] = {{RIRERIRERUSH_WAIT_IN, "normal_RireRireRush_in", RIRERIRERUSH_WAIT_IDLE},
                 {RIRERIRERUSH_WAIT_IDLE, "normal_RireRireRush_idle", RIRERIRERUSH_WAIT_IDLE},
                 {RIRERIRERUSH_IN, "normal_RireRireRush_in2", RIRERIRERUSH_IDLE},
                 {RIRERIRERUSH_IDLE, "normal_RireRireRush_idle2", RIRERIRERUSH_IDLE},
                 {RIRERIRERUSH_OUT, "normal_RireRireRush_end", IDLE}};
    for (const auto& step : Steps) {
        if (step.State != mGameState) continue;
        // Starting comes before the test for the end, since the clip that has ended may belong to
        // the step before.
        if (mIsChgTrigger) ForcePlayAnimation(step.Animation, DEFAULT_DURATION_TIME);
        else if (step.Next != step.State && IsEndAnimation(1)) Continue(step.Next);
        return;
    }
}
