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

// The displays around the board. It holds them together; each has a class of its own, which does the work. The stage
// asks for them through its StageHud.
class PuzzleHudView : public Component {
public:
    bool mPopupShowing = false; // a dialog that belongs to the displays; no piece moves meanwhile
    bool UpdateEnable = true;   // the counters follow the stage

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
    Ref<SceneObject> RushSkip, RushFrame; // the window glows meanwhile
    Ref<RirePowerSkillLabel> SkillLabel;
    Ref<SceneObject> CatPlace; // where the player's cat stands
    Ref<SceneObject> NoticeShuffle, NoticeGoBack, NoticeRemainMove, TapToBack, ScreenButton;
    HudEffects Effects{*this};

    void OnAwake() override;
    void OnUpdate() override;
    void OnPause(bool paused) override; // the game goes to the background

    void BeginStage(int32_t number);
    void InitialCondition();
    const Ref<SceneObject>& GetEffectParent() const { return EffectParent; }
    void ShowPuzzleMoveBase(bool isShown); // it makes room while a booster is aimed
    void DisplayJewelNum(bool isShown);
    void SetScreenButton(const Callback<>& tapped);

    // Dialogs, in PuzzleHudViewDialogs.cpp
    void OpenStagePlayPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel);
    void OpenWinDialog(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home);
    using Gains = List<Shared<ShopItemDatas::Item>>; // what comes with moves that the player buys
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
    Define::Puzzle::TIMESCALE mGameSpeed{}, mOrgGameSpeed{}; // the player's, and the one before the stage

    Ref<PuzzleGame> mPG;
    Ref<SceneObject> EffectParent;
    Callback<> m_OnScreenClick;
    DESCRIBED(PuzzleHudView);
};
