#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

// Lets its object jump like a ball that lands ever softer, rest, and begin again. Speeds are for a thirtieth of a
// second.
class Bounder : public Component {
public:
    void OnStart() override;
    void OnEnable() override;

private:
    Routine BoundRoutine();

    float mJumpingVeclocity = 10, mFallVeclocity = 2;
    float mBoundPer = 0.45f, mBoundStopVeclocity = 2; // what a landing leaves of the speed, and when that is too little
    // Landing presses it flat, and widens it.
    float mBoundScalePer = 0.03f, mScaleReturnVeclocity = 0.05f, mBoundScaleXPer = 0.5f;
    float mSpantime = 1.5f; // at rest
    Vector3 mGroundPos;
    bool m_HasStarted = false;
    DESCRIBED(Bounder);
};
