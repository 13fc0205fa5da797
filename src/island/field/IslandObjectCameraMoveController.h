#pragma once

#include "island/IslandProgressController.h"

// Stands among the things that a step changes. The camera moves on to this place before the next thing changes.
class IslandObjectCameraMoveController : public Component {
public:
    IslandProgressController::CameraDistanceType mCameraDistanceType =
        IslandProgressController::CameraDistanceType::NORMAL;
    Vector3 mPerformPositionOffset;
    float mStartDelayTime = 0.5f, mMoveTime = 0.5f, mEndDelayTime = 0;
    DESCRIBED(IslandObjectCameraMoveController);
};
