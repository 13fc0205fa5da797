/*
 * Tracks a booster from the moment its selection opens until it is used or given up, and decides
 * which pieces may be turned into others. Opening takes the OpenBoosterUI lock and enters
 * BOOSTER_SELECT; closing releases the lock, whether the booster was used or cancelled.
 * mUseBoosterDecide tells the two kinds of closing apart. The checks on pieces also serve the cat
 * skills, which pick their targets from the same list.
 */
#include "puzzle/boosters/Boosters.h"

#include "puzzle/board/BoardCells.h"
#include "puzzle/board/Hints.h"
#include "puzzle/boosters/CatPowerSkills.h"
#include "puzzle/gimmicks/Gimmicks.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/special/SpecialSelection.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageLessons.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;
using Define::RirePower::RankSkillID;
using Define::RirePower::SkillEffectParam;

void Boosters::Reset() {
    mUseBoosterDecide = mUseBoosterShuffle = mBoosterTutorial = false;
    mUseBoosterTargetPO = mUseBoosterTargetPO2 = nullptr;
}

void Boosters::OnBoosterUIOpen(BoosterId _boosterid, Define::Item::Id _itemid) {
    mPG.Flow->Lock(StageFlow::OpenBoosterUI);
    mUseBoosterId = _boosterid;
    mUseBoosterItemId = _itemid;
    mUseBoosterTargetPO = mUseBoosterTargetPO2 = nullptr;
    mUseBoosterDecide = false;
    mPG.Selection->ClearSPSelect();
    mPG.Selection->ClearColorSelect();
    mPG.Selection->ClearChangeSelect();
    mPG.Appeals->ResetAppealSpHint(false);
    mPG.Flow->ChangeState(StageFlow::STATE::BOOSTER_SELECT);
    mPG.Lessons->OnBoosterOpened();
}

void Boosters::OnBoosterUIClose(BoosterId, bool _use) {
    if (_use) {
        if (!GetStageContext().IsBeginnerEventStage()) mPG.Appeals->ResetAppealSpHint(true);
        mPG.Flow->Unlock(StageFlow::OpenBoosterUI);
        mUseBoosterDecide = true;
        return;
    }
    // A close without use can follow one with use. The flag set above stops it here, so the lock
    // isn't released twice and the state isn't forced back to NORMAL.
    if (mUseBoosterDecide || mBoosterTutorial || mPG.Flow->mState != StageFlow::STATE::BOOSTER_SELECT) return;
    if (mUseBoosterTargetPO) PieceEffects::SPSelectEffect(*mUseBoosterTargetPO, false);
    mUseBoosterTargetPO = nullptr;
    mPG.Selection->ClearChangeTargetPO();
    mPG.Appeals->CreateAppealSpHint(true);
    mPG.Flow->Unlock(StageFlow::OpenBoosterUI);
    mPG.Flow->ChangeState(StageFlow::STATE::NORMAL);
}

int32_t Boosters::GetRirePowerSkillBoosterLv(BoosterId _boosterId, bool _isPuzzleLog) const {
    constexpr struct {
        BoosterId Booster;
        RankSkillID Skill;
        int32_t SkillEffectParam::*More;
    } Stronger[] = {{BoosterId::BoosterPointCrush, RankSkillID::RankSkillID_012, &SkillEffectParam::addCrushPoint},
                    {BoosterId::BoosterCrossCrush, RankSkillID::RankSkillID_013, &SkillEffectParam::addCrushCross},
                    {BoosterId::BoosterSwap, RankSkillID::RankSkillID_014, &SkillEffectParam::addSwap}};
    // Only the matching row calls UseEffects, because that call marks the skill as activated. An
    // effect of 2 gives level 3; a skill that isn't available adds 0 and leaves 1.
    for (const auto& row : Stronger)
        if (row.Booster == _boosterId) return 1 + mPG.Skills->UseEffects(row.Skill, true, _isPuzzleLog).*row.More;
    return 1;
}

bool Boosters::CanBoosterChangeForm(int32_t x, int32_t y, bool isSPOK, bool isMaterialOK, bool isCaptuedOk) const {
    const PuzzleObject* piece = mPG.Cells->GetPuzzleObject(x, y, PO_LAYER::NORMAL);
    // A piece that is both coloured and special still fails unless isSPOK is set.
    if (!piece || !mPG.Cells->CheckOnBoard({x, y}) || !(piece->IsColor || (isSPOK && piece->IsSP())) ||
        (!isSPOK && piece->IsSP()) || (!isMaterialOK && piece->mMaterialID != 0) || piece->mCoverd ||
        (!isCaptuedOk && piece->IsCaptured()) || !piece->IsStay() || mPG.Gadgets->IsCoverdByBlindfoldUnits(piece))
        return false;
    for (const PO_LAYER layer : {PO_LAYER::SPECIAL, PO_LAYER::OVERLAY2, PO_LAYER::OVERLAY}) {
        const PuzzleObject* over = mPG.Cells->GetPuzzleObject(x, y, layer);
        // isCaptuedOk lets a cover or jammer on OVERLAY pass, but one on SPECIAL or OVERLAY2 still
        // blocks.
        if (over && (over->IsCoverPiece || over->IsJammer()) && !(layer == PO_LAYER::OVERLAY && isCaptuedOk))
            return false;
    }
    return true;
}

PieceList Boosters::GetCanBoosterChangeFormPOs() const {
    PieceList pieces = PieceList::Empty();
    // With all three permissions off, only coloured pieces without special powers, material or
    // capture remain.
    for (const Vector2Int cell : mPG.Cells->PhaseArea())
        if (CanBoosterChangeForm(cell.x, cell.y, false, false, false))
            pieces.Add(mPG.Cells->GetPuzzleObject(cell, PO_LAYER::NORMAL));
    return pieces;
}
