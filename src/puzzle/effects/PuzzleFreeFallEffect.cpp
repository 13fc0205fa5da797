/*
 * Gives an object random starting speeds, then moves and turns it under gravity until it is
 * destroyed. Nothing moves before FallStart, which also schedules the destruction, so the object
 * goes after mDestroyTimer wherever it is by then.
 */
#include "puzzle/effects/PuzzleFreeFallEffect.h"

#include "core/GameUtil.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"

COMPONENT(PuzzleFreeFallEffect, FIELD(mStartXBottom), FIELD(mStartXRandomRangeMin), FIELD(mStartXRandomRangeMax),
          FIELD(mStartYBottom), FIELD(mStartYRandomRangeMin), FIELD(mStartYRandomRangeMax), FIELD(mStartRotZBottom),
          FIELD(mStartRotZRandomRangeMin), FIELD(mStartRotZRandomRangeMax), FIELD(mDestroyTimer), FIELD(mGravity),
          OPERATION(FallStart));

void PuzzleFreeFallEffect::FallStart() {
    speedX = mStartXBottom + Random::Range(mStartXRandomRangeMin, mStartXRandomRangeMax);
    speedY = mStartYBottom + Random::Range(mStartYRandomRangeMin, mStartYRandomRangeMax);
    speedrotZ = mStartRotZBottom + Random::Range(mStartRotZRandomRangeMin, mStartRotZRandomRangeMax);
    m_IsFalling = true;
    Destroy(GetSceneObject(), mDestroyTimer);
}

void PuzzleFreeFallEffect::OnUpdate() {
    if (!m_IsFalling) return;
    const float frame = GameUtil::frameDeltaMul();
    // Gravity acts before the move. From a speed of 0.43, whole frames climb by 0.344, 0.258,
    // 0.172 and 0.086, then the object stops rising and falls.
    speedY -= mGravity * frame;
    const Ref<Transform> place = GetTransform();
    place->SetLocalPosition(place->LocalPosition() + Vector3(speedX * frame, speedY * frame, 0));
    const Vector3 angles = place->LocalEulerAngles();
    place->SetLocalEulerAngles({angles.x, angles.y, angles.z + speedrotZ * frame});
}
