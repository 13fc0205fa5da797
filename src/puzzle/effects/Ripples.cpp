/*
 * Builds the kinds of ripple, ages them and passes shakes on to the pieces. Only a circle wave
 * lasts for several updates; the other kinds are removed by the first UpdateRipples, so
 * CheckAllRippleEffect has to run before it to see a shake.
 */
#include "puzzle/effects/Ripples.h"

#include "assets/AddressableKeyEnum.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "session/StageContext.h"

using RippleData = Ripples::RippleData;

RippleData RippleData::Circle(float power, float power_velocity, float r_width, float vr, Vector3 startpos) {
    return {.power = power, .power_velocity = power_velocity, .r_width = r_width, .vr = vr, .startpos = startpos};
}

RippleData RippleData::BlastAll(float power, Vector3 startpos) {
    return {.kind = Kind::Blast, .power = power, .startpos = startpos};
}

RippleData RippleData::BlastCircle(float power, float r_width, float vr, Vector3 startpos) {
    return {.kind = Kind::BlastInCircle, .power = power, .r_width = r_width, .vr = vr, .startpos = startpos};
}

RippleData RippleData::ShakeAll(float power, float duration) {
    return {.kind = Kind::Shake, .power = power, .duration = duration};
}

RippleData RippleData::Swap(Vector3 startpos) {
    return {.kind = Kind::SwapWave, .power = 0.06f, .r = 3.4f, .startpos = startpos};
}

// Returns true when the ripple is to be removed. With a power of 1 and a velocity of -0.25 per
// frame, a circle wave ends in the fourth update.
bool RippleData::UpdateRipple() {
    if (kind != Kind::CircleWave) return true;
    const float frame = GetStageContext().PuzzleFrameDeltaMul;
    power += power_velocity * frame;
    // Together, old_r and r bound the ring that the wave has crossed in this update.
    old_r = r;
    r += vr * frame;
    return power <= 0;
}

void Ripples::CheckAllRippleEffect() {
    for (const RippleData& ripple : mRippleList) {
        if (ripple.kind != Kind::Shake) continue;
        for (PuzzleObject* piece : mPG.Cells->mPObjList)
            if ((piece->IsColor || piece->IsSP()) && piece->Data().mSize == Define::Puzzle::PO_SIZE::X1Y1 &&
                (piece->IsStay() || piece->mState == PuzzleObject::STATE::CRUSHWAIT))
                piece->SetShake(ripple.power, ripple.duration);
    }
}

void Ripples::UpdateRipples() {
    // Runs backwards, so that a removal doesn't shift the ripples still to be visited.
    for (int32_t i = mRippleList.Count() - 1; i >= 0; --i)
        if (mRippleList[i].UpdateRipple()) mRippleList.RemoveAt(i);
}

void Ripples::PlaySE_Bound() {
    // Pieces that bound while the timer runs share one sound.
    if (mBoundSoundTimer > 0) return;
    mBoundSoundTimer = 1;
    PuzzleUtil::PlaySE(mPG, AddressableKeyEnum::RC_SE_120);
}
