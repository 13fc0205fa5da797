/*
 * Plays the bonus between a win and the result as a small state machine driven by Update. Special
 * pieces fire until none is left, then a batch of moves becomes new special pieces, and the cycle
 * returns to firing. It ends once SpendSomeMoves finds no moves or no suitable pieces, and the
 * board, the match list and the flying jewels have come to rest. Skipping doesn't change this
 * path; it sets a shared flag and freezes the views, which StopSkipping has to undo.
 */
#include "puzzle/stage/ClearBonus.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/objects/SceneObject.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using STATE = StageFlow::STATE;

namespace {

void ShowTapToSkip(bool isShown) {
    // Does nothing if the manager or its UI root doesn't exist, so callers needn't check.
    if (!GameStateManager::IsExist()) return;
    if (const Ref<UIRoot> root = GameStateManager::Instance()->mUIRoot) root->TapToSkipDisplay(isShown);
}

} // namespace

void ClearBonus::Reset() {
    mLastPuzzleSkip = false;
    mRemindMoveNumBonusCounter = 0;
    mRemindMoveNumBonusWaitTime = mRemindMoveNumBonusAnimWaitTime = 0;
}

// Runs one step of the current state and ignores states outside the bonus. Each step changes the
// state itself when it's done.
void ClearBonus::Update() {
    switch (mPG.Flow->mState) {
        case STATE::WIN_START: return Start();
        case STATE::WIN_SPPOWAIT: return FireSpecials();
        case STATE::WIN_SPPOWAIT2: return FireLeftSpecials();
        case STATE::WIN_BONUS: return SpendMoves();
        case STATE::WIN_BONUS_STOPWAIT: return End();
        default: return;
    }
}

void ClearBonus::Start() {
    mPG.Combos->ResetCombo(false, true, false);
    mPG.Score->EndTurn(); // the win has interrupted the last turn
    mPG.Flow->mClearBonusDoing = true;
    ShowTapToSkip(true);
    mPG.Hud->DisplayJewelNum(true);
    mPG.Hud->SetScreenButton({&mPG, [this] { Skip(); }});
    mPG.Flow->ChangeState(STATE::WIN_SPPOWAIT);
}

void ClearBonus::Skip() {
    // The exchange lets only the first tap through, so the views are frozen once and match the
    // single Thaw in StopSkipping.
    if (std::exchange(GetStageContext().PuzzleSkip, true)) return;
    mPG.Views->Freeze();
    GetPuzzleLog().bonus_skip = true;
}

void ClearBonus::FireSpecials() {
    // Restarting the timer on entry gives each round a full span of 0.3 seconds before its first
    // piece fires.
    if (mPG.Flow->IsChangeStateTrg) mPG.Selection->RemindSPPOWaitStart();
    if (mPG.Selection->RemindSPPOWait(GetStageContext().PuzzleDeltaTime)) mPG.Flow->ChangeState(STATE::WIN_SPPOWAIT2);
}

// A second look for pieces that weren't at rest in the first search. If one turns up, the flow
// goes back to WIN_SPPOWAIT, which can fire it once it rests; moves are spent only when neither
// search finds any.
void ClearBonus::FireLeftSpecials() {
    if (mPG.Flow->IsChangeStateTrg) mPG.Selection->RemindSPPOWaitStart();
    PuzzleObject* left = nullptr;
    if (mPG.Selection->RemindNotCrushedSPPOWait(GetStageContext().PuzzleDeltaTime, left))
        mPG.Flow->ChangeState(STATE::WIN_BONUS);
    else if (left) mPG.Flow->ChangeState(STATE::WIN_SPPOWAIT);
}

void ClearBonus::SpendMoves() {
    // Moves are spent only on the first frame of the state. The later frames just count down the
    // two timers set by SpendSomeMoves.
    if (mPG.Flow->IsChangeStateTrg) {
        mPG.Combos->ResetCombo(false, false, true);
        mPG.Score->mSpGeneratedNumPerTurn = 0;
        if (!SpendSomeMoves()) return mPG.Flow->ChangeState(STATE::WIN_BONUS_STOPWAIT);
    }
    const float deltatime = GetStageContext().PuzzleDeltaTime;
    // Remembering the sign before the subtraction makes the animation stop once, on the frame in
    // which the timer crosses zero.
    const bool wasCounting = mRemindMoveNumBonusAnimWaitTime > 0;
    mRemindMoveNumBonusAnimWaitTime -= deltatime;
    if (wasCounting && mRemindMoveNumBonusAnimWaitTime <= 0) mPG.Hud->MoveNumBonusAnim(false);
    mRemindMoveNumBonusWaitTime -= deltatime;
    if (mRemindMoveNumBonusWaitTime > 0) return;
    mPG.Hud->MoveNumBonusAnim(false);
    // Back to firing, for the pieces just made. The next visit to WIN_BONUS spends what is left,
    // until there are no moves.
    mPG.Flow->ChangeState(STATE::WIN_SPPOWAIT);
}

