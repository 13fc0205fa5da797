// Runs the skills of the cats on the board, one after the other.
#include "assets/AddressableKeyEnum.h"
#include "core/define/PieceKind.h"
#include "design/DesignTables.h"
#include "design/island/IslandMaterialData.h"
#include "design/puzzle/PuzzleStage.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/Hints.h"
#include "puzzle/board/Matching.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/BoomerangTargeting.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageLessons.h"
#include "puzzle/stage/StageScore.h"
#include "puzzle/stage/StageTurns.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using Define::RirePower::SkillEffectParam;

// One planned change, made by ChoosePieces and carried out by Place once the cat has been shown.
// Order is only the sort key.
struct CatPowerSkills::Placed {
    PuzzleObject* Piece;
    int32_t Order;
    CRUSHREASON Reason;
    PO_KIND Kind; // NONE for a rocket
};

namespace {

constexpr float PieceWait = 0.18f;

// The colours of the stage's common and rare material, as kinds of pieces.
struct MaterialColors {
    PO_KIND Normal = PO_KIND::NONE, Rare = PO_KIND::NONE;

    // Fills the slots in the order of the stage's list: the first usable material becomes Normal,
    // the second Rare, and later ones are ignored. An entry without an item id or a table row
    // takes no slot, so the next one moves up. A slot without a material stays NONE.
    MaterialColors() {
        const Shared<PuzzleStage> stage = GetStageContext().mPuzzleStage;
        const Shared<IslandMaterialData> table = GetTables().IslandMaterialMasterData;
        if (!stage || !table) return;
        PO_KIND* next[] = {&Normal, &Rare};
        size_t found = 0;
        for (const auto& material : stage->materialdatas) {
            if (!material || material->itemid == 0 || found == std::size(next)) continue;
            const auto info = table->GetData(material->itemid);
            if (info) *next[found++] = static_cast<PO_KIND>(info->piececolorid);
        }
    }
};

} // namespace

List<CatPowerSkills::Placed> CatPowerSkills::ChoosePieces(SkillEffectParam effects) const {
    List<Placed> chosen = List<Placed>::Empty();
    if (effects.setRocket + effects.setBoomerang + effects.setMaterialNormal + effects.setMaterialRare <= 0)
        return chosen;
    const MaterialColors colors;
    // Each eligible piece comes up once, in random order, so no piece is chosen twice. If the
    // board runs out of pieces, the remaining wishes are dropped.
    for (PuzzleObject* piece : PuzzleUtil::Shuffle(mPG.InStageBoosters->GetCanBoosterChangeFormPOs())) {
        const PO_KIND kind = piece->GetKind();
        // Each piece is used for the first effect that still needs one like it.
        const struct {
            // Refers to the field in effects, so the decrement below lasts into the next pass
            // although Wishes is rebuilt for each piece.
            int32_t& Left;
            bool Fits;
            CRUSHREASON Reason;
            PO_KIND Kind;
        } Wishes[] = {{effects.setRocket, true, CRUSHREASON::PREBOOSTER, PO_KIND::NONE},
                      {effects.setBoomerang, true, CRUSHREASON::PREBOOSTER, PO_KIND::BOOMERANG},
                      {effects.setMaterialRare, kind == colors.Rare, CRUSHREASON::SET_MATERIAL_RARE, kind},
                      {effects.setMaterialNormal, kind == colors.Normal, CRUSHREASON::SET_MATERIAL_NORMAL, kind}};
        // Wishes are filled rare before normal, but placed normal before rare. With one wish of
        // each sort, the board gets a rocket, a boomerang, the normal material and then the rare
        // one.
        constexpr int32_t Orders[] = {0, 1, 3, 2};
        for (size_t i = 0; i < std::size(Wishes); ++i) {
            if (Wishes[i].Left <= 0 || !Wishes[i].Fits) continue;
            --Wishes[i].Left;
            chosen.Add({piece, Orders[i], Wishes[i].Reason, Wishes[i].Kind});
            break;
        }
    }
    chosen.Sort([](const Placed& a, const Placed& b) { return a.Order < b.Order; });
    return chosen;
}

void CatPowerSkills::Place(const Placed& placed) const {
    const bool isRocket = placed.Kind == PO_KIND::NONE;
    // For a material, Kind is the kind the piece had when it was chosen, so it is the reason that
    // tells this request apart.
    placed.Piece->OnChangeKindRequest(
        {.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), placed.Piece->mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
         .Kind = isRocket ? PuzzleUtil::DrawRocket() : placed.Kind,
         .mCrushReason = placed.Reason});
}

bool CatPowerSkills::IsBoardAtRest() const { return mPG.Tick->mIsAllStop && mPG.Tick->mIsAllStayState; }

void CatPowerSkills::RirePowerSkillActiveRoutine(const Callback<bool>& finished) { mPG.Clock->Run(Run(finished)); }

