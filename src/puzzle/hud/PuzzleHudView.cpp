/*
 * Finds the game above it, registers itself as the view of the game's StageHud, and then feeds the
 * HUD's elements from the stage. InitialCondition sets them all up for a stage; after that,
 * OnUpdate polls the score each frame and passes the numbers on. What StageHud still holds back is
 * left out of the counters, so that they don't run ahead of the display. Most elements are
 * optional and are checked before use, but InitialCondition needs the game that OnAwake looks up.
 */
#include "puzzle/hud/PuzzleHudView.h"

#include "design/items/ItemHelper.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/draw/Sprite.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/boosters/RushMode.h"
#include "puzzle/hud/BoosterBar.h"
#include "puzzle/hud/CrashCounter.h"
#include "puzzle/hud/HudCounter.h"
#include "puzzle/hud/HudSlide.h"
#include "puzzle/hud/MonsterQuestView.h"
#include "puzzle/hud/MoveCounter.h"
#include "puzzle/hud/NNRComboGauge.h"
#include "puzzle/hud/NNRTimer.h"
#include "puzzle/hud/PuzzleGetMaterial.h"
#include "puzzle/hud/QuestBoard.h"
#include "puzzle/hud/RepelBattleView.h"
#include "puzzle/hud/StageSign.h"
#include "puzzle/stage/EventTokens.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/GameInput.h"
#include "session/StageContext.h"
#include "ui/companions/RirePowerSkillLabel.h"

COMPONENT(PuzzleHudView, FIELD(Moves), FIELD(Quests), FIELD(Jewels), FIELD(Tokens), FIELD(Sign), FIELD(Battle),
          FIELD(Repel), FIELD(Crashes), FIELD(Boosters), FIELD(MoveBase), FIELD(SideFrame), FIELD(PauseButton),
          FIELD(GameSpeed), FIELD(Materials), FIELD(ComboGauge), FIELD(RushTimer), FIELD(RushSkip), FIELD(RushFrame),
          FIELD(CatPlace), FIELD(SkillLabel), FIELD(NoticeShuffle), FIELD(NoticeGoBack), FIELD(NoticeRemainMove),
          FIELD(TapToBack), FIELD(ScreenButton), FIELD(EffectParent), FIELD(GameSpeedNormal), FIELD(GameSpeedFast),
          FIELD(GameSpeedLock), OPERATION(OnClickPause), OPERATION(OnClick_GameSpeed), OPERATION(OnClickScreen),
          OPERATION(OnClickRushSkip));

void PuzzleHudView::OnAwake() {
    mPG = GetSceneObject()->GetComponent<PuzzleGame>(Search::Above);
    if (mPG) mPG->Hud->SetView(Ref<PuzzleHudView>(this));
}

void PuzzleHudView::BeginStage(int32_t number) {
    m_IsSpeedPopTouchLogSent = false;
    if (Sign) Sign->SetStage(number);
}

void PuzzleHudView::InitialCondition() {
    mPopupShowing = false;
    if (Quests) Quests->Show(*mPG);
    if (Battle) Battle->Show(*mPG);
    if (Repel) Repel->Show(*mPG);
    // Swaps back at once, without the merge, in case the jewel counter is still visible from an
    // earlier stage.
    DisplayJewelNum(false);
    ShowPuzzleMoveBase(true);
    SetMaterials();
    ShowTokens();
    if (Crashes) Crashes->InitialCrashCounter();
    if (Boosters) Boosters->SetBoosterIcons(*this, *mPG);
    if (ComboGauge) ComboGauge->Display(true);
    InitGameSpeed();
}

