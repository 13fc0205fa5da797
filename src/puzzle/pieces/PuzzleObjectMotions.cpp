// Movements of a piece in addition to its path: bouncing, waves, shaking and floating.
#include "engine/values/Random.h"
#include "puzzle/boosters/ComboRush.h"
#include "puzzle/define/Motion.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "session/StageContext.h"

using namespace Define::Puzzle;

namespace {

// A vector too short to have a direction gives zero, which also avoids a division by zero.
Vector3 Normalized(Vector3 v) {
    const float length = v.Length();
    return length > 1e-5f ? v / length : Vector3();
}

// Starts a spring, or with add strengthens one that is still moving. The old direction has length
// 1 at most, so a longer new one outweighs it. The offset is kept in both cases, so the piece
// doesn't jump.
void Push(PuzzleObject::SpringMotion& spring, float velocity, Vector3 direction, bool add) {
    const bool isAdded = add && spring.mFlag;
    spring.mVelocity = isAdded ? spring.mVelocity + velocity : velocity;
    spring.mVNorm = Normalized(isAdded ? direction + spring.mVNorm : direction);
    spring.mFlag = true;
}

void Update(PuzzleObject::SpringMotion& spring, const SpringPull& pull, float frame) {
    if (!spring.mFlag) return;
    spring.mVelocity -= pull.Gravity;
    // The spring first flies out along its direction. Once the pull has turned the velocity
    // negative, the direction is taken from the offset again, so the piece returns straight to its
    // place even if pushes had bent its way.
    if (spring.mVelocity < 0) {
        spring.mVNorm = Normalized(spring.mPosition);
        // The rest of the way is no longer than the velocity. At -3 an offset of 2 would be
        // overshot, as 4 <= 9, so the spring ends here and clears all its state.
        if (spring.mPosition.LengthSquared() <= spring.mVelocity * spring.mVelocity) {
            spring = {};
            return;
        }
    }
    spring.mPosition += spring.mVNorm * (spring.mVelocity * frame);
    if (spring.mPosition.LengthSquared() >= pull.MaxMagnitude * pull.MaxMagnitude)
        spring.mPosition = Normalized(spring.mPosition) * pull.MaxMagnitude;
}

} // namespace

void PuzzleObject::SetBound(float velocity, GRAVITY_DIR grv) {
    mBoundFlag = true;
    mBoundGrv = grv;
    // Starts against gravity: if that points to {0, -1, 0}, a velocity of 5 gives {0, 5, 0}.
    mBoundVelocity = GravityV3Tbl[static_cast<int32_t>(grv)] * -velocity;
    if (mGO) mGO->OnBound();
}

void PuzzleObject::UpdateBound() {
    if (!mBoundFlag) return;
    const float frame = GetStageContext().PuzzleFrameDeltaMul;
    const Vector3 down = GravityV3Tbl[static_cast<int32_t>(mBoundGrv)];
    // A larger combo factor pulls harder, which makes the bounce lower and shorter.
    mBoundVelocity += down * (BOUND_GRV * frame * mPG.Combos->mAddFallSpeedByComboNow);
    mBoundPosition += mBoundVelocity * frame;
    const GRAVITY_DIR moved = mPlayingMoveInfoDetail.grvdir;
    if (moved == GRAVITY_DIR::L || moved == GRAVITY_DIR::R) mBoundPosition.y = 0;
    else mBoundPosition.x = 0;
    // The product is negative while the piece is still on the far side from gravity: with down at
    // {0, -1}, a y of 0.2 gives -0.2 and the bounce goes on. At 0 or beyond, it ends exactly at
    // the resting place.
    if (mBoundPosition.x * down.x + mBoundPosition.y * down.y < 0) return;
    mBoundFlag = false;
    mBoundPosition = {};
}

void PuzzleObject::SetSpring(float velocity, Vector3 direction, bool add) { Push(mSpring, velocity, direction, add); }

void PuzzleObject::SetSlowSpring(float velocity, Vector3 direction, bool add) {
    Push(mSlowSpring, velocity, direction, add);
}

void PuzzleObject::SetSpringScale(float velocity, Vector3 direction, bool add) {
    Push(mSpringScale, velocity, direction, add);
}

void PuzzleObject::SetShake(float power, float duration) {
    mShakeFlag = true;
    mShakePower = power;
    mShakeDuration = duration;
    mShakeTimer = 0;
}

void PuzzleObject::UpdateShake(float dt) {
    if (!mShakeFlag) return;
    mShakeTimer += dt;
    // Checked before the division below, so a duration of 0 ends the shaking at once.
    if (mShakeTimer >= mShakeDuration) {
        mShakeFlag = false;
        mShakePosition = {};
        return;
    }
    // The shaking fades out in its last tenth.
    const float done = mShakeTimer / mShakeDuration, power = mShakePower * std::min(1.0f, (1 - done) / 0.1f);
    // After 95% of the time half the power is left, as 0.05 / 0.1 is 0.5.
    const float x = Random::Range(-power, power);
    mShakePosition = {x, Random::Range(-power, power), 0};
}

void PuzzleObject::SetFloat(float velocity, Vector3 direction) {
    mFloatZVelocity = mFloatFlag ? mFloatZVelocity + velocity : velocity;
    // The first direction is used with the length it has; only a combined one is normalized.
    mFloatZNormPos = mFloatFlag ? Normalized(direction + mFloatZNormPos) : direction;
    mFloatFlag = true;
}

void PuzzleObject::UpdateFloat() {
    if (!mFloatFlag) return;
    mFloatZVelocity -= FLOAT_Z_GRAVITY;
    mFloatZ += mFloatZVelocity * GetStageContext().PuzzleFrameDeltaMul;
    if (mFloatZ < 0) {
        mFloatFlag = false;
        mFloatZ = mFloatZVelocity = 0;
        mFloatZNormPos = {};
    } else if (mFloatZ > FLOAT_Z_MAX) {
        // Upward speed is dropped at the limit, so the piece sinks from the next update on and
        // doesn't hang there until gravity has used that speed up.
        mFloatZ = FLOAT_Z_MAX;
        mFloatZVelocity = std::min(mFloatZVelocity, 0.0f);
    }
}

void PuzzleObject::UpdateEffectMoveLogic(float dt) {
    const float frame = GetStageContext().PuzzleFrameDeltaMul;
    UpdateBound();
    Update(mSpring, SPRING, frame);
    Update(mSlowSpring, SPRING_SLOW, frame);
    Update(mSpringScale, SPRING_SCALE, frame);
    UpdateShake(dt);
    UpdateFloat();
    // Comes last, so that the offsets of the followed piece replace those just worked out.
    if (mFollowPuzzleObject) TakePlaceOf(*mFollowPuzzleObject);
}

// Copies offsets but no velocities or flags. The scale spring and the floating height stay this
// piece's own.
void PuzzleObject::TakePlaceOf(const PuzzleObject& piece) {
    localPosition = piece.localPosition;
    mSpring.mPosition = piece.mSpring.mPosition;
    mSlowSpring.mPosition = piece.mSlowSpring.mPosition;
    mShakePosition = piece.mShakePosition;
    mBoundPosition = piece.mBoundPosition;
}
