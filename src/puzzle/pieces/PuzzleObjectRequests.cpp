// The requests to a piece. Each one decides whether the piece accepts it, and stores the data for the next states.
#include "core/define/PieceKind.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/board/BoardTick.h"
#include "puzzle/board/PieceCounts.h"
#include "puzzle/define/Tables.h"
#include "puzzle/effects/CrushEffects.h"
#include "puzzle/pieces/PieceGimmick.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/PuzzleAdapterBase.h"
#include "puzzle/stage/StageScore.h"

using namespace Define::Puzzle;

namespace {

bool IsSpecialEffect(CRUSHREASON reason) {
    return reason == CRUSHREASON::SPECIALPIECE_EFFECT || reason == CRUSHREASON::SPECIALPIECE_EFFECT_RAINBOW;
}

// Writes only the fields that hits have in common. Others, such as the score or the side colour,
// keep their old values unless the caller sets them.
void Note(PuzzleObject::CrushInfo& info, const Trigger& by, CRUSHREASON reason, int32_t damage, bool carpet) {
    info.mTrgID = by.mTrgID;
    info.mTrgPos = by.mTrgPos;
    info.mCrushID = by.mCrushID;
    info.mCrushReason = reason;
    info.mCrushDamage = damage;
    info.mIsCarpet = carpet;
}

} // namespace

// A nonzero mMatchID reserves the piece for one match. If it is 7, a request from match 3 is
// refused and the reservation stays, while one from match 7 is accepted and clears it. The
// reservation is used up even if the caller refuses the request afterwards.
bool PuzzleObject::TakeMatch(int32_t matchID) {
    if (mMatchID != 0 && mMatchID != matchID) return false;
    mMatchID = 0;
    return true;
}

// True if this kind of piece can be hit in this way.
bool PuzzleObject::AcceptHit(const CrushRequest& request) {
    const auto& data = Data();
    switch (request.mCrushReason) {
        // A side hit carries a colour as well. A crayon must contain it, a coloured wooden box
        // must have the same one, and the gimmick's own rules can still refuse the hit.
        case CRUSHREASON::SIDECRUSH:
            return data.isSideCrushable && (!IsCrayon || ExistCrayonColor(request.mSideCrushKind)) &&
                   (!IsColorWoodBox || POColorTbl(mKind) == request.mSideCrushKind) &&
                   PieceGimmick::TakesSideCrush(*this, request.mSideCrushKind);
        case CRUSHREASON::OVERLAY: return data.isOverlayCrushable;
        case CRUSHREASON::SPECIALPIECE_EFFECT:
        case CRUSHREASON::SPECIALPIECE_EFFECT_RAINBOW: return data.isSPCrushable;
        // Other reasons, such as TANK, do not depend on the kind of piece.
        default: return true;
    }
}

// Returns true only if the hit starts a new crush. A hit that is added to a running crush also
// returns false, so false does not mean that the request had no effect.
bool PuzzleObject::OnCrushRequest(const CrushRequest& request) {
    const Vector2Int from = request.mCrushPos;
    const CRUSHREASON reason = request.mCrushReason;
    if (!TakeMatch(request.By.mMatchID) || mCoverd) return false;
    const bool isOnBoard = mPG.Cells->CheckOnBoard(static_cast<float>(from.x), static_cast<float>(from.y),
                                                   mPG.Counts->GetConditionIndex());
    // A hit from a cell off the board counts only for a follow gimmick, and only if the cell is
    // inside the field.
    if (!isOnBoard && !(IsFollowGimmick() && mPG.Cells->IsInField(from.x, from.y))) return false;
    if (mIsRisingSpringWater && (reason == CRUSHREASON::SIDECRUSH || IsSpecialEffect(reason))) {
        // The water above the piece takes the hit.
        mPG.Crushes->CrushOverlaySpringWater(request.By, from, nullptr, 0, 0);
        return false;
    }
    if (mKind == PO_KIND::TANK && mActionPiecePlaying) return false;
    if (!AcceptHit(request)) return false;

    const bool isTank = reason == CRUSHREASON::TANK;
    if (IsStay()) {
        // The ID is made from the crush and the cell, so a repeated request from the same crush
        // and cell does no damage twice.
        const int32_t damageID = PuzzleUtil::GetDamageID(request.By.mCrushID, from.x, from.y);
        if (mDamageIDs.Contains(damageID)) return false;
        if (request.CanAddtive) {
            // The cell is remembered for hits that arrive later, while the piece is already being
            // crushed. A tank's hit is accepted even if its cell is in the list.
            if (!isTank && mAddtiveTurnCrushPos.Contains(from)) return false;
            mAddtiveTurnCrushPos.Add(from);
        }
        mDamageIDs.Add(damageID);
        // TryToFall checks this flag, so the piece does not start to fall while the crush is
        // pending.
        mIsMovable = false;
        mIsCrushProcessing = true;
        mWaitTimer = request.mWaitTime;
        mCrushAfterWaitTimer = request.mCrushAfterWaitTime;
        Note(mCrushInfo, request.By, reason, request.mCrushDamage, request.mIsCarpet);
        mCrushInfo.mCrushScore = request.mCrushScore;
        mCrushInfo.mCrushPos = from;
        mCrushInfo.mCrushOption = request.mCrushOption;
        mCrushInfo.mSideCrushKind = request.mSideCrushKind;
        mCrushInfo.mIsNeedTextEffect = request.mIsNeedTextEffect;
        ChangeState(STATE::CRUSHWAIT);
        mPG.Tick->mIsCrushTrig = true;
        return true;
    }

    // The piece is already being hit. Further hits can be added, but only one from each cell.
    if (!isTank && !(request.CanAddtive && IsAddtiveDamageable())) return false;
    // A tank may hit repeatedly from one cell, but only while the piece has hit points left or is
    // neither destroyed nor crushed.
    const bool isLeft = mHp >= 1 || !(mDestroyed || mCrushed);
    if (mAddtiveTurnCrushPos.Contains(from) && !(isTank && isLeft)) return false;
    mAddtiveTurnCrushPos.Add(from);
    // The added hit gets its own entry and wait time, so the data of the crush in progress in
    // mCrushInfo stays as it is.
    CrushInfo& hit = mAddtiveCrushInfos.Add({});
    Note(hit, request.By, reason, request.mCrushDamage, request.mIsCarpet);
    hit.mCrushOption = request.mCrushOption;
    hit.mCrushPos = from;
    hit.mSideCrushKind = request.mSideCrushKind;
    hit.mIsNeedTextEffect = request.mIsNeedTextEffect;
    hit.mWaitTime = request.mWaitTime;
    return false;
}

