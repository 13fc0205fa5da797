#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
class Camera;
class RawImage;
class Slider;
class Texture;
} // namespace engine
class PuzzleGame;
namespace Define::RirePower {
enum class RankSkillID : int32_t;
}

// The player's cat beside dialogs, stories and the board of a stage. The UI root shows and hides it. Callers start an
// action, after which the cat goes on by itself:
//     const Ref<UIRoot> root = GameStateManager::Instance()->mUIRoot;
//     root->DisplayCharacter3D_LF(true);
//     root->mCharacter3DSystem->PlayPopup(false);
// While the cat is hidden or has no model, every animation counts as ended, so that no caller waits forever.
class Character3DSystemController : public Component {
public:
    ENUM(STATE, int32_t, POPUP, GAME, LOGIN_BONUS, DISABLE);
    ENUM(POPUP_STATE, int32_t, NONE, POPUP_IN, POPUP_IDLE, POPUP_OUT, DECIDE, POPUP_BONUS_WAIT, POPUP_BONUS,
         POPUP_BONUS_RESULT, POPUP_IN_STORY, POPUP_IDLE_STORY, POPUP_REACTION_STORY, POPUP_OUT_STORY,
         POPUP_COMINGSOON_IN, POPUP_COMINGSOON_IDLE, POPUP_COMINGSOON_OUT);
    ENUM(LOGIN_BONUS_STATE, int32_t, NONE, IN, IDLE, TALK, CLAPHANDS, OUT);
    ENUM(GAME_STATE, int32_t, NONE, SLIDE_IN, IDLE, IDLE_ACTION, CRUSH, COMBO, WIN, COMBO_BONUS, CONTINUE, REWARD_IN,
         REWARD_IDLE, GIMMICK_CLEAR, BOOSTER_BOOMERANG, BOOSTER_BOOMERANG_WAIT, CUTIN_PICKEL, CUTIN_HAMMER,
         CUTIN_RIRERIRE, NORMAL_ATTACK, KNOCKDOWN_ATTACK, FINISH_ATTACK, GUARD, HANABI, POWER_UP, RIRERIRERUSH_WAIT_IN,
         RIRERIRERUSH_WAIT_IDLE, RIRERIRERUSH_IN, RIRERIRERUSH_IDLE, RIRERIRERUSH_OUT, RIRE_POWER_NORMAL,
         RIRE_POWER_BOMB, RIRE_POWER_BOOMERANG);

    static constexpr float DEFAULT_DURATION_TIME_ZERO = 0, DEFAULT_DURATION_TIME = 0.1f;

    // --- Beside dialogs and stories
    void PlayPopup(bool isInPuzzle); // the cat jumps in; inside a stage it then reacts to the play
    void PlayPopupIdle();
    // endTime is the normalized time at which the animation counts as ended: 1 after one pass.
    void PlayPopupOut(float endTime, bool isDuration, bool isPuzzle);
    void PlayPopupDecide(float endTime, bool isDuration);
    void PlayPopupBonusWait(float endTime, bool isDuration);
    void PlayPopupBonus(float endTime, bool isDuration);
    void PlayPopupBonusResult(float endTime, bool isDuration);
    void PlayComingSoonPopup();
    void PlayComingSoonPopupIdle();
    void PlayComingSoonPopupOut(float endTime, bool isDuration, bool isPuzzle);
    void PlayInStory();
    void PlayIdleStory();
    void PlayReactionStory(); // plays the reaction, then leaves
    void PlayOutStory(float endTime, bool isDuration);
    void ChangePopupState(POPUP_STATE state) { mPopupState = state; }
    bool CheckPopupState(POPUP_STATE state) const { return mState == STATE::POPUP && mPopupState == state; }

    void PlayLoginBonus();
    void PlayLoginBonusOut(float endTime, bool isDuration);
    void PlayLoginBonusTalkAnim();
    void ChangeLoginBonusState(LOGIN_BONUS_STATE state) { LoginBonusState = state; }

    Callback<> PopupOutEndAction, PopupDecideEndAction; // each is called at most once

    // --- Beside the board. While a reaction plays that must not be cut short, others are ignored.
    void PlayGameIdle();
    void PlayGameDecide(float endTime, bool isDuration);
    void ForceGameIdle();
    void PlayGameSlideIn();
    void PlayGameCrush();
    void PlayGameCombo();
    void PlayGameContinue();
    void PlayGameWin();
    void PlayWinAnim();
    void PlayMonsterQuestWinAnim();
    void PlayGameComboBonus();
    void PlayGameReward();
    void PlayGameGimmickClear();
    void PlayGamePowerUpAnim();
    void PlayGameChangeSpAnim();
    void PlayChanceBonusAnim();
    void ChangeGameState(GAME_STATE state) { mGameState = state; }
    bool CheckGameState(GAME_STATE state) const { return mState == STATE::GAME && mGameState == state; }

    // The boomerang. The callback is always called: when the cat throws, or at once if the cat is hidden.
    //     cat->SetCharacter3DBoomerangAnimationEvent({this, &Turn::Throw});
    //     cat->PlayGameHollebyBoomerang();
    void SetCharacter3DBoomerangAnimationEvent(const Callback<Ref<SceneObject>>& act);
    void PlayGameHollebyBoomerangWait();
    void PlayGameHollebyBoomerang();
    bool IsEndHollebyBoomerangAnim() const;
    bool mIsChgBoomerangState = false; // the throw waits for the end of the wind-up

    // Boosters. Until the cut-in has ended, the cat beside the board is hidden; the cut-in may show its Picture().
    void PlayGameCutinPickel();
    void PlayGameCutinHammer();
    void PlayGameCutinZidoraduriz();
    void EndCutin();
    bool IsCutInEnd() const { return !m_IsInCutIn; }
    Shared<engine::Texture> Picture() const;