// Runs as a coroutine on the clock; each co_yield gives the time to wait. finished is taken by
// value, since the routine can outlive the call that started it.
Steps<float> CatPowerSkills::Run(Callback<bool> finished) {
    if (!IsOpen() || mPG.Lessons->IsTutorialStage() || !IsRequestRirePowerSkill()) {
        finished(false);
        co_return;
    }
    // A copy, because combos made during the waits below can add to the list.
    const Define::RirePower::RequestData request = mRirePowerSkillRequestList[0];
    const Shared<Row> row = GetActivateRirePowerSkillData(request.requestID, request.isConditionCheck);
    SkillEffectParam effects;
    Define::RirePower::SetRirePowerSkillEffectParam(row, effects);
    // Chosen before the show starts, so that a skill with nothing to do on this board skips the
    // log and the cat and only leaves the queue.
    const List<Placed> pieces = ChoosePieces(effects);
    if (effects.addMoveNum > 0 || effects.bombS + effects.boomerang > 0 || !pieces.IsEmpty()) {
        GetPuzzleLog().AddRirePowerSkillActivate(row->master_id);
        // Must be cleared before PlayPowerSkill, or the value left by the previous skill would end
        // the wait at once.
        m_IsLabelReady = false;
        mPG.Hud->DisplayComboGauge(false);
        mPG.Hud->BringCatForward(true);
        constexpr float Look = 0.05f, Longest = 3; // the cat may still be on its way to the board
        for (float waited = 0; waited < Longest && !mPG.Hud->IsCatReady(); waited += Look) co_yield Look;
        mPG.Hud->PlayPowerSkill(request.requestID, row->skill_name_key, {&mPG, [this] { m_IsLabelReady = true; }});
        mPG.Lessons->ExplainSkills();
        while (!m_IsLabelReady || mPG.Lessons->IsRunning()) co_yield 0;
        if (effects.addMoveNum > 0) {
            mPG.Score->RecoveryMoveNum(effects.addMoveNum);
            mPG.Score->AddMoveNum(effects.addMoveNum);
            mPG.Hud->MakeEfCount(effects.addMoveNum);
            co_yield PieceWait;
        }
        for (const Placed& placed : pieces) {
            Place(placed);
            co_yield PieceWait;
        }
        if (effects.bombS > 0) {
            // The count of bombs is raised before this returns, so the loop below also waits for
            // bombs that are still only scheduled.
            RirePowerSkillBombS(effects.bombS, PieceWait);
            do co_yield 0;
            while (IsPlayingRirePowerSkillEffect() || !IsBoardAtRest());
        }
        if (effects.boomerang > 0) {
            mPG.Boomerangs->ThrowFromOutside(effects.boomerang);
            // Yields once before looking, since the board may still count as resting when the
            // throw has just begun.
            do co_yield 0;
            while (!IsBoardAtRest());
        }
        while (mPG.Hud->IsPowerSkillShown()) co_yield 0;
        mPG.Hud->BringCatForward(false);
        mPG.Hud->DisplayComboGauge(true);
        do co_yield 0;
        while (!IsBoardAtRest());
    }
    // Left in the queue until now, so a request for the same skill during its run merges with this
    // entry and goes with it. The removal must precede finished, which looks at the queue to
    // choose the next state.
    mRirePowerSkillRequestList.RemoveIf([&](const auto& queued) { return queued.requestID == request.requestID; });
    mPG.Appeals->ResetAppealSpHint(true);
    finished(true);
}

bool CatPowerSkills::RirePowerSkillBombS(int32_t num, float waitTime) {
    constexpr float Burning = 1.05f;
    BoomerangTargeting::Targets targets = mPG.Boomerangs->SearchBoomerangTargets(false);
    num = std::min(num, targets.Count());
    for (int32_t i = 0; i < num && !targets.IsEmpty(); ++i) {
        const Vector2Int cell = mPG.Boomerangs->TakeTarget(targets).Cell;
        const auto explode = [this, cell] {
            const AreaCrush::Shot shot{.By = {mPG.Matches->GetMatchID(), PuzzleUtil::GetTriggerUniqueNumber(), cell,
                                              PuzzleUtil::GetCrushUniqueNumber()}};
            mPG.Areas->CrushSPEffect(shot, cell);
            mPG.Combos->SetFloatRing(cell, 4, 0.74f, 1);
            // InitRirePowerSkill can zero the count while a bomb is still burning, so it is kept
            // from dropping below 0.
            m_BombsLeft = std::max(m_BombsLeft - 1, 0);
        };
        const auto place = [this, cell, explode] {
            mPG.Effects->CreatePuzzlePoolObject(AddressableKeyEnum::EfcPutMiniBomb, {},
                                                mPG.Cells->GetDefaultCoords(cell));
            mPG.Clock->AddPuzzleInvoke(Burning, {&mPG, explode});
        };
        ++m_BombsLeft;
        // With a waitTime of 0.18, the third bomb is placed at 0.36 and explodes at 1.41.
        mPG.Clock->AddPuzzleInvoke(static_cast<float>(i) * waitTime, {&mPG, place});
    }
    return num > 0;
}

void CatPowerSkills::StateActivate() {
    // Comes before the routine, which can finish without waiting and then sets the next state
    // itself.
    mPG.Flow->ChangeState(StageFlow::STATE::RIRE_POWER_SKILL_ACTIVATE_WAIT);
    const auto finished = [this] {
        // Skills run one after the other under the same lock, which is released when the queue is
        // empty or a rush comes first.
        if (IsRequestRirePowerSkill()) return mPG.Flow->ChangeState(StageFlow::STATE::RIRE_POWER_SKILL_ACTIVATE);
        mPG.Turns->mTurnProcessCheckRequest = true;
        mPG.Flow->Unlock(StageFlow::RirePower);
        mPG.Flow->ChangeState(StageFlow::STATE::NORMAL);
    };
    RirePowerSkillActiveRoutine({&mPG, finished});
}