// Like OnCrushRequest, but without a check of the cell and without added hits: a piece that is
// already busy refuses. Both methods share mDamageIDs, so a crush that one of them has counted is
// not counted again by the other.
bool PuzzleObject::OnCapturedCrushRequest(const CrushRequest& request) {
    const auto& data = Data();
    if (!TakeMatch(request.By.mMatchID) || mCoverd || !IsStay()) return false;
    // Here the piece's own flag must allow special effects too, not just the data of its kind.
    if (IsSpecialEffect(request.mCrushReason) && !(data.isSPCrushable && mIsSPCrushable)) return false;
    if (request.mCrushReason == CRUSHREASON::OVERLAY && !data.isOverlayCrushable) return false;
    if (request.mCrushReason == CRUSHREASON::SIDECRUSH && !data.isSideCrushable) return false;
    const int32_t damageID = PuzzleUtil::GetDamageID(request.By.mCrushID, request.mCrushPos.x, request.mCrushPos.y);
    if (mDamageIDs.Contains(damageID)) return false;
    mDamageIDs.Add(damageID);
    mIsMovable = false;
    mIsCrushProcessing = true;
    mWaitTimer = request.mWaitTime;
    mCrushAfterWaitTimer = request.mCrushAfterWaitTime;
    Note(mCrushInfo, request.By, request.mCrushReason, request.mCrushDamage, false);
    mCrushInfo.mScoreTimmingPOs = request.mScoreTimmingPOs;
    mCrushInfo.mIsNeedTextEffect = request.mIsNeedTextEffect;
    ChangeState(STATE::CAPTUREDCRUSHWAIT);
    mPG.Tick->mIsCrushTrig = true;
    return true;
}

// Stores the new kind and form for the CHANGEWAIT state; mKind and mForm keep their values here.
// The crush timer is cleared so that no value remains from OnChangeKindAndCrushRequest.
void PuzzleObject::StartChange(const ChangeKindRequest& request) {
    mFeatureKind = request.Kind;
    mFeatureForm = request.FormReset ? PO_FORM::NORMAL : mForm;
    mChangeScore = request.mChangeScore;
    Note(mCrushInfo, request.By, request.mCrushReason, request.mCrushDamage, false);
    mCrushInfo.mScoreTimmingPOs = request.mScoreTimmingPOs;
    mCrushInfo.mIsNeedTextEffect = request.mIsNeedTextEffect;
    mChangeAndCrushTimer = 0;
    mChangeAfterTimer = request.mChangeAfterWaitTime;
    mWaitTimer = request.mWaitTime;
    mChangeWait = request.PieceAnime;
    mPG.Tick->mIsCrushTrig = true;
    ChangeState(STATE::CHANGEWAIT);
}