    void PlayGameMonsterQuestNormalAttack();
    void PlayGameMonsterQuestKnockDownAttack();
    void PlayGameMonsterQuestFinishAttack();
    void PlayGameMonsterQuestGuard();
    void PlayGameAttackToMonsterHanabiAnim();
    bool IsEndMonsterQuestNormalAttack() const;
    bool IsEndMonsterQuestFinishAttack();

    void PlayGameRireRireRushWait();
    void PlayGameRireRireRushWaitIdle();
    void PlayGameRireRireRush();
    void PlayGameRireRireRushIdle();
    void PlayGameRireRireRushEnd();

    void PlayGameRirePowerSkillActivate(Define::RirePower::RankSkillID id);
    void PlayGameRirePowerCallAnim();
    bool IsReadyNPSkillMotion() const { return mGameState > GAME_STATE::SLIDE_IN; }
    bool IsPlayRirePowerSkillActivate() const;

    // Called when the pause dialog opens and closes. The cat is out of sight meanwhile.
    void PauseStart();
    void PauseReStart();
    bool IsChangePauseAnim() const;

    // --- The gauge that leads to the boomerang
    void SetupSlider(Ref<PuzzleGame> pg, bool useBooster);
    void ChangeDispSlider(Ref<PuzzleGame> pg, bool isDisp);

    // --- The model. ResetState() forgets what the cat was doing; its animation goes on.
    void ResetState();
    void ForcePlayAnimation(const Text& stateName, float duration, int32_t layer = 0, float fixedTimeOffset = 0,
                            float speed = 1);
    // Does nothing if this state is already playing, or if the current animation hasn't ended.
    void PlayAnimation(const Text& stateName, float duration, float speed = 1);
    bool IsEndAnimation(float checkTime) const;
    bool IsDurationWaitEnd() const;
    void ChangeRenderImageGrayFilter(bool isOn);
    Vector3 GetAvatarViewportPoint(float offset_x, float offset_y, float offset_z) const;
    // Moves the model below another parent, whose layer it takes. Returns the old parent.
    Ref<Transform> ChangeParent(Ref<Transform> newParent, bool worldPositionStays);

    void OnAwake() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    struct Manner; // how a reaction begins
    static const Manner Completed;

    static bool IsInBattle();
    static constexpr float BlendFor(bool isDuration) { return isDuration ? DEFAULT_DURATION_TIME : 0; }
    static void CallOnce(Callback<>& action);

    // Beside dialogs
    void Enter(POPUP_STATE state, const char* animation, float duration, float offset = 0);
    void EnterLoginBonus(LOGIN_BONUS_STATE state, const char* animation, float duration);
    void UpdatePopup();
    void UpdateLoginBonus();
    void Finish();
    const char* ChooseForDialog(const char* usual, const char* inBattle) const;
    void PlayPopupInAnimation();
    void PlayPopupIdleAnimation(float duration);
    void PlayBonusWaitAnimation();

    // Beside the board
    bool IsRefused(uint32_t keepsFor) const;
    void React(GAME_STATE state, const char* animation, uint32_t keepsFor, const Manner& manner);
    void Play(const char* animation, const Manner& manner);
    void Begin(GAME_STATE state);
    void Begin(GAME_STATE state, const char* animation, float duration = DEFAULT_DURATION_TIME);
    void Continue(GAME_STATE state); // enters the state; its animation begins in the next frame
    void PlayCutin(GAME_STATE state, const char* animation);
    void ShowOverAll(bool isOverAll);
    void UpdateGame();
    void UpdateIdle();
    void UpdateRush();
    void CheckPinch();
    void PlayIdleAnimation();
    void PlayRewardIdle();

    // The gauge and the throw
    void UpdateSlider();
    void UpdateBoomerang();
    bool IsGaugeAt(const char* state) const;
    bool HasGaugeEnded(const char* state) const;
    void WindUp(GAME_STATE state);
    void StartThrow();
    void FinishThrow();
    void ShowPicture(bool isShown);

    Ref<Animator> mAnimator, mGaugeAnimator;
    Ref<SceneObject> mGaugeFullEffect;
    Ref<engine::Slider> Slider;
    Ref<Camera> m_Camera;
    List<Ref<RawImage>> ImageFurShell = List<Ref<RawImage>>::Empty(); // all widgets that show the cat
    Ref<PuzzleGame> mPG;

    STATE mState = STATE::DISABLE;
    POPUP_STATE mPopupState = POPUP_STATE::NONE;
    GAME_STATE mGameState = GAME_STATE::NONE;
    LOGIN_BONUS_STATE LoginBonusState = LOGIN_BONUS_STATE::NONE;
    bool mIsChgTrigger = false; // the state begins its animation in the next frame
    float mEndCheckTime = 1;    // normalized time at which the last animation counts as ended
    float mWaitTime = 0;        // seconds until the cat fidgets
    bool IsUpdateSlider = false, IsPinch = false, IsInPuzzle = false, m_IsInCutIn = false;
    int32_t RewardIdleAnimIndex = -1;
    Nullable<Vector3> backupPos;     // where the cat stood before a pause; empty otherwise
    Nullable<int32_t> m_OrderBefore; // the canvas's sorting order, while the cat is drawn over everything

    Text m_Playing;           // the last animation that has begun
    double m_BlendEndsAt = 0; // game time in seconds
    bool m_IsThrowDue = false;
    Callback<Ref<SceneObject>> m_Throw;

    DESCRIBED(Character3DSystemController);
};
