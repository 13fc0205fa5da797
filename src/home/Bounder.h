#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// Lets its object bounce like a ball, each time a little lower, then rest and start again. Speeds are per 1/30 second.
class Bounder : public Component {
public:
    void OnStart() override;
    void OnEnable() override;

private:
    Routine BoundRoutine();

    float mJumpingVeclocity = 10, mFallVeclocity = 2;
    // The share of the speed after a landing, and the speed at which it rests.
    float mBoundPer = 0.45f, mBoundStopVeclocity = 2;
    // How a landing squashes the object: its height shrinks, and its width grows.
    float mBoundScalePer = 0.03f, mScaleReturnVeclocity = 0.05f, mBoundScaleXPer = 0.5f;
    float mSpantime = 1.5f; // seconds of rest
    Vector3 mGroundPos;
    bool m_HasStarted = false;
    DESCRIBED(Bounder);
};