void PuzzleObject::OnChangeKindRequest(const ChangeKindRequest& request) {
    const CRUSHREASON reason = request.mCrushReason;
    if (!TakeMatch(request.By.mMatchID)) return;
    // A material may be set on a piece that already has the requested kind. For other reasons, an
    // equal kind means that there is nothing to change.
    const bool isMaterial = reason == CRUSHREASON::SET_MATERIAL_NORMAL || reason == CRUSHREASON::SET_MATERIAL_RARE;
    if (!isMaterial && request.Kind == mKind) return;
    if (reason == CRUSHREASON::REMAINDMOVEBONUS) mRemaindMoveBonusPO = true;
    if (reason == CRUSHREASON::RAINBOW_EFFECT_CHANGE && !(Data().isSPCrushable && mIsSPCrushable)) return;
    // Relies on the order of PO_KIND from ROCKET_H to HORN_GRAY. The boomerang is tested
    // separately.
    const bool isSpecial =
        (request.Kind >= PO_KIND::ROCKET_H && request.Kind <= PO_KIND::HORN_GRAY) || request.Kind == PO_KIND::BOOMERANG;
    // Only special pieces made for the reason NORMAL count for the turn, so those from bonuses or
    // effects do not.
    if (isSpecial && reason == CRUSHREASON::NORMAL) ++mPG.Score->mSpGeneratedNumPerTurn;
    StartChange(request);
}

// Unlike OnChangeKindRequest, this also accepts a request for the kind that the piece already has.
void PuzzleObject::OnTriggerBlastRequest(const ChangeKindRequest& request) {
    if (!TakeMatch(request.By.mMatchID)) return;
    if (request.mCrushReason == CRUSHREASON::REMAINDMOVEBONUS) mRemaindMoveBonusPO = true;
    mIsCrushProcessing = true;
    StartChange(request);
    // StartChange has just stored the damage of the request, so this must come after it.
    mCrushInfo.mCrushDamage = 1;
}

void PuzzleObject::OnChangeFormRequest(PO_FORM form, CRUSHREASON reason, float waitTime, bool pieceAnime) {
    if (form == mForm) return;
    mFeatureForm = form;
    // With the kind unchanged, the CHANGEWAIT state has only a new form to apply.
    mFeatureKind = mKind;
    mCrushInfo.mCrushReason = reason;
    mCrushInfo.mCrushDamage = 1;
    mCrushInfo.mIsCarpet = false;
    mWaitTimer = waitTime;
    mChangeWait = pieceAnime;
    ChangeState(STATE::CHANGEWAIT);
}

bool PuzzleObject::OnChangeKindAndCrushRequest(const ChangeKindAndCrushRequest& request) {
    if (!TakeMatch(request.By.mMatchID) || request.Kind == mKind || mCoverd) return false;
    const bool isByHorn = request.mCrushReason == CRUSHREASON::RAINBOW_EFFECT_CHANGE;
    // TakeMatch has just cleared mMatchID. Setting it again reserves the piece, so that only a
    // trigger of the same match can fire the boomerang. A piece protected from special effects
    // refuses just the change by a rainbow effect.
    if (Data().isSPCrushable && mIsSPCrushable) {
        // The match that creates the boomerang also fires it.
        if (isByHorn && request.Kind == PO_KIND::BOOMERANG) mMatchID = request.By.mMatchID;
    } else if (isByHorn) {
        return false;
    }
    Note(mCrushInfo, request.By, request.mCrushReason, 1, request.mIsCarpet);
    mCrushInfo.mCrushScore = request.mCrushScore;
    mCrushBonus = request.mCrushBonus;
    mCrushBonusKind = request.mCrushBonusKind;
    mIsMovable = false;
    mIsCrushProcessing = true;
    mFeatureKind = request.Kind;
    mFeatureForm = mForm;
    mWaitTimer = request.mWaitTime;
    mChangeAndCrush = true;
    // The change and the crush have separate delays: mWaitTimer takes the request's wait time, and
    // this timer takes its crush wait time.
    mChangeAndCrushTimer = request.mCrushWaitTime;
    mChangeAfterTimer = 0;
    mPG.Tick->mIsCrushTrig = true;
    ChangeState(STATE::CHANGEWAIT);
    return true;
}

// Apart from the match, nothing is checked, so a covered or busy piece accepts the request too.
void PuzzleObject::OnMaterialRequest(const MaterialRequest& request) {
    if (!TakeMatch(request.By.mMatchID)) return;
    mIsMovable = false;
    mIsCrushProcessing = true;
    mMatEffectTargetPos = request.TargetPos;
    mWaitTimer = request.mWaitTime;
    mCrushAfterWaitTimer = request.mCrushAfterWaitTime;
    mSPMixBind = request.mSPMixBind;
    Note(mCrushInfo, request.By, request.mCrushReason, 1, request.mIsCarpet);
    mCrushInfo.mScoreTimmingPOs = request.mScoreTimmingPOs;
    mCrushInfo.mCrushScore = request.mCrushScore;
    mPG.Tick->mIsCrushTrig = true;
    ChangeState(STATE::MATERIALWAIT);
    // The adapter is optional. It hears that the piece is gone already now, although the piece has
    // only entered its waiting state.
    if (mPG.PuzzleAdapter) mPG.PuzzleAdapter->OnPieceGone(*this);
}