// Turns as many moves into special pieces as there are pieces for them. Returns false if no moves are left.
bool ClearBonus::SpendSomeMoves() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    // A reference, so the changes below act on the score's own counter. A stage without a move
    // limit has nothing to convert, and its counter is set to 0.
    int32_t& moves = mPG.Score->moveNum;
    if (stage && stage->IsMoveLimitInfinity) moves = 0;
    if (moves <= 0) return false;
    const PieceList pieces = PuzzleUtil::Shuffle(mPG.InStageBoosters->GetCanBoosterChangeFormPOs());
    if (pieces.IsEmpty()) { // and there won't be any
        moves = 0;
        return false;
    }
    constexpr float Flight = 1, Step = 0.15f, BeforeArrival = 0.2f, Rest = 0.25f;
    // With 12 moves and 5 pieces, 5 moves are spent now and 7 remain for the next round.
    const int32_t count = std::min(pieces.Count(), moves);
    moves -= count;
    for (int32_t i = 0; i < count; ++i) {
        PuzzleObject& piece = *pieces[i];
        const float delay = Step * static_cast<float>(i);
        mPG.Hud->AddMoveNumDisplayAddNums(1, delay);
        // Only the first of every four lights adds to the effect count, so ten moves count three
        // times (0, 4 and 8).
        ShowMove(mPG.Cells->GetDefaultCoords(piece.mBoardPos), delay, i % 4 == 0);
        // The NONE at index 0 is never used, because a draw of 0 picks one of the two rockets
        // instead. The draws serve as indexes, so the upper bound of Random has to be exclusive.
        constexpr PO_KIND Kinds[] = {PO_KIND::NONE, PO_KIND::BOMB, PO_KIND::BOOMERANG},
                          Rockets[] = {PO_KIND::ROCKET_H, PO_KIND::ROCKET_V};
        const int32_t drawn = PuzzleUtil::Random(0, 3);
        // The change starts 0.2 seconds before the light arrives: the fourth piece has a delay of
        // 0.45 and waits 1.25. The bonus counter runs on through all rounds until Reset, so the
        // score formula sees a new number for each piece.
        piece.OnChangeKindRequest(
            {.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), piece.mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
             .Kind = drawn == 0 ? Rockets[PuzzleUtil::Random(0, 2)] : Kinds[drawn],
             .mCrushReason = CRUSHREASON::REMAINDMOVEBONUS,
             .mWaitTime = Flight + delay - BeforeArrival,
             .mChangeScore = PuzzleUtil::CalClearBonusChangeScore(++mRemindMoveNumBonusCounter),
             .mIsNeedTextEffect = true});
    }
    // For four pieces last is 1.6, so the state lasts 1.85 seconds and the counter animation 0.6,
    // the time in which the lights set off.
    const float last = Flight + Step * static_cast<float>(count);
    mRemindMoveNumBonusWaitTime = last + Rest;
    mRemindMoveNumBonusAnimWaitTime = last - Flight;
    mPG.Hud->MoveNumBonusAnim(true);
    return true;
}

// Shows a light that flies from the counter of the moves to a piece.
void ClearBonus::ShowMove(Vector3 to, float delay, bool isCounted) {
    // Without the counter object there is no light and no sound, but the piece still changes,
    // since its request doesn't depend on this.
    const Ref<SceneObject> counter = mPG.Hud->GetMoveNumObject();
    if (!counter) return;
    // The function captures nothing and takes all it needs from later, as it runs after the delay.
    // Seconds is used as a yes or no for the effect count, not as a duration. The sound plays even
    // if no light could be created.
    const auto fly = [](PuzzleGame& game, const PuzzleEffects::Later& later) {
        const auto light =
            game.Effects->CreatePuzzlePoolObject(later.Key, nullptr, later.From).As<PuzzleEffectFlight>();
        if (light) {
            PuzzleEffectFlight::Way way = PuzzleEffectFlight::Way::Straight(later.From, later.To);
            way.Speed = Ease::OutSine;
            light->Fly(way);
        }
        PuzzleUtil::PlaySE(game, AddressableKeyEnum::RC_SE_157);
        if (later.Seconds > 0) game.Hud->MakeEfCount(1);
    };
    mPG.Effects->ShowLater({.Delay = delay,
                            .Show = fly,
                            .From = mPG.Camera->PlaceOf(counter),
                            .To = to,
                            .Seconds = isCounted ? 1.0f : 0.0f,
                            .Key = AddressableKeyEnum::Ef_WillOtheWisp2});
}

void ClearBonus::End() {
    const BoardTick& tick = *mPG.Tick;
    // The result has to wait for all of these, because a late match or a jewel still held by the
    // display could otherwise fall into the next state.
    if (!tick.mIsAllStop || !tick.mIsProcessedMoveCheckAfterCrushProcess || !mPG.Matches->mMatchInfoList.IsEmpty() ||
        mPG.Hud->HeldJewels() > 0)
        return;
    mPG.Hud->MoveNumBonusAnim(false);
    StopSkipping();
    mPG.Flow->ChangeState(STATE::RESULT);
}

void ClearBonus::StopSkipping() {
    mPG.Hud->SetScreenButton({});
    ShowTapToSkip(false);
    // Clears the shared flag and keeps its value for later readers. Thaw runs only if the player
    // skipped, as only then were the views frozen. A second call would find the flag cleared and
    // set mLastPuzzleSkip to false.
    mLastPuzzleSkip = std::exchange(GetStageContext().PuzzleSkip, false);
    if (mLastPuzzleSkip) mPG.Views->Thaw();
}