void PuzzleHudView::SetMaterials() {
    const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    for (int32_t i = 0; i < Materials.Count(); ++i) {
        const Ref<PuzzleGetMaterial>& counter = Materials[i];
        if (!counter) continue;
        // Sets the number to 0, so it has to come before SetValue.
        counter->Init();
        const auto row = stage && i < stage->materialdatas.Count() ? stage->materialdatas[i] : nullptr;
        // Counter i belongs to row i of the stage. With two rows and three counters, the third
        // gets item 0, which stands for none, and its number stays 0.
        counter->SetIcon(row ? row->itemid : 0);
        if (row && row->itemid != 0 && data && data->mItem) counter->SetValue(data->mItem->GetItemNum(row->itemid));
    }
}

void PuzzleHudView::ShowTokens() {
    const int32_t item = EventTokens::RunningItem();
    if (!Tokens) return;
    Tokens->GetSceneObject()->SetActive(item != 0);
    Tokens->ShowDouble(!mPG->Flow->IsRetry && EventTokens::CountTwice());
    Tokens->Icon->SetEnabled(false); // without a sprite, the image would be a white square
    // May run later than this method, when the sprite is there. Until then the icon stays
    // disabled, and it remains so if the sprite is null.
    const auto show = [this](const Shared<Sprite>& icon) {
        Tokens->Icon->SetSprite(icon);
        Tokens->Icon->SetEnabled(static_cast<bool>(icon));
    };
    if (item != 0) ItemHelper::GetIconSprite(item, {this, show});
}

void PuzzleHudView::OnUpdate() {
    // Switching UpdateEnable off also stops the back key from opening the pause dialog.
    if (!UpdateEnable || !mPG) return;
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    const StageScore& score = *mPG->Score;
    const StageHud& hud = *mPG->Hud;
    if (Moves && stage && stage->IsMoveLimitInfinity) Moves->ShowInfinity();
    else if (Moves) Moves->UpdateMoveNum(score.moveNum + hud.HeldMoves());
    if (Jewels && Jewels->IsOn())
        Jewels->Show(score.mGetJewelBaseNum + std::max(score.mGetJewel - hud.HeldJewels(), 0));
    if (Tokens && Tokens->IsOn()) Tokens->Show(std::max(score.mGetEventToken - hud.HeldTokens(), 0));
    if (Quests && Quests->IsOn()) Quests->Refresh();
    if (Crashes) Crashes->UpdateCrashCounter(mPG->Combos->mComboCrushNum);
    // OnClickPause checks for itself whether pausing is possible now.
    if (GetGameInput().BackKeyTrg()) OnClickPause();
}

// Changes only the opacity, so the object stays active. Without a CanvasGroup, nothing happens.
void PuzzleHudView::ShowPuzzleMoveBase(bool isShown) {
    const Ref<CanvasGroup> group = MoveBase ? MoveBase->GetComponent<CanvasGroup>() : nullptr;
    if (group) group->SetAlpha(isShown ? 1.0f : 0.0f);
}

void PuzzleHudView::DisplayJewelNum(bool isShown) {
    if (!Quests || !Jewels) return;
    // Exchanges the quest board and the jewel counter, which take turns. When the jewels appear,
    // this is handed to Merge as its callback; on the way back it runs directly. Only the jewel
    // counter fades in.
    const auto show = [this, isShown] {
        Quests->GetSceneObject()->SetActive(!isShown && !mPG->PuzzleAdapter->IsRepel()); // there, a bar shows the goal
        Jewels->GetSceneObject()->SetActive(isShown);
        const Ref<CanvasGroup> group = isShown ? Jewels->GetComponent<CanvasGroup>() : nullptr;
        if (!group) return;
        group->SetAlpha(0);
        TweenAlpha(group, 1, 0.3f);
    };
    if (isShown) Quests->Merge({this, show});
    else show();
}

// An empty callback takes the button away again.
void PuzzleHudView::SetScreenButton(const Callback<>& tapped) {
    m_OnScreenClick = tapped;
    if (ScreenButton) ScreenButton->SetActive(static_cast<bool>(tapped));
}

void PuzzleHudView::OnClickRushSkip() { mPG->Rush->OnClickSkip(); }
