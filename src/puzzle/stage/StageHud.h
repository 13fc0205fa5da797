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

// The stage's access to the HUD around the board and to its dialogs. Without graphics there is no HUD, and methods with
// a callback call it at once.
class StageHud : public PuzzleConcern {
public:
    using PuzzleConcern::PuzzleConcern;

    void SetView(const Ref<PuzzleHudView>& view) { m_View = view; }
    const Ref<PuzzleHudView>& View() const { return m_View; } // may be null

    // Called for each stage, and for a phase with its own goals.
    void InitialCondition();
    void BeginStage(int32_t number); // the number that players see; 0 for none
    void SetUpdateEnable(bool isOn);
    bool IsBusy() const; // true while a dialog of the HUD is open

    // These slide in when the play starts, and out when it ends.
    void MoveNumDisplay(bool isShown, const Callback<>& finished = {});
    void SideFrameDisplay(bool isShown, const Callback<>& finished = {});
    void PauseButtonDisplay(bool isShown, const Callback<>& finished = {});
    void GameSpeedDisplay(bool isShown, const Callback<>& finished = {});
    void ShowButtons(bool isShown); // for the side frame, the pause button and the game speed
    // Hides the buttons, since a story has its own, and the monster, in whose place the story is shown.
    void MakeRoomForStory();
    void HideDisplays();                       // hides all sliding elements without an animation
    void DisplayJewelNum(bool isShown);        // replaces the goals by the counter of the jewels
    bool IsEndClearConditionAnimation() const; // true while a reached goal is being removed from the quest board
    void OnGoalCameNearer();                   // makes the cat cheer
    void MoveNumBonusAnim(bool isOn);          // makes the counter pulse while moves turn into pieces
    void TapToBackDisplay(bool isShown);
    void SetScreenButton(const Callback<>& tapped); // covers the screen with a button; null removes it

    // For the speed of the game.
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
    void NoticeGoBack(Vector2 screen, const Callback<>& finished = {}); // screen is the position in pixels
    void NoticeRemainMove(const Callback<>& finished = {});

    // Dialogs. They call one of their two callbacks.
    void OpenStagePlayPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel);
    void OpenWinDialog(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home);
    using Gains = List<Shared<ShopItemDatas::Item>>; // what the player gets together with the moves that they buy
    void OpenContinueDialog(int32_t popupType, int32_t continued, const Callback<Gains>& goOn,
                            const Callback<>& giveUp); // popupType is a ContinuePopup::PopupType
    void OpenLoseDialog(const Callback<>& retry, const Callback<>& home);
    void OpenResumePopup(); // for a game that was left in the middle of a stage

    // For the combo gauge, which leads to the rush.
    bool IsComboGaugeHidden() const;
    void ShowComboGauge(int32_t combo, bool isLesson = false);
    void HideComboGauge(bool isMiss, const Callback<>& finished = {});
    void DisplayComboGauge(bool isShown); // makes the gauge visible or invisible, without changing its state
    // For the rush. Its timer replaces the buttons and the monster. It starts with the first move.
    void ShowRush(bool isOn);
    void ShowRushClock(float campaign); // campaign is the number of seconds that a campaign adds
    void ShowRushTime(float left, float whole);
    void HideRushClock();
    void ShowRushSkip(bool isShown);
    void PlayRushEffect(int32_t key, const Callback<>& finished);

    // Shows the name of a skill. Calls ready when the skill may act.
    void SetActiveRirePowerSkillLabel(const Text& nameKey, const Callback<>& ready = {});
    // For skills. The cat comes forward, acts below the name of its skill, and then goes back to its place.
    void BringCatForward(bool isForward);
    bool IsCatForward() const { return m_IsCatForward; }
    bool IsCatReady() const;
    void PlayPowerSkill(Define::RirePower::RankSkillID skill, const Text& nameKey, const Callback<>& ready);
    bool IsPowerSkillShown() const;
    void MakeEfCount(int32_t moves);                         // shows the number at the counter of the moves
    void PlayGameHollebyBoomerang(const Callback<>& thrown); // lets the cat beside the board throw boomerangs
    void PlayGuard();                                        // makes the cat duck
    void GreetRedBird();                                     // called when a red bird has reached the cat

    // Ends the choice of a booster, closes its dialog if that is open, and informs the stage.
    void CloseNowBoosterUI(bool isUsed);
    bool IsBoosterIconBusy(Define::Item::BoosterId booster) const;
    void RefreshBoosterIcons(bool animates = false);
    void PlayBoosterCutin(Define::Item::BoosterId booster, const Callback<>& finished);
    void PlayBoosterAllCrushEffect(const Callback<>& crush);
    void PlayPreBoosterAnimeEffect(const List<Define::Item::Id>& boosterids, const Callback<>& finished);
    void GetBoostersEffect(const List<Define::Item::Id>& boosterids, const List<int32_t>& counts,
                           const Callback<>& finished); // for boosters that the player has just received
    void PlayAddMoveItem(const Callback<>& arrived);    // for the item for additional moves, if the player owns it
    void PlayMovePlusAnimeEffect(const Callback<>& gain);

    void ShowNekoCannonTargetSelect();
    void CloseNekoCannonUI();

    // These return the icon to which collected pieces fly, or null if there is no counter for them.
    Ref<SceneObject> GetConditionIconGO(Define::Puzzle::PO_KIND kind) const;
    Ref<SceneObject> GetMaterialBoardIconGO(int32_t itemId) const;
    Ref<SceneObject> GetMoveNumObject() const;
    Ref<SceneObject> GetCatObject() const;
    Ref<SceneObject> GetJewelIconGO() const;
    Ref<SceneObject> GetEventTokenIconGO() const;
    void RequestOpenGetMaterialBoard(int32_t itemId);
    // Updates a counter when something has reached it.
    void AddGetMaterialValue(int32_t itemId, int32_t addValue);
    // These subtract a number from a counter until the pieces or tokens have reached it.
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
