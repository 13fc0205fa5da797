#pragma once

#include "core/Prelude.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "puzzle/hud/HudEffects.h"

namespace Define::Puzzle {
enum class TIMESCALE : int32_t;
}
class BoosterBar;
class CrashCounter;
class HudCounter;
class HudSlide;
class MonsterQuestView;
class MoveCounter;
class NNRComboGauge;
class NNRTimer;
class PuzzleGame;
class PuzzleGetMaterial;
class QuestBoard;
class RepelBattleView;
class RirePowerSkillLabel;
class StageSign;
struct WinParamter;

// The HUD around the board. It holds the elements together; each has its own class. The stage accesses them through
// StageHud.
class PuzzleHudView : public Component {
public:
    bool mPopupShowing = false; // a dialog of the HUD is open, so that the pieces don't move
    bool UpdateEnable = true;   // whether the counters follow the stage

    Ref<MoveCounter> Moves;
    Ref<QuestBoard> Quests;
    Ref<HudCounter> Jewels, Tokens;
    Ref<StageSign> Sign;
    Ref<MonsterQuestView> Battle;
    Ref<RepelBattleView> Repel;
    Ref<CrashCounter> Crashes;
    Ref<BoosterBar> Boosters;
    Ref<HudSlide> MoveBase, SideFrame, PauseButton, GameSpeed;
    List<Ref<PuzzleGetMaterial>> Materials;
    Ref<NNRComboGauge> ComboGauge;
    Ref<NNRTimer> RushTimer;
    Ref<SceneObject> RushSkip, RushFrame; // RushFrame is the glow around the window during the rush
    Ref<RirePowerSkillLabel> SkillLabel;
    Ref<SceneObject> CatPlace; // the area for the player's cat
    Ref<SceneObject> NoticeShuffle, NoticeGoBack, NoticeRemainMove, TapToBack, ScreenButton;
    HudEffects Effects{*this};

    void OnAwake() override;
    void OnUpdate() override;
    void OnPause(bool paused) override; // opens the pause dialog when the app goes to the background

    void BeginStage(int32_t number);
    void InitialCondition();
    const Ref<SceneObject>& GetEffectParent() const { return EffectParent; }
    void ShowPuzzleMoveBase(bool isShown); // hidden while a booster is aimed
    void DisplayJewelNum(bool isShown);
    void SetScreenButton(const Callback<>& tapped);

    // Dialogs, in PuzzleHudViewDialogs.cpp
    void OpenStagePlayPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel);
    void OpenWinDialog(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home);
    using Gains = List<Shared<ShopItemDatas::Item>>; // what the player gets together with the moves that they buy
    void OpenContinueDialog(int32_t popupType, int32_t continued, const Callback<Gains>& goOn,
                            const Callback<>& giveUp);
    void OpenLoseDialog(const Callback<>& retry, const Callback<>& home);
    void OpenResumePopup();
    void OnClickPause();
    bool IsClickPause() const;

    // The speed of the game, in PuzzleHudViewSpeed.cpp
    void InitGameSpeed();
    void SetGameSpeedLock();
    void ResetGameSpeed();
    void PauseGameSpeed();
    void ResumeGameSpeed();
    void OnClick_GameSpeed();

private:
    void OnClickScreen() { m_OnScreenClick(); }
    void OnClickRushSkip();
    void SetMaterials();
    void ShowTokens();
    Task<> OfferContinue(int32_t popupType, int32_t continued, Callback<Gains> goOn, Callback<> giveUp);
    void ShowGameSpeed();
    Task<> OfferGameSpeed();

    Ref<SceneObject> GameSpeedNormal, GameSpeedFast, GameSpeedLock;
    bool mGameSpeedInitialized = false, m_IsSpeedPopTouchLogSent = false;
    // The speed that the player has chosen, and the speed before the stage.
    Define::Puzzle::TIMESCALE mGameSpeed{}, mOrgGameSpeed{};

    Ref<PuzzleGame> mPG;
    Ref<SceneObject> EffectParent;
    Callback<> m_OnScreenClick;
    DESCRIBED(PuzzleHudView);
};
