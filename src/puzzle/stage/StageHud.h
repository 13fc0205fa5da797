#pragma once

#include "core/define/Puzzle.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Callback.h"
#include "engine/values/Vector3.h"
#include "puzzle/PuzzleGame.h"

namespace Define::Item {
enum class BoosterId : int32_t;
enum class Id : int32_t;
} // namespace Define::Item
namespace Define::RirePower {
enum class RankSkillID : int32_t;
}
class PuzzleGetMaterial;
class PuzzleHudView;
struct WinParamter;

// What the stage asks of the displays around the board, and of the dialogs that they open. A stage without a picture
// has none of them: whatever has a handler answers at once.
class StageHud : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void SetView(const Ref<PuzzleHudView>& view) { m_View = view; }
    const Ref<PuzzleHudView>& View() const { return m_View; } // may be none

    // For each stage, and for a phase with its own goals.
    void InitialCondition();
    void BeginStage(int32_t number); // as players count it; 0 for none
    void SetUpdateEnable(bool isOn);
    bool IsBusy() const; // it loads, or a dialog of its own is open

    // What slides in when the play starts, and out when it ends.
    void MoveNumDisplay(bool isShown, const Callback<>& finished = {});
    void SideFrameDisplay(bool isShown, const Callback<>& finished = {});
    void PauseButtonDisplay(bool isShown, const Callback<>& finished = {});
    void GameSpeedDisplay(bool isShown, const Callback<>& finished = {});
    void ShowButtons(bool isShown);            // the last three
    void MakeRoomForStory();                   // which has a button of its own, and stands where the monster stood
    void HideDisplays();                       // all of them, at once
    void DisplayJewelNum(bool isShown);        // the goals merge into the counter of the jewels
    bool IsEndClearConditionAnimation() const; // a goal that was reached has yet to leave the board
    void OnGoalCameNearer();                   // the cat cheers
    void MoveNumBonusAnim(bool isOn);          // the counter pulses while moves turn into pieces
    void TapToBackDisplay(bool isShown);
    void SetScreenButton(const Callback<>& tapped); // over everything; none to take it away

    // The speed of the game.
    void ResetGameSpeed();
    void PauseGameSpeed();
    void ResumeGameSpeed();

    // Moments of a stage
    void DisplayStartView(const Callback<>& finished); // shows the goals
    void PlayWinEffect(const Callback<>& finished);
    void PlayContinueEffect(const Callback<>& finished, const Callback<>& opened = {});
    void PlayReversalChance(const Callback<>& finished);
    void PlayDestroyGimmickEffect(const Callback<>& finished, const Callback<>& crush = {});
    void PlayPowerUpBonusAnimeEffect(const Callback<>& finished);
    void GetMoveNumEffect(int32_t moves, const Callback<>& gain, const Callback<>& finished);
    void NoticeShuffle(const Callback<>& finished = {});
    void NoticeGoBack(Vector2 screen, const Callback<>& finished = {}); // there, in pixels
    void NoticeRemainMove(const Callback<>& finished = {});

    // Dialogs. One of the two handlers is called.
    void OpenStagePlayPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel);
    void OpenWinDialog(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home);
    using Gains = List<Shared<ShopItemDatas::Item>>; // come with the moves that the player buys
    void OpenContinueDialog(int32_t popupType, int32_t continued, const Callback<Gains>& goOn,
                            const Callback<>& giveUp); // a ContinuePopup::PopupType
    void OpenLoseDialog(const Callback<>& retry, const Callback<>& home);
    void OpenResumePopup(); // the game was left in the middle of a stage

    // The gauge that leads to the rush.
    bool IsComboGaugeHidden() const;
    void ShowComboGauge(int32_t combo, bool isLesson = false);
    void HideComboGauge(bool isMiss, const Callback<>& finished = {});
    void DisplayComboGauge(bool isShown); // without a change of its state
    // During the rush there is a clock in place of buttons and monsters. It waits for the first move.
    void ShowRush(bool isOn);
    void ShowRushClock(float campaign); // seconds of them that a campaign gives
    void ShowRushTime(float left, float whole);
    void HideRushClock();
    void ShowRushSkip(bool isShown);
    void PlayRushEffect(int32_t key, const Callback<>& finished);

    // The name of a skill. The call comes when the skill may act.
    void SetActiveRirePowerSkillLabel(const Text& nameKey, const Callback<>& ready = {});
    // The cat that lends it comes forward for it, acts below its name, and goes back to its place.
    void BringCatForward(bool isForward);
    bool IsCatForward() const { return m_IsCatForward; }
    bool IsCatReady() const;
    void PlayPowerSkill(Define::RirePower::RankSkillID skill, const Text& nameKey, const Callback<>& ready);
    bool IsPowerSkillShown() const;
    void MakeEfCount(int32_t moves);                         // at the counter of the moves
    void PlayGameHollebyBoomerang(const Callback<>& thrown); // the cat beside the board
    void PlayGuard();                                        // it ducks
    void GreetRedBird();                                     // which has reached it

    // Boosters. The panel tells the stage when it has closed.
    void CloseNowBoosterUI(bool isUsed);
    bool IsBoosterIconBusy(Define::Item::BoosterId booster) const;
    void RefreshBoosterIcons();
    void PlayBoosterCutin(Define::Item::BoosterId booster, const Callback<>& finished);
    void PlayBoosterAllCrushEffect(const Callback<>& crush);
    void PlayPreBoosterAnimeEffect(const List<Define::Item::Id>& boosterids, const Callback<>& finished);
    void GetBoostersEffect(const List<Define::Item::Id>& boosterids, const List<int32_t>& counts,
                           const Callback<>& finished); // which the player has got
    void PlayAddMoveItem(const Callback<>& arrived);    // which the player owns
    void PlayMovePlusAnimeEffect(const Callback<>& gain);

    void ShowNekoCannonTargetSelect();
    void CloseNekoCannonUI();

    // What collected pieces fly to; none where nothing counts them.
    Ref<SceneObject> GetConditionIconGO(Define::Puzzle::PO_KIND kind) const;
    Ref<SceneObject> GetMaterialBoardIconGO(int32_t itemId) const;
    Ref<SceneObject> GetMoveNumObject() const;
    Ref<SceneObject> GetCatObject() const;
    Ref<SceneObject> GetJewelIconGO() const;
    Ref<SceneObject> GetEventTokenIconGO() const;
    void RequestOpenGetMaterialBoard(int32_t itemId);
    // The counters follow what has arrived.
    void AddGetMaterialValue(int32_t itemId, int32_t addValue);
    // What is on its way to a counter is held back there until it arrives.
    void AddGetJewelDisplayAddNums(int32_t adder, float returntimer) { Hold(m_HeldJewels, adder, returntimer); }
    void AddGetEventTokenDisplayAddNums(int32_t adder, float returntimer) { Hold(m_HeldTokens, adder, returntimer); }
    void AddMoveNumDisplayAddNums(int32_t adder, float returntimer) { Hold(m_HeldMoves, adder, returntimer); }
    int32_t HeldJewels() const { return m_HeldJewels; }
    int32_t HeldTokens() const { return m_HeldTokens; }
    int32_t HeldMoves() const { return m_HeldMoves; }

private:
    PuzzleHudView* Seen() const;
    void PlayEffect(int32_t key, const Callback<>& finished, const Callback<>& event);
    void AimCannon(bool isOn);
    void SetRush(bool isOn);
    void PlayRushFrame(const Text& state);
    void Hold(int32_t& held, int32_t adder, float returntimer);
    Ref<PuzzleGetMaterial> MaterialOf(int32_t itemId) const;

    Ref<PuzzleHudView> m_View;
    int32_t m_HeldJewels = 0, m_HeldTokens = 0, m_HeldMoves = 0;
    bool m_IsCatForward = false;
    Text m_RushFrameState;
};
