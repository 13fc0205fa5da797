/*
 * Lets an object bounce forever: it jumps, falls, is squashed on landing and rebounds more weakly,
 * until it is too slow and rests before the next jump.
 */
#include "home/Bounder.h"

#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"

COMPONENT(Bounder, FIELD(mJumpingVeclocity), FIELD(mFallVeclocity), FIELD(mBoundPer), FIELD(mBoundStopVeclocity),
          FIELD(mBoundScalePer), FIELD(mScaleReturnVeclocity), FIELD(mBoundScaleXPer), FIELD(mSpantime));

void Bounder::OnStart() {
    // The ground is read only once, so a routine that starts again after an interrupted jump still
    // lands at the original height.
    mGroundPos = GetTransform()->LocalPosition();
    m_HasStarted = true;
    StartRoutine(BoundRoutine());
}

void Bounder::OnEnable() {
    // Before OnStart the ground isn't known yet, and OnStart starts the first routine itself.
    if (m_HasStarted) StartRoutine(BoundRoutine());
}

Routine Bounder::BoundRoutine() {
    const Ref<Transform> place = GetTransform();
    // Speeds count per thirtieth of a second: at 60 frames per second, each frame is half a step.
    const auto steps = [] { return Time::Delta() * 30; };
    for (;;) {
        float speed = mJumpingVeclocity;
        do {
            float height = 0;
            do {
                co_await Frame();
                speed -= steps() * mFallVeclocity;
                height += steps() * speed;
                place->SetLocalPosition(mGroundPos + Vector3{0, std::max(height, 0.0f), 0});
            } while (height > 0);
            const float landing = std::abs(speed);
            // The squash starts with a share of the landing speed and is slowed, then reversed, by
            // mScaleReturnVeclocity, which must be positive for the height to get back to 1. With
            // a mBoundScalePer of 0 there is no squash.
            for (float squash = -landing * mBoundScalePer, flat = 1; mBoundScalePer > 0;) {
                squash += steps() * mScaleReturnVeclocity;
                flat = std::max(flat + steps() * squash, 0.0f);
                if (flat >= 1) break;
                // The width grows as the height shrinks: at a height of 0.8 and a mBoundScaleXPer
                // of 0.5 it is 1.1.
                place->SetLocalScale({1 + mBoundScaleXPer * (1 - flat), flat, 1});
                co_await Frame();
            }
            place->SetLocalScale(Vector3::One);
            speed = landing * mBoundPer;
        } while (speed > mBoundStopVeclocity);
        co_await Seconds(std::max(mSpantime, 0.0f));
    }
}
