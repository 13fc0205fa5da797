// The actions of the boosters.
#include "analytics/ActionLogManager.h"
#include "analytics/ItemLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "core/define/Anime.h"
#include "design/puzzle/StageDatas.h"
#include "engine/objects/Transform.h"
#include "engine/tween/TransformTweens.h"
#include "events/MissionManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/effects/PuzzlePoolObject.h"
#include "puzzle/effects/Ripples.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/AreaCrush.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageTurns.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using STATE = StageFlow::STATE;
namespace Key = AddressableKeyEnum;

namespace {

// Takes new trigger and crush numbers at each call, so two calls make two separate shots. Hits
// that belong together must share one result.
AreaCrush::Shot ShotAt(Vector2Int cell, float fallwaittime) {
    return {.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), cell, PuzzleUtil::GetCrushUniqueNumber()},
            .fallwaittime = fallwaittime};
}

} // namespace

// Acts once per change of state, because the exchange clears the flag. The cut-in then calls act,
// which starts the booster, and the booster calls end, which leads to OnExecuted and out of
// BOOSTER_WAIT.
void Boosters::StateWait() {
    if (!std::exchange(mPG.Flow->IsChangeStateTrg, false)) return;
    mPG.Hud->CloseNowBoosterUI(true);
    // The effect's scene may outlive the stage.
    const auto isDue = [this] { return mPG.Flow->mState == STATE::BOOSTER_WAIT; };
    const auto end = [this, isDue] {
        if (isDue()) OnExecuted();
    };
    const auto act = [this, isDue, end] {
        if (isDue()) BoosterExecute({&mPG, end});
    };
    mPG.Hud->PlayBoosterCutin(mUseBoosterId, {&mPG, act});
    Spend(); // last, so that the stage continues even if this fails
    mPG.Hud->RefreshBoosterIcons();
}

// Without user data, or on a beginner event stage, nothing is deducted, counted or logged.
void Boosters::Spend() const {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    const StageContext& stage = GetStageContext();
    if (!data || stage.IsBeginnerEventStage()) return;
    Data::User::Item& items = *data->mItem;
    // The number before is read here, since the log needs it after the deduction.
    const int32_t item = items.GetBoosterItemId(mUseBoosterId), before = items.GetItemNum(item);
    // An endless booster isn't deducted, and neither is one whose count is already 0. The mission
    // and the logs count the use in both cases.
    if (!items.IsInfinityBoosterState(item) && items.GetBooster(mUseBoosterId) > 0) items.UseBooster(mUseBoosterId, 1);
    if (MissionManager::IsExist()) MissionManager::Instance()->UsePuzzleBooster(1);
    PuzzleLog& log = GetPuzzleLog();
    log.AddUseItem(mUseBoosterItemId, 1);
    PuzzleLog::UseTutorialBoosterData& given = log.useTutorialBoosterData;
    // A booster given by a tutorial moves on from UseWait only when that same booster is used.
    if (given.boosterId == mUseBoosterId &&
        given.useTutorialBoosterState == PuzzleLog::UseTutorialBoosterState::UseWait)
        given.useTutorialBoosterState = PuzzleLog::UseTutorialBoosterState::Used;
    data->SaveItemData();
    ActionLog::Send_item_uses({.item_id = item,
                               .use_num = 1,
                               .num_before = before,
                               .num_after = items.GetItemNum(item),
                               .source = Define::ActionLog::USE_SPOT::NowPlayStage,
                               .source_id1 = stage.mStage ? stage.mStage->stageid : 0,
                               .use_id = DateTimeUtil::NowSeconds(),
                               .play_id = ActionLogManager::Instance()->playid});
}