void PuzzleObject::OnSPMixRequest(const SPMixRequest& request) {
    if (!TakeMatch(request.By.mMatchID)) return;
    // Reserves the piece again after TakeMatch, so that requests from other matches are refused
    // until this match takes it.
    if (request.mSPMixKind == PO_SPMIXKIND::HORNxBOOMERANG) mMatchID = request.By.mMatchID;
    mIsMovable = false;
    mIsCrushProcessing = true;
    mSPMixKind = request.mSPMixKind;
    mSPMixMirrorBallColor = request.mSPMixMirrorBallColor;
    mSPMixBind = request.mSPMixBind;
    // The request's reason is not used; the one already stored in mCrushInfo stays.
    Note(mCrushInfo, request.By, mCrushInfo.mCrushReason, 1, request.mIsCarpet);
    mCrushInfo.mScoreTimmingPOs = request.mScoreTimmingPOs;
    mCrushInfo.mIsNeedTextEffect = true;
    mCrushInfo.mCrushScore = request.mCrushScore;
    mPG.Tick->mIsCrushTrig = true;
    ChangeState(STATE::SPMIXWAIT);
}

// Land calls this for a piece that reaches a collecting cell, with no score and no delay. The
// crush ID is not touched, so the caller has to set it if it matters.
void PuzzleObject::OnCollectRequest(int32_t trgID, Vector2Int trgPos, int32_t crushScore, float waitTime) {
    mWaitTimer = waitTime;
    mCrushAfterWaitTimer = 0;
    mCrushInfo.mTrgID = trgID;
    mCrushInfo.mTrgPos = trgPos;
    mCrushInfo.mCrushReason = CRUSHREASON::NONE;
    mCrushInfo.mIsNeedTextEffect = true;
    mCrushInfo.mCrushScore = crushScore;
    mCrushInfo.mCrushDamage = 1;
    mCrushInfo.mIsCarpet = false;
    ChangeState(STATE::COLLECTWAIT);
}

// The request is never refused, and the callback is kept for the later states of the shuffle.
bool PuzzleObject::OnShuffleRequest(float waitTime, const Callback<>& finished, bool isEnemyAttack) {
    mIsMovable = false;
    mWaitTimer = waitTime;
    mShuffleFinishCallback = finished;
    ChangeState(isEnemyAttack ? STATE::ENEMYATTACKSHUFFLEWAIT : STATE::SHUFFLEWAIT);
    return true;
}

// The only state that can be set from outside in this way is DESTROYWAIT, and only on a carpet.
// Other requests return false and change nothing.
bool PuzzleObject::SetState(STATE state) {
    if (state != STATE::DESTROYWAIT || mKind != PO_KIND::CARPET) return false;
    ChangeState(state);
    return true;
}

void PuzzleObject::Dying() {
    const PieceList followers = mFollowers; // a copy, since followers may remove themselves when they are called
    for (PuzzleObject* follower : followers) follower->OnFollowingPuzzleObjectDying(this);
    // A follower may have attached itself to another piece during its call, and that new link must
    // stay.
    for (PuzzleObject* follower : followers)
        if (follower->mFollowPuzzleObject == this) follower->mFollowPuzzleObject = nullptr;
    mFollowers.Clear();
    DetachFollowPuzzleObject();
}

// Counts a crushed piece once, however often it is called. The result is the number of materials
// gained, or -1 if the piece has none or was counted before. The processing flag is cleared in
// both cases.
int32_t PuzzleObject::AddCrushNum(PO_KIND kind, PO_FORM form, int32_t adder, bool isConditionCount) {
    int32_t materials = -1;
    if (!mCrushed) {
        mCrushed = true;
        mPG.Score->AddCrushNum(kind, form, adder, isConditionCount);
        if (mMaterialID != 0) {
            materials = mPG.Score->GetCampaignAddMaterialNum(mMaterialID, 1);
            mPG.Score->GainMaterial(mMaterialID, materials);
        }
    }
    mIsCrushProcessing = false;
    return materials;
}

void PuzzleObject::RestoreBackup() {
    ResetDisplay();
    // A gimmick that restores its own state also chooses its animation, and other pieces return to
    // waiting.
    if (!PieceGimmick::RestoreBackup(*this)) ChangeWaitAnime(false);
}