// The common end of all boosters. The shuffle has no action in BoosterExecute; its work begins
// here, with the change to SHUFFLE.
void Boosters::OnExecuted() {
    mPG.Flow->Unlock(StageFlow::OpenBoosterUI);
    mUseBoosterDecide = false;
    // AimSwap takes a first piece that isn't null as already chosen, so an old one must not remain
    // for the next booster.
    mUseBoosterTargetPO = mUseBoosterTargetPO2 = nullptr;
    mPG.Selection->ClearChangeTargetPO();
    mPG.Input->EndDrag(); // the finger may still be down
    mPG.Tick->mIsProcessedMoveCheckAfterCrushProcess = false;
    mPG.Turns->mAfterBoosterExecute = true;
    mUseBoosterShuffle = mUseBoosterId == BoosterId::BoosterShuffle;
    if (mUseBoosterShuffle) mPG.Flow->Lock(StageFlow::Shuffle);
    mPG.Flow->ChangeState(mUseBoosterShuffle ? STATE::SHUFFLE : STATE::NORMAL);
}

// Each path must call finished once, at once or after its animation, because only OnExecuted
// leaves the waiting state here. A swap without a first piece falls through to the default case
// and ends without effect.
void Boosters::BoosterExecute(const Callback<>& finished) {
    if (mUseBoosterId == BoosterId::BoosterSwap && mUseBoosterTargetPO) {
        mPG.Clock->Run(SwapRoutine(finished));
        return;
    }
    switch (mUseBoosterId) {
        case BoosterId::BoosterPointCrush: PointCrush(); break;
        case BoosterId::BoosterCrossCrush: CrossCrush(); break;
        case BoosterId::BoosterColorCrush: ColorCrush(); break;
        case BoosterId::BoosterAllCrush:
            // The crush waits for the effect's callback, and finished comes after it, so the stage
            // doesn't go on before the pieces are hit.
            return mPG.Hud->PlayBoosterAllCrushEffect({&mPG, [this, finished] {
                                                           AllCrush();
                                                           finished();
                                                       }});
        default: break;
    }
    finished();
}

// Uses the cell stored when aiming instead of the piece, so it doesn't depend on the piece still
// being there after the cut-in.
void Boosters::PointCrush() {
    const Vector2Int cell = mUseBoosterTargetTouchBoardPos;
    mPG.Effects->Show(Key::Ef_pickel_hit, mPG.Cells->GetDefaultCoords(cell));
    mPG.Areas->CrushSPEffect(ShotAt(cell, 0.15f), cell, 0, GetRirePowerSkillBoosterLv(mUseBoosterId, true));
}

void Boosters::CrossCrush() {
    // Aim stores only the cell for this booster and leaves the target piece null.
    const Vector2Int cell = mUseBoosterTargetTouchBoardPos;
    mPG.Effects->Show(Key::Ef_hammer_hit, mPG.Cells->GetDefaultCoords(cell));
    mPG.Crushes->MakeCrossEffect(cell);
    const int32_t damage = GetRirePowerSkillBoosterLv(mUseBoosterId, true);
    // The same shot for both lines, so that the cell itself is hit once.
    const AreaCrush::Shot shot = ShotAt(cell, 0.15f);
    mPG.Areas->CrushSP_StripeH(shot, cell, AreaCrush::MISSILE_ADDTIME, false, damage);
    mPG.Areas->CrushSP_StripeV(shot, cell, AreaCrush::MISSILE_ADDTIME, false, damage);
}

void Boosters::ColorCrush() {
    // The position is read now, not when aiming. Without a coloured piece nothing is crushed, but
    // the booster still ends normally.
    const PuzzleObject* piece = mUseBoosterTargetPO;
    if (piece && piece->IsColorPO())
        mPG.Areas->CrushSP_ColorAll(ShotAt(piece->mBoardPos, 0.15f), piece->GetKind(), false);
}

void Boosters::AllCrush() {
    // Integer division: a field of 9 by 9 gives (4, 4), and one of 8 by 8 also gives (4, 4).
    const Vector2Int centre{mPG.Cells->FieldArraySizeX / 2, mPG.Cells->FieldArraySizeY / 2};
    mPG.Areas->CrushSP_HornxHorn(ShotAt(centre, 0.5f), centre);
}

// The cat lands together with the first piece. Each piece takes the other's cell.
Steps<float> Boosters::SwapRoutine(Callback<> finished) {
    // The pieces change cells at once, and the rest is show: 0.5 seconds of lock-on, 0.5 of flight
    // and 0.2 after landing. Without a cat the flight is left out, and without a second piece the
    // last wait. The callback is taken by value because the routine outlives the call that started
    // it.
    constexpr float Flight = 0.5f;
    constexpr int32_t Fall = static_cast<int32_t>(Define::Anime::PO_ANIMIDX::RIRE2_FALL);
    PuzzleObject *first = mUseBoosterTargetPO, *second = mUseBoosterTargetPO2;
    // Both cells are noted before anything moves, as all later steps need the original positions.
    // Without a second piece the first one goes back to its own cell.
    const Vector2Int from = first->mBoardPos, to = second ? second->mBoardPos : from;
    BoardPlacement& placement = *mPG.Placement;
    GetRirePowerSkillBoosterLv(BoosterId::BoosterSwap, true);
    // The board already holds the swapped pieces while the animation runs, so matches must wait
    // until it is over.
    mPG.Tick->MatchCheckStopFlg = true;
    // Both pieces leave the board before either is placed; otherwise the first would go to a cell
    // that the second still occupies.
    placement.HidePuzzleObjectSelf(first, from, PO_LAYER::NORMAL, false);
    if (second) placement.HidePuzzleObjectSelf(second, to, PO_LAYER::NORMAL, false);
    placement.PlacePuzzleObject(first, to, PO_LAYER::NORMAL, false, false);
    placement.AdjustPuzzleObjectForFollowPiece(first, false, false);
    if (second) {
        placement.PlacePuzzleObject(second, from, PO_LAYER::NORMAL, false, false);
        placement.AdjustPuzzleObjectForFollowPiece(second, false, false);
    }
    // The first piece is already in its new cell, so it stays hidden until the cat has brought it
    // there.
    first->SetDisplay(false);
    const Vector3 start = mPG.Cells->GetDefaultCoords(from), end = mPG.Cells->GetDefaultCoords(to);
    mPG.Effects->Show(Key::Ef_Zidoraduriz_Lockon, start);
    if (!GetStageContext().PuzzleSkip) SoundManager::Instance()->PlaySE(Key::RC_SE_145, {.StartTime = 0.4f});
    co_yield Flight;
    // The cat starts three times as far from the target as the first piece was, on the same line.
    // With start.x 1 and end.x 2 it comes from -1 and passes the old cell on its way.
    if (const Ref<PuzzlePoolObject> cat = mPG.Effects->CreatePuzzlePoolObject(
            Key::Ef_Zidoraduriz_IN, {}, {end.x + 3 * (start.x - end.x), end.y + 3 * (start.y - end.y), end.z})) {
        TweenLocalPosition(cat->GetTransform(), end, Flight);
        co_yield Flight;
        // Checked again, since the object may have gone during the wait.
        if (cat) cat->DestroyObject();
    }
    first->SetDisplay(true);
    const auto land = [](PuzzleObject* piece) {
        piece->Land();
        piece->ChangeAnime(Fall, {&piece->mPG, [piece] { piece->ChangeWaitAnime(false); }}, true);
    };
    land(first);
    mPG.Effects->Show(Key::Ef_Zidoraduriz_hit, end);
    if (second) {
        land(second);
        co_yield 0.2f;
    }
    // Released before MatchAfterSwap, so that the matches of the new positions can be found. The
    // turn check is requested after that.
    mPG.Tick->MatchCheckStopFlg = false;
    mPG.Input->MatchAfterSwap(first, second);
    mPG.Turns->mTurnProcessCheckRequest = true;
    mPG.Tick->ClearStopFlag();
    mPG.Waves->mBoundSoundTimer = 0;
    mPG.Input->mInputSpanTime = BoardInput::SP_INPUT_SPAN;
    // Last, because OnExecuted forgets both target pieces and changes the state.
    finished();
}
